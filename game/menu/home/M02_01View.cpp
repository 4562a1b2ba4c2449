#include "game/menu/home/M02_01View.h"

#include "engine/core/World.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Ui.h"
#include "game/sound/SoundController.h"

namespace game {

void M02_01View::Wake() {
    _linkButtons.emplace(*_linkButton, *_linkButton->GetObject().Parent());
    _banners.page.Subscribe(this, [this](int) { _bannerTimer = _model->BannerInterval(); });
    Ui::Current().Resized.Subscribe(this, [this] { PlaceStage(); });
}

Task<> M02_01View::PlatformOnFocus(bool isLoad) {
    const bool isAnswered = co_await _model->RequestHomeAsync(isLoad);
    _model->Refresh();
    if (isLoad) {
        _model->UiShown() = true;
        Get<Animator>()->Play("Shown");
        _alone = 0;
        PlaceStage();
        _buttonUISwitch->SetActive(false);
        const bool isFirstDraw = _model->IsInTutorial();
        _tutorial->SetActive(isFirstDraw);
        for (const auto& part : _menus) part->SetActive(!isFirstDraw);
        ShowButtonBalloons(false);
    }
    _buttonNextDisplay->SetInteractable(_model->HasSeveralCards());
    ShowBanners();
    ShowLinkButtons();
    ShowBadges();
    _artist->Show(_model->HomeCardId(), _model->CardIconId());
    ShowCharacterLine();
    if (isAnswered) FollowUp();
}

void M02_01View::PlatformOnEnable() {
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 0);
    _model->FadeInAsync(0.5f);
}

Task<> M02_01View::FollowUp() {
    // The guide of the first visit comes before all else, and the focus returns when it closes.
    if (_model->IsInTutorial() || _guides->IsDue("T02_01_01")) co_return;
    if (std::exchange(_isFollowingUp, true)) co_return;
    const ScopeGuard end([this] { Guarded("home", [this] { _isFollowingUp = false; }); });
    co_await _model->ShowMaintenanceNoticeAsync();
    // Who comes back from a page of cards stands before their menu: the news wait until it closes.
    const auto isHome = [this] {
        return _model->IsCurrentScene("M02_01") && _model->CanInput() && !_cardMenu->IsOpen().Get();
    };
    co_await Until(isHome, DestroyToken());
    if (_model->HasUnseenAnnouncement()) co_await OpenByItself("M09_03");
}

void M02_01View::Update() {
    if (!_model->UiShown().Get()) return;
    const float seconds = World::Current().time.delta;
    if ((_lineTimer -= seconds) < 0) ShowCharacterLine();
    if ((_balloonTimer -= seconds) < 0) ShowButtonBalloons(true);
    if (!_banners->IsScrolling() && (_bannerTimer -= seconds) < 0) _banners.Turn(1);
}

// ---- The artist

void M02_01View::ShowCharacterLine() {
    _lineTimer = 10;
    const std::string line = _model->PickCharacterLine();
    _speechBalloon->Say(_model->ArtistName(), line);
    _artist->Speak(line);
}

void M02_01View::OnClickNextDisplay() {
    _model->NextHomeCard();
    _artist->Show(_model->HomeCardId(), _model->CardIconId());
    ShowCharacterLine();
}

void M02_01View::OnClickNextBalloon() {
    _artist->React();
    ShowCharacterLine();
}

Task<> M02_01View::SwitchUi(bool isShown) {
    const ScopeGuard block = _model->BlockInput();
    Get<Animator>()->Play(isShown ? "In" : "Out");
    _model->UiShown() = isShown;
    _buttonUISwitch->SetActive(!isShown);
    TweenTo<float>(this, _alone, isShown ? 0.f : 1.f, 0.4f, [this](float now) {
        _alone = now;
        PlaceStage();
    });
    co_await Delay(400, DestroyToken());
}

// In wide windows the picture has a part of them, and comes to the middle when it is alone.
void M02_01View::PlaceStage() {
    const float room = _stage->Parent()->transform.Size().x - _stage->transform.Size().x;
    _stage->transform.SetAnchoredPosition({_alone * room / 2, 0});
}

// ---- Buttons

void M02_01View::ShowButtonBalloons(bool animate) {
    _balloonTimer = 5;
    const auto [live, story, gacha] = _model->NextBalloons();
    _buttonLive->SetBalloonText(live, animate);
    _buttonStory->SetBalloonText(story, animate);
    _buttonGacha->SetBalloonText(gacha, animate);
}

void M02_01View::ShowBadges() {
    const int friends = _model->GetFriendBadgeCount(), presents = _model->GetPresentBadgeCount();
    _buttonFriend->GetObject().SetActive(friends > 0);
    _buttonFriend->SetBadgeCount(friends);
    _buttonPresent->GetObject().SetActive(presents > 0);
    _buttonPresent->SetBadgeCount(presents);
    _buttonMission->SetBadgeCount(_model->GetMissionBadgeCount());
    _buttonStory->SetBadgeCount(_model->GetStoryBadgeCount());
}

void M02_01View::ShowLinkButtons() {
    for (const auto& button : _shownLinks) _linkButtons->Return(*button);
    _shownLinks.clear();
    for (const auto& link : _model->LinkButtons()) {
        M02_01BadgeButton& button = _linkButtons->Rent();
        button.SetLink(link->link, link->imageUrl);
        button.SetBalloonText(link->description, false);
        _shownLinks.push_back(&button);
    }
}

// ---- Banners

void M02_01View::ShowBanners() {
    Records<Banner> banners = _model->Banners();
    _bannerRoot->SetActive(!banners.empty());
    _banners.SetCellData(std::move(banners));
}

}  // namespace game
