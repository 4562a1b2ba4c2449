// Video adverts that players watch for a reward.
#pragma once

#include "engine/device/Adverts.h"
#include "game/Game.h"

namespace game {

struct RewardedAdException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One loaded advert, to be shown once. A failed load gives one that holds nothing.
class LoadedRewardedAd : public Tracked, public std::enable_shared_from_this<LoadedRewardedAd> {
  public:
    explicit LoadedRewardedAd(std::shared_ptr<Advert> advert);

    bool IsLoaded() const { return _advert != nullptr; }
    // True when the reward was earned. Throws RewardedAdException when the advert can't be shown after all.
    Task<bool> ShowAsync(CancelToken token);
    void Dispose() { _advert = nullptr; }

  private:
    std::shared_ptr<Advert> _advert;
    Completion<> _closed;
    bool _rewardEarned = false;
};

struct RewardedAdLoader {
    static Task<std::shared_ptr<LoadedRewardedAd>> LoadAsync(Adverts& adverts, std::string unitId, CancelToken token);
};

}  // namespace game
