// Makes a button the way to the timing calibration and back.
#pragma once

#include "engine/ui/Button.h"
#include "game/menu/options/LiveOptionsModel.h"

namespace game {

class CalibrationButton : public Component {
    FIELDS(CalibrationButton, ())

    void Wake() override;

    Inject<LiveOptionsModel> _model;
};

}  // namespace game
