#include "game/menu/events/M50_03View.h"

namespace game {

void M50_03View::ShowReached() {
    const int place = _event->GetPlace();
    _place->Show(place);
    _place->GetObject().SetActive(place > 0);
    _unranked->GetObject().SetActive(place == 0);
    _unranked->SetText(_event->GetUnrankedText());
    _points->Show(int64_t(_event->GetReached()));
}

void M50_03View::OnClickRanking() {
    _event->ChooseRanking();
    GoTo("M50_12");
}

}  // namespace game
