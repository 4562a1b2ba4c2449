#include "game/device/InAppReviewController.h"
#include "game/AppLog.h"

namespace game {

void AndroidInAppReviewController::Prepare(CancelToken token) {
    if (_state != State::Initial) throw std::logic_error("AndroidInAppReviewController: already preparing");
    _state = State::Preparing;
    _preparation = PrepareAsync(std::move(token));
}

Task<> AndroidInAppReviewController::PrepareAsync(CancelToken token) {
    try {
        const int error = co_await OrCancelled(_store.Prepare(), token);
        _state = error == StoreReview::NoError ? State::Ready : State::Unavailable;
        if (error != StoreReview::NoError)
            AppLog::Error("AndroidInAppReviewController.PrepareAsync: RequestReviewFlow error=", error);
    } catch (const Cancelled&) {
        _state = State::Initial;
    } catch (const std::exception& error) {
        AppLog::Error("the store's review failed: ", error.what());
        _state = State::Unavailable;
    }
}

Task<> AndroidInAppReviewController::PerformAsync(CancelToken token) {
    const ScopeGuard reset([this] { _state = State::Initial; });  // may be prepared again
    if (_state == State::Preparing) co_await _preparation;
    if (_state != State::Ready || token.IsCancelled()) co_return;
    try {
        const int error = co_await OrCancelled(_store.Launch(), token);
        if (error != StoreReview::NoError)
            AppLog::Error("AndroidInAppReviewController.PerformAsync: LaunchReviewFlow error=", error);
    } catch (const Cancelled&) {
    } catch (const std::exception& error) {
        AppLog::Error("the store's review failed: ", error.what());
    }
}

}  // namespace game
