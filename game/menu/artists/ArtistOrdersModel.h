// What an artist wishes for, and what it brings. The wishes of a category are those of this month or those that stay
// until they are fulfilled.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/artists/ExpBoosts.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/player/CharacterApiService.h"
#include "game/player/CharacterOrderApiService.h"

namespace game {

struct ArtistOrderCellData {
    std::string orderId, date;  // the same wish comes again each month
    std::string summary;
    SceneId jumpScene;  // where it is fulfilled; not all have one
    int progress = 0, target = 0;
    int exp = 0;
    float multiplier = 1;  // a boost that counts for it
    int sort = 0;
    bool isReceived = false;  // every step of it
    bool isGroup = false;     // fulfilled by fulfilling others
    bool isOld = false;       // of last month, reached but not received
    std::string daysLeft;     // how long it still can be; empty when nothing is said about it

    bool CanReceive() const { return !isReceived && progress >= target; }
};

// What was paid for one of them.
struct ReceivedOrder {
    std::string summary;
    int exp = 0;
    int sort = 0;
};

class ArtistOrdersModel : public ScreenPresenter {
  public:
    // Of the chosen artist. False: nothing is known about them.
    Task<bool> LoadAsync(std::string category);

    struct Orders {
        std::vector<ArtistOrderCellData> rows;
        std::optional<ArtistOrderCellData> group;  // stands above the others
        uint32_t pendingExp = 0;                   // in all that isn't received yet
        bool CanReceive() const;
    };
    Orders Build() const;
    // That much experience would raise the artist by so many ranks.
    int CountRankUps(uint32_t exp) const;

    Task<bool> ReceiveAsync(const ArtistOrderCellData& order);
    Task<bool> ReceiveAllAsync();
    // What came last.
    const std::vector<ReceivedOrder>& Received() const { return _received; }
    uint32_t ReceivedExp() const;

    // The reward for all ranks that have been reached since the last one.
    Task<bool> ReceiveRankRewardAsync() { return _artists->ReceiveRankRewardAsync(_artist->Id()); }

    // To where a wish is fulfilled.
    Task<> JumpAsync(SceneId scene);
    bool HasBoost() const { return _boosts->IsOn(_artist->Id()); }
    void ShowBoostInfo();

  private:
    struct Step {
        RowPtr<CharacterOrderRewardEntity> row;  // the one that is paid next, or the last one
        bool isReceived;                         // all are
    };
    std::optional<Step> PresentStep(const CharacterOrder& order) const;
    std::string Summary(const CharacterOrderEntity& row, int target) const;
    float BoostOf(const CharacterOrder& order) const;
    Task<bool> Receive(std::function<Task<bool>()> request);

    Inject<SelectedArtist> _artist;
    Inject<ExpBoosts> _boosts;
    Inject<PlayerDataService> _player;
    Inject<CharacterApiService> _artists;
    Inject<CharacterOrderApiService> _api;
    std::string _category;
    std::vector<ReceivedOrder> _received;
};

}  // namespace game
