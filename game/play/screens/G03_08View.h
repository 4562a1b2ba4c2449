// Introduces the song.
#pragma once

#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/master/ColorTable.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

class G03_08View : public ScreenView<G91_02Model> {
    Ref<Picture> _ground, _jacket;
    Ref<Panel> _levelGround;
    Ref<Text> _title, _unit, _credits, _level, _help;
    FIELDS(G03_08View, (SceneView), _ground, _jacket, _levelGround, _title, _unit, _credits, _level, _help)

    Task<> PlatformOnFocus(bool isLoad) override;

    Inject<ColorTable> _colors;
};

}  // namespace game
