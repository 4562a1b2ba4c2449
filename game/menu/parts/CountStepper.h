// How many the player wants: one more or fewer, the least, the most.
//
//   <CountStepper field="_count"/>
//   _count->Changed.Subscribe(this, [this](int count) { ... });
//   _count->Show(1, 1, most);
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/RepeatButton.h"

namespace game {

class CountStepper : public Component {
  public:
    Event<int> Changed;  // by the player

    void Show(int count, int least, int most);
    int Count() const { return _count; }

  private:
    Ref<Text> _text;
    Ref<RepeatButton> _buttonMin, _buttonDec, _buttonInc, _buttonMax;
    FIELDS(CountStepper, (), _text, _buttonMin, _buttonDec, _buttonInc, _buttonMax)
    METHODS(CountStepper, Component, OnClickMin, OnClickDec, OnClickInc, OnClickMax)

    void Set(int count);
    void OnClickMin() { Set(_least); }
    void OnClickDec() { Set(_count - 1); }
    void OnClickInc() { Set(_count + 1); }
    void OnClickMax() { Set(_most); }

    int _count = 0, _least = 0, _most = 0;
};

}  // namespace game
