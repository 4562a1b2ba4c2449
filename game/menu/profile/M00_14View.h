// Another player's panel above the pages of their profile.
#pragma once

#include "game/menu/parts/ChosenCard.h"
#include "game/menu/profile/ProfilePanelView.h"

namespace game {

class M00_14View : public ProfilePanelView {
    Ref<Text> _textPlayerName, _textLoginDate;
    FIELDS(M00_14View, (ProfilePanelView), _textPlayerName, _textLoginDate)
    METHODS(M00_14View, ProfilePanelView, OnClickCard, OnClickTitle)

    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickCard() { OpenSupportCard(CardDetailOrigin::OtherUser); }
    void OnClickTitle(const TitlePlace& place) { OpenTitle(place); }
};

}  // namespace game
