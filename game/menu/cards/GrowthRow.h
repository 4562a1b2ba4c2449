// Something that grows, such as a card's level: where it is, how far it can go, and what is missing for the next step.
//
//   <GrowthRow field="_level" text="LEVEL"/>            way.row.Show(way.growth);
#pragma once

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/master/MasterUtility.h"

namespace game {

struct Growth {
    int value = 0, most = 0;
    int missing = 0;  // experience for the next step; 0: not known, or there is none
    float share = 0;  // of the bar

    bool IsAtMost() const { return value >= most; }
};

class GrowthRow : public Component {
  public:
    void Show(const Growth& growth);

  private:
    Ref<Text> _value, _most, _note;
    Ref<Object> _atMost;
    Ref<Gauge> _gauge;
    FIELDS(GrowthRow, (), _value, _most, _note, _atMost, _gauge)

    Inject<MasterUtility> _texts;
};

}  // namespace game
