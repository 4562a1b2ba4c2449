// A bonus as players read it: "+12.5%".
#pragma once

#include "engine/data/Format.h"
#include "game/app/ScreenPresenter.h"

namespace game {

inline std::string BonusText(const ScreenPresenter& texts, double percent) {
    return texts.GetText("UI_TEXT_ADD_PCT", TextArguments{*Format("{0:#,0.#}", percent)});
}

// Lit where there is one.
inline std::string LitBonusText(const ScreenPresenter& texts, double percent) {
    const std::string text = BonusText(texts, percent);
    return percent > 0 ? texts.GetText("UI_COLOR_POSITIVE", TextArguments{text}) : text;
}

}  // namespace game
