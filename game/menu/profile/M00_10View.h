// The player's own panel above the pages of the profile. Here the player changes name, comment and titles.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/profile/ProfilePanelView.h"

namespace game {

class M00_10View : public ProfilePanelView {
    Ref<InputField> _inputField;
    Ref<Text> _textTotalLoginDays;
    Ref<CanvasGroup> _balloonCopyUserId;
    FIELDS(M00_10View, (ProfilePanelView), _inputField, _textTotalLoginDays, _balloonCopyUserId)
    METHODS(M00_10View, ProfilePanelView, OnClickName, OnClickCopyUserId, OnClickInformation, OnClickCard, OnClickTitle,
            OnHoldTitle, OnClickOrganization)

    void Wake() override;
    void ShowPlayer();
    Task<> ChangeName(std::string name);

    void OnClickName();
    void OnClickCopyUserId();
    void OnClickInformation() { _profile->ShowCommonDialogAsync("D15_01_01"); }
    void OnClickCard() { OpenSupportCard(CardDetailOrigin::Obtain); }
    void OnClickTitle(const TitlePlace& place) { _profile->OpenTitleSelection(place.slot); }
    void OnHoldTitle(const TitlePlace& place) { OpenTitle(place); }
    void OnClickOrganization() { _profile->OpenDecks(); }

    Inject<PlayerDataService> _player;
};

}  // namespace game
