// The player's own page: the card that stands for them, and how many lives they have cleared.
#pragma once

#include "game/menu/parts/ChosenCard.h"
#include "game/menu/profile/ProfileCardView.h"

namespace game {

class M15_01View : public ProfileCardView {
    std::vector<Ref<Text>> _cleared, _fullCombos;  // from the easiest difficulty
    FIELDS(M15_01View, (ProfileCardView), _cleared, _fullCombos)
    METHODS(M15_01View, ProfileCardView, OnClickOwnCard, OnClickHome)

    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickOwnCard() { OpenCard(CardDetailOrigin::Obtain); }
    void OnClickHome() { _model->NavigateAsync("M02_01", false); }
};

}  // namespace game
