#include "game/menu/home/M19_02View.h"

#include "engine/core/World.h"

namespace game {

void M19_02View::Wake() { _icons.emplace(*_rewardIcon, *_rewardIcon->GetObject().Parent()); }

Task<> M19_02View::PlatformOnFocus(bool) {
    _model->Build();
    _portrait->Show(_model->ArtistPicture());
    co_await ShowCurrentBonusAsync();
}

void M19_02View::PlatformOnEnable() {
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
    _model->FadeInAsync(0.5f);
    if (_model->Current()) PlayBonusAsync();
    else _model->GoOnToAsync("M02_01");
}

Task<> M19_02View::ShowCurrentBonusAsync() {
    _state = PlayState::Initialize;
    _tapToNextObject->SetActive(false);
    const LoginBonusPageData* page = _model->Current();
    if (!page) co_return;
    _isReceived = co_await _model->ReceiveCurrentAsync();
    for (const auto& day : _days) _icons->Return(*day);
    _days.clear();
    _textTitle->SetText(page->nameText);
    _textPeriod->SetText(page->periodText);
    _periodObject->SetActive(!page->periodText.empty());
    _banner->SetActive(!page->bannerUrl.empty());
    _imageBanner->Show(page->bannerUrl);
    for (size_t i = 0; i < _bgObjects.size(); ++i) _bgObjects[i]->SetActive(int(i) == page->backgroundNo);
    _speechBalloon->Say("", "");
}

Task<> M19_02View::PlayBonusAsync() {
    const LoginBonusPageData& page = *_model->Current();
    M19_02RewardIcon *today = nullptr, *next = nullptr;
    for (const LoginBonusDayCellData& day : page.dayCells) {
        M19_02RewardIcon& icon = _icons->Rent();
        _days.push_back(&icon);
        icon.Setup(day);
        icon.Play("Wait");  // each has its place before the first one comes up
        if (day.isToday) today = &icon;
        if (day.isNext) next = &icon;
    }
    for (size_t i = 0; i < _days.size(); ++i) {
        _days[i]->Play("Pop");
        co_await Delay(70, DestroyToken());
    }
    _isSkipped = false;
    _state = PlayState::EnableSkip;
    _speechBalloon->Say(_model->ArtistName(), page.message);
    _portrait->Speak(page.message);
    if (today && _isReceived) {
        today->Play("Get");
        co_await Pause(3.2);
        if (_isSkipped) today->Play("GetIdle");
    }
    if (next) {
        next->Play(_isSkipped ? "NextIdle" : "Next");
        co_await Pause(0.5);
    }
    _tapToNextObject->SetActive(true);
    _state = PlayState::End;
}

Task<> M19_02View::Pause(double seconds) {
    const double end = World::Current().time.now + seconds;
    co_await Until([this, end] { return _isSkipped || World::Current().time.now >= end; }, DestroyToken());
}

void M19_02View::OnScreenTapped() {
    if (_state == PlayState::Initialize) return;
    _model->PlayTap();
    if (_state == PlayState::EnableSkip) _isSkipped = true;
    else ShowNext();
}

Task<> M19_02View::ShowNext() {
    _state = PlayState::Initialize;
    _model->AdvanceToNextBonus();
    if (!_model->Current()) co_return co_await _model->GoOnToAsync("M02_01");
    co_await ShowCurrentBonusAsync();
    co_await PlayBonusAsync();
}

}  // namespace game
