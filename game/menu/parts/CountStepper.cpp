#include "game/menu/parts/CountStepper.h"

#include "engine/data/Format.h"

namespace game {

void CountStepper::Show(int count, int least, int most) {
    _count = count;
    _least = least;
    _most = most;
    _text->SetText(*Format("{0:#,0}", count));
    _buttonMin->SetInteractable(count > least);
    _buttonDec->SetInteractable(count > least);
    _buttonInc->SetInteractable(count < most);
    _buttonMax->SetInteractable(count < most);
}

void CountStepper::Set(int count) {
    Show(std::clamp(count, _least, std::max(_least, _most)), _least, _most);
    Changed(_count);
}

}  // namespace game
