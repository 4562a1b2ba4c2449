#include "game/menu/title/M01_06View.h"

namespace game {

Task<> M01_06View::Run() {
    constexpr int liveStep = 500;
    if (!co_await _model->DownloadAsync(DownloadModel::Content::FirstLive)) co_return;
    if (co_await _model->ReachStepAsync(liveStep)) co_await _model->BeginFirstLiveAsync();
}

}  // namespace game
