#include "game/menu/artists/M00_08View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M00_08View::Start() {
    _panel->GainWanted.Subscribe(this, [this](Vec3 from) { PlayGain(from); });
    // The rank waits until its gain is shown.
    _player->PlayerState.SubscribeChanges(this, [this](const auto&) {
        if (GetObject().IsActive()) ShowRewards();
    });
    return ScreenTabsView::Start();
}

Task<> M00_08View::PlatformOnFocus(bool isLoad) {
    ShowArtist();
    return ScreenTabsView::PlatformOnFocus(isLoad);
}

void M00_08View::OnDisable() {
    _move.Kill();
    _panel->IsShowingGain = false;
    _skip->GetObject().SetActive(false);
    _trail->SetActive(false);
    _model->GetSoundController()->StopSe("se_gaugeup", "se_outgame");
}

void M00_08View::StepArtist(int step) {
    _artist->Step(step);
    ShowArtist();
}

void M00_08View::ShowArtist() {
    const auto artist = _artist->Row();
    _figure->Show(_artist->Id());
    _name->SetText(artist ? _model->GetText(artist->name) : "");
    _monthlyTerm->SetText(_panel->MonthlyTermText());
    _boost->SetActive(_boosts->IsOn(_artist->Id()));
    ShowRank();
    ShowRewards();
}

void M00_08View::ShowRank() {
    const auto record = _artist->Record();
    ShowRank(record ? record->exp : 0, record ? record->rank : 0);
    _gaugeAfter->SetValue(0);
    if (record) return;
    _rank->SetText("");  // the player hasn't met the artist
    _totalBonus->SetText("");
    _expToNext->GetObject().SetActive(false);
}

void M00_08View::ShowRank(uint32_t exp, int rank) {
    const ArtistRanks::Place place = _panel->Ranks().At(exp);
    _shownExp = exp;
    _shownRank = rank;
    _rank->SetText(std::to_string(rank));
    _gauge->SetValue(place.share);
    _expToNext->SetText(_model->GetText("UI_TEXT_EXP_UNTIL_LEVELUP", TextArguments{*Format("{0:#,0}", place.missing)}));
    _expToNext->GetObject().SetActive(!place.IsLast());
    _rankMax->SetActive(place.IsLast());
    _totalBonus->SetText(_panel->TotalBonusText(rank));
    _totalBonusMax->SetActive(_panel->IsTotalBonusMax(rank));
}

void M00_08View::ShowRewards() {
    const auto rewards = _panel->NextRewards();
    for (size_t i = 0; i < _rewards.size(); ++i) {
        const bool isThere = i < rewards.size();
        _rewards[i]->GetObject().Parent()->SetActive(isThere);
        if (!isThere) continue;
        const GainedObject& object = rewards[i].object;
        _rewards[i]->Show(object.type, object.id);
        _rewardCounts[i]->SetText(object.count > 1 ? *Format("{0:#,0}", object.count) : "");
        _rewardRanks[i]->SetText(_model->GetText("UI_TEXT_ARTIST_RANK", TextArguments{rewards[i].rank}));
    }
    _buttonVoices->SetInteractable(_panel->HasVoices());
    _voiceBadge->SetActive(_panel->HasNewVoice());
}

// ---- A gain

Task<> M00_08View::PlayGain(Vec3 from) {
    const auto record = _artist->Record();
    if (!record || !GetObject().IsActive()) co_return;
    _panel->IsShowingGain = true;
    _isSkipped = false;
    _skip->GetObject().SetActive(true);
    _model->GetSoundController()->PlaySe("se_assets_acquired", "se_outgame");
    co_await FlyTrail(from);
    co_await ClimbTo(record->exp);
    _skip->GetObject().SetActive(false);
    _panel->IsShowingGain = false;
}

Task<> M00_08View::Watch(const Tween& move) {
    _move = move;
    if (_isSkipped) _move.Complete();
    return OrCancelled(_move.Finished(), DestroyToken());
}

void M00_08View::OnScreenTapped() {
    _isSkipped = true;
    _move.Complete();
}

Task<> M00_08View::FlyTrail(Vec3 from) {
    constexpr float seconds = 0.5f;
    const Transform& gauge = _gauge->GetObject().transform;
    const Vec3 to = gauge.ToWorld(Vec3(gauge.Rect().Center(), 0));
    const Vec3 way = to - from;
    _trail->SetActive(true);
    _trail->transform.SetPosition(from);
    _trail->transform.SetAngle(glm::degrees(std::atan2(way.y, way.x)));  // its tail points back
    _model->GetSoundController()->PlaySe("se_trail", "se_outgame");
    const auto place = [this, from, way](float share) { _trail->transform.SetPosition(from + way * share); };
    co_await Watch(TweenTo<float>(this, 0.f, 1.f, seconds, place).SetEase(Ease::InQuad));
    _trail->SetActive(false);
    _sparks->Play();
}

Task<> M00_08View::ClimbTo(uint32_t exp) {
    constexpr float secondsPerRank = 0.9f, longest = 2.4f;
    const ArtistRanks ranks = _panel->Ranks();
    const ArtistRanks::Place end = ranks.At(exp), start = ranks.At(_shownExp);
    const float way = float(end.rank) + end.share - float(start.rank) - start.share;
    const auto show = [this, end](double now) {
        const int before = _shownRank;
        ShowRank(uint32_t(now), _panel->Ranks().At(uint32_t(now)).rank);
        _gaugeAfter->SetValue(_shownRank < end.rank ? 1 : end.share);
        if (before < _shownRank) CelebrateRank(before);
    };
    SoundController& sound = *_model->GetSoundController();
    sound.PlaySe("se_gaugeup", "se_outgame");
    co_await Watch(TweenTo<double>(this, _shownExp, exp, std::clamp(way * secondsPerRank, 0.4f, longest), show));
    sound.StopSe("se_gaugeup", "se_outgame");
    ShowRank();
}

void M00_08View::CelebrateRank(int before) {
    const auto leap = [](Text& number) {
        number.GetObject().transform.SetLocalScale(1.8f);
        TweenScale(number.GetObject(), 1, 0.4f).SetEase(Ease::OutBack);
    };
    _sparks->Play();
    leap(*_rank);
    if (_panel->TotalBonusText(before) != _totalBonus->GetText()) leap(*_totalBonus);
}

}  // namespace game
