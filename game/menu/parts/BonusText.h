// A bonus as players read it: "+12.5%".
#pragma once

#include "engine/data/Format.h"
#include "game/app/ScreenPresenter.h"

namespace game {

inline std::string BonusText(const ScreenPresenter& texts, double percent) {
    return texts.GetText("UI_TEXT_ADD_PCT", TextArguments{*Format("{0:#,0.#}", percent)});
}

}  // namespace game
