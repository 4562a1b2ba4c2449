#include "game/menu/profile/ProfileCardView.h"

namespace game {

Task<> ProfileCardView::PlatformOnFocus(bool) {
    ShowCard(_model->GetOther().mainCard);
    return {};
}

void ProfileCardView::ShowCard(const ProfileCard& card) {
    const auto assets = _model->GetClientMaster().AssetCard.Get(card.id);
    _picture->SetAddress(assets ? assets->icon_l : "");
    _title->ShowNames(card.id, card.rank);
}

}  // namespace game
