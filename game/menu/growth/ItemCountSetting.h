// How many of one item are used. The methods that its buttons call take its place among the others:
//
//   <ItemCountSetting field="_items" place="0"/>        void OnClickMore(int place);
#pragma once

#include "game/menu/growth/GrowthCalculator.h"
#include "game/menu/parts/ItemIcon.h"
#include "game/menu/parts/RepeatButton.h"

namespace game {

class ItemCountSetting : public Component, public ButtonSubject {
  public:
    // Beyond the cap more of them would bring nothing.
    void Show(const TrainingItem& item, bool isAtCap);
    void StopRepeating();

  private:
    std::any Subject() const override { return _place; }

    int _place = 0;
    Ref<ItemIcon> _itemIcon;
    Ref<Text> _name, _exp, _textCount;
    Ref<RepeatButton> _buttonMin, _buttonDec, _buttonInc, _buttonMax;
    FIELDS(ItemCountSetting, (), _place, _itemIcon, _name, _exp, _textCount, _buttonMin, _buttonDec, _buttonInc,
           _buttonMax)

    Inject<MasterUtility> _texts;
};

}  // namespace game
