// The model of M91_01: what every screen can do is enough.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class FaceTestModel : public ScreenPresenter {};

}  // namespace game
