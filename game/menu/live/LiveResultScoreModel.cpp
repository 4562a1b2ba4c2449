#include "game/menu/live/LiveResultScoreModel.h"

#include "game/Installer.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveResultScoreModel>(); });

Task<bool> LiveResultScoreModel::FinishLiveAsync() {
    while (_live->PlayId != 0) {
        if (co_await _live->FinishLiveAsync()) break;
        // Closed by the server, or the whole game is concerned: the player has been told.
        if (_live->PlayId == 0 || _executor->CommonErrorHandled) co_return false;
        if (co_await ShowCommonDialogAsync("D03_02_03") == 1) continue;
        ReturnToTitle();
        co_return false;
    }
    co_return true;
}

Task<> LiveResultScoreModel::ReturnToTitle() {
    co_await WaitUntilInputUnblockedAsync();
    co_await StartOverAtAsync("M01_01");
}

int LiveResultScoreModel::GetHighScore() const {
    const auto& music = _live->LastFinishResponse->music;
    return music ? music->highScore : 0;
}

std::string LiveResultScoreModel::GetUnlockedLevelDialogKey() const {
    const auto& unlocked = _live->LastFinishResponse->unlockedMusic;
    const auto row = unlocked ? _master->musicLevels.GetById(unlocked->musicLevelId) : nullptr;
    if (!row) return "";
    return row->level == "level_3" ? "D03_02_01" : row->level == "level_4" ? "D03_02_02" : "";
}

}  // namespace game
