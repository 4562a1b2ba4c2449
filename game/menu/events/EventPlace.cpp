#include "game/menu/events/EventPlace.h"

#include "engine/data/Format.h"

namespace game {

void EventPlace::Show(int place) {
    constexpr const char* medals[] = {"", "pictures/item/medal", "pictures/item/medal_silver",
                                      "pictures/item/medal_bronze"};
    const bool hasMedal = place > 0 && place < int(std::size(medals));
    _medal->SetAddress(hasMedal ? medals[place] : "");
    _number->SetText(hasMedal ? "" : place > 0 ? *Format("{0:#,0}", place) : "-");
}

}  // namespace game
