#include "game/GameUtility.h"

#include "engine/data/Format.h"

namespace game {

using namespace std::chrono;

std::string GameUtility::FormatDateTime(const DateTime& moment) { return *Format("{0:yyyy/MM/dd HH:mm}", moment); }

DateTime GameUtility::GetGameDate() {
    auto date = (GetNow() - 4h).ToLocal().Date();
    return DateTime::Local(int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())));
}

GameUtility::RemainingTime GameUtility::GetRemainingTime(const DateTime& target) {
    auto left = target - GetNow();
    if (left >= 24h) return {"UI_TEXT_MISSION_DAYS", int(left / 24h)};
    if (left >= 1h) return {"UI_TEXT_MISSION_TIMES", int(left / 1h)};
    return {"UI_TEXT_MINUTES", std::max(0, int(left / 1min))};
}

std::string GameUtility::GetGameLevelName(GameLevel level) {
    return level < GameLevel::Max ? "level_" + std::to_string(int(level) + 1) : "";
}

int GameUtility::GetGameLevelIndex(GameLevel level) { return level < GameLevel::Max ? int(level) : 0; }

GameLevel GameUtility::GetGameLevelAt(int index) { return GameLevel(std::clamp(index, 0, int(GameLevel::Max) - 1)); }

std::string GameUtility::GetGameRankName(GameRank rank) {
    return rank < GameRank::Max ? std::string(1, "DCBAS"[int(rank)]) : "";
}

int GameUtility::GetGameRankIndex(GameRank rank) { return rank < GameRank::Max ? int(rank) : 0; }

int GameUtility::GetGameRankIndexByName(std::string_view name) {
    for (int i = 0; i < int(GameRank::Max); ++i)
        if (GetGameRankName(GameRank(i)) == name) return i;
    return 0;
}

}  // namespace game
