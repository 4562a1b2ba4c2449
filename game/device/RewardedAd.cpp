#include "game/device/RewardedAd.h"
#include "game/AppLog.h"

namespace game {

namespace {
// An advert is still there while it tells that it has failed.
Task<> LetGoLater(std::shared_ptr<Advert>) { co_await NextFrame(); }
}  // namespace

LoadedRewardedAd::LoadedRewardedAd(std::shared_ptr<Advert> advert) : _advert(std::move(advert)) {
    if (!_advert) return;
    _advert->Closed.Subscribe(this, [this] { _closed.SetResult(); });
    _advert->Failed.Subscribe(this, [this](const std::string& message) {
        LetGoLater(std::exchange(_advert, nullptr));
        _closed.SetError(std::make_exception_ptr(RewardedAdException(message)));
    });
}

Task<bool> LoadedRewardedAd::ShowAsync(CancelToken token) {
    if (!_advert || !_advert->CanShow()) co_return false;
    token.ThrowIfCancelled();
    _closed = {};
    const auto self = shared_from_this();  // whoever asked may have left before the end
    _advert->Show([viewer = weak_from_this()] {
        if (const auto shown = viewer.lock()) shown->_rewardEarned = true;
    });
    const Completion<> closed = _closed;
    const auto hasClosed = [closed] { return closed.IsDone(); };
    co_await Until(hasClosed, token);
    co_await closed;  // throws what went wrong
    co_return _rewardEarned;
}

Task<std::shared_ptr<LoadedRewardedAd>> RewardedAdLoader::LoadAsync(Adverts& adverts, std::string unitId,
                                                                    CancelToken token) {
    token.ThrowIfCancelled();
    // An advert that comes after the cancellation is let go with the answer.
    const Adverts::Answer answer = co_await OrCancelled(adverts.Load(std::move(unitId)), token);
    if (!answer.advert) AppLog::Error("Adwell: prepare error=", answer.error);
    co_return std::make_shared<LoadedRewardedAd>(answer.advert);
}

}  // namespace game
