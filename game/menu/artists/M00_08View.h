// Above the wishes of an artist: who it is, how close the two have become, and the ways to voices, profile and
// rewards. What the artist gains flies into the gauge.
#pragma once

#include "engine/ui/Particles.h"
#include "engine/ui/Slider.h"
#include "game/menu/artists/ArtistRankPanelModel.h"
#include "game/menu/parts/ArtistFigure.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/menu/tabs/ScreenTabsView.h"

namespace game {

class M00_08View : public ScreenTabsView {
    Ref<ArtistFigure> _figure;
    Ref<Text> _name, _rank, _expToNext, _totalBonus, _monthlyTerm;
    Ref<Gauge> _gauge, _gaugeAfter;  // the second one shows where a gain will end
    Ref<Object> _rankMax, _totalBonusMax, _boost, _voiceBadge;
    std::vector<Ref<EveryIconS>> _rewards;
    std::vector<Ref<Text>> _rewardRanks, _rewardCounts;
    Ref<Button> _buttonVoices, _skip;
    Ref<Object> _trail;
    Ref<Particles> _sparks;
    FIELDS(M00_08View, (ScreenTabsView), _figure, _name, _rank, _expToNext, _totalBonus, _monthlyTerm, _gauge,
           _gaugeAfter, _rankMax, _totalBonusMax, _boost, _voiceBadge, _rewards, _rewardRanks, _rewardCounts,
           _buttonVoices, _skip, _trail, _sparks)
    METHODS(M00_08View, ScreenTabsView, OnClickPrevious, OnClickNext, OnClickReturn, OnScreenTapped)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void OnDisable() override;

    void ShowArtist();
    // At rest, as the server has settled it.
    void ShowRank();
    void ShowRank(uint32_t exp, int rank);
    void ShowRewards();

    // ---- A gain
    Task<> PlayGain(Vec3 from);
    Task<> FlyTrail(Vec3 from);
    Task<> ClimbTo(uint32_t exp);
    void CelebrateRank(int before);
    // What moves until it is there, or until a tap completes it.
    Task<> Watch(const Tween& move);

    void OnClickPrevious() { StepArtist(-1); }
    void OnClickNext() { StepArtist(1); }
    void StepArtist(int step);
    void OnClickReturn() { _model->NavigateAsync("M08_01", false); }
    void OnScreenTapped();

    Inject<ArtistRankPanelModel> _panel;
    Inject<SelectedArtist> _artist;
    Inject<ExpBoosts> _boosts;
    Inject<PlayerDataService> _player;
    uint32_t _shownExp = 0;
    int _shownRank = 0;
    Tween _move;
    bool _isSkipped = false;
};

}  // namespace game
