#include "game/menu/profile/ProfileCardView.h"

namespace game {

Task<> ProfileCardView::PlatformOnFocus(bool) {
    ShowCard(_model->GetOther().mainCard);
    return {};
}

void ProfileCardView::ShowCard(const ProfileCard& card) {
    _picture->Show(card.id);
    _title->ShowNames(card.id, card.rank);
}

}  // namespace game
