// Home: the artist of the chosen card, the ways into every menu, and what is on.
#pragma once

#include "engine/core/TemplatePool.h"
#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/home/HomeBannerCell.h"
#include "game/menu/home/HomeModel.h"
#include "game/menu/home/LivingCard.h"
#include "game/menu/home/M02_01BadgeButton.h"
#include "game/menu/parts/CardMenuModel.h"
#include "game/menu/parts/SpeechBalloon.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

class M02_01View : public ScreenView<HomeModel> {
    Ref<LivingCard> _artist;
    Ref<Object> _stage;  // the part of the window that the picture has
    Ref<SpeechBalloon> _speechBalloon;
    Ref<M02_01BadgeButton> _buttonFriend, _buttonPresent, _buttonMission, _buttonLive, _buttonStory, _buttonGacha;
    Ref<M02_01BadgeButton> _linkButton;  // the pattern of those that the server gives
    Ref<Button> _buttonNextDisplay;
    Ref<Object> _buttonUISwitch;
    Ref<Object> _tutorial;            // within the first run the only way on
    std::vector<Ref<Object>> _menus;  // all others

    Ref<Object> _bannerRoot;
    SwipeScrollerController<HomeBannerCell> _banners;
    FIELDS(M02_01View, (SceneView), _artist, _stage, _speechBalloon, _buttonFriend, _buttonPresent, _buttonMission,
           _buttonLive, _buttonStory, _buttonGacha, _linkButton, _buttonNextDisplay, _buttonUISwitch, _tutorial, _menus,
           _bannerRoot, _banners)
    METHODS(M02_01View, SceneView, OnClickMember, OnClickHideUI, OnClickShowUI, OnClickNextDisplay, OnClickNextBalloon,
            OnClickBanner, OnClickLink)

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;
    void Update() override;

    void ShowCharacterLine();
    void ShowButtonBalloons(bool animate);
    void ShowBadges();
    void ShowLinkButtons();
    void ShowBanners();
    Task<> SwitchUi(bool isShown);
    void PlaceStage();
    // Whatever the game has to tell by itself, one thing after the other.
    Task<> FollowUp();

    void OnClickMember() { _cardMenu->Open(); }
    void OnClickHideUI() { SwitchUi(false); }
    void OnClickShowUI() { SwitchUi(true); }
    void OnClickNextDisplay();
    void OnClickNextBalloon();
    void OnClickBanner(const RecordPtr<Banner>& banner) { _model->OpenBanner(banner); }
    void OnClickLink(const std::string& address) { _model->OpenLink(address); }

    Inject<CardMenuModel> _cardMenu;
    Inject<SpotTutorialService> _guides;
    std::optional<TemplatePool<M02_01BadgeButton>> _linkButtons;
    std::vector<Ref<M02_01BadgeButton>> _shownLinks;
    float _lineTimer = 10, _balloonTimer = 5, _bannerTimer = 1;
    float _alone = 0;  // 1: the artist has the whole window
    bool _isFollowingUp = false;
};

}  // namespace game
