// What all pages of a profile have in common: who it is, with the card that they lend and the titles that they wear, and
// the tabs that lead from page to page.
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/RewardDetails.h"
#include "game/menu/parts/TitleIcon.h"
#include "game/menu/profile/ProfileModel.h"
#include "game/menu/tabs/ScreenTabsView.h"

namespace game {

class ProfilePanelView : public ScreenTabsView {
    Ref<Text> _textUserId, _textProfile;
    Ref<CardIcon> _cardIcon;
    std::vector<Ref<TitleIcon>> _titleIcons;
    FIELDS(ProfilePanelView, (ScreenTabsView), _textUserId, _textProfile, _cardIcon, _titleIcons)

  protected:
    void Show(const Profile& profile);
    void OpenSupportCard(CardDetailOrigin origin) { _profile->OpenCard(_cardIcon->Id(), "M08_08", origin); }
    void OpenTitle(const TitlePlace& place);

    Inject<ProfileModel> _profile;

  private:
    Inject<RewardDetails> _details;
};

}  // namespace game
