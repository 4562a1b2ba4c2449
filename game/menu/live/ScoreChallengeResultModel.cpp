#include "game/menu/live/ScoreChallengeResultModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ScoreChallengeResultModel>(); });

bool ScoreChallengeResultModel::IsNewRecord() const {
    const auto& played = _live->LastFinishResponse->music;
    if (!_live->IsNewHighScore || !played) return false;
    return std::ranges::none_of(GetMasterSubSystem().musicLevels.GetByMusicId(Record().musicId),
                                [&](const auto& level) {
                                    const auto record = _player->FindMusicRecordByLevelId(level->id);
                                    return record && record->highScore > played->highScore;
                                });
}

}  // namespace game
