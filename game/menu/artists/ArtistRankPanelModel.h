// What stands above an artist's wishes: the rank, the way to the next one, and what it will bring.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/artists/ArtistRanks.h"
#include "game/menu/artists/ExpBoosts.h"
#include "game/menu/parts/MenuRewardService.h"
#include "game/menu/parts/SelectedArtist.h"

namespace game {

class ArtistRankPanelModel : public ScreenPresenter {
  public:
    ArtistRanks Ranks() const;
    std::string TotalBonusText(int rank) const;
    bool IsTotalBonusMax(int rank) const;

    struct Reward {
        int rank = 0;
        GainedObject object;
    };
    // That of the next rank, and the next one to look forward to. The second may be missing, or both.
    std::vector<Reward> NextRewards() const;

    // How long the wishes of this month still count.
    std::string MonthlyTermText() const;
    bool HasVoices() const;
    bool HasNewVoice() const;

    // ---- What the artist has just gained
    // Light flies from there, in world units, to the gauge, which then climbs.
    void ShowGain(Vec3 from) { GainWanted.Raise(from); }
    Event<Vec3> GainWanted;
    bool IsShowingGain = false;  // set by the panel; without one nothing is shown

  private:
    Reward MakeReward(const CharacterRankRewardEntity& row) const;

    Inject<SelectedArtist> _artist;
    Inject<MenuRewardService> _rewards;
    Inject<PlayerDataService> _player;
};

}  // namespace game
