// The server's clock, the game's calendar, and the names of difficulties, ranks and rarities.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/data/DateTime.h"
#include "game/Game.h"

namespace game {

enum class GameLevel { Level_1, Level_2, Level_3, Level_4, Max };
enum class GameRank { D, C, B, A, S, Max };
enum class Rarity { R, SR };
enum class PlatformType { Unknown, Ios, Android, Editor };
ENUM_NAMES(GameLevel, Level_1, Level_2, Level_3, Level_4)
ENUM_NAMES(GameRank, D, C, B, A, S)
ENUM_NAMES(Rarity, R, SR)

struct PlatformTypeUtil {
    static std::string ToNumberText(PlatformType type) { return std::to_string(int(type)); }  // as the server reads it
};

struct GameUtility {
    // Server time minus device time, corrected with every answer of the server.
    static inline DateTime::Span serverTimeOffset{};

    // The time by which events open and tickets refill: the device's, corrected by the server's.
    static DateTime GetNow() { return DateTime::Now() + serverTimeOffset; }
    static std::optional<DateTime> TryParseDate(std::string_view text) { return DateTime::Parse(text); }
    static std::string FormatDateTime(const DateTime& moment);  // "2026/05/01 12:00"
    // The game's day changes at 4 in the morning. Midnight of that day on the device's clock.
    static DateTime GetGameDate();

    // A time left, as players read it: whole days, else whole hours, else minutes (never below 0). The key
    // names the text that takes the number.
    struct RemainingTime {
        std::string_view textKey;
        int number;
    };
    static RemainingTime GetRemainingTime(const DateTime& target);

    static std::string GetGameLevelName(GameLevel level);  // "level_1" to "level_4", else empty
    static int GetGameLevelIndex(GameLevel level);
    static GameLevel GetGameLevelAt(int index);  // the nearest one there is
    static GameLevel GetEasierLevel(GameLevel level) { return GetGameLevelAt(GetGameLevelIndex(level) - 1); }
    static std::string GetGameRankName(GameRank rank);
    static int GetGameRankIndex(GameRank rank);
    static int GetGameRankIndexByName(std::string_view name);  // 0 for an unknown name
    static int GetRarityIndex(Rarity rarity) { return int(rarity); }
    static Rarity GetRarityAt(int index) { return index > 0 ? Rarity::SR : Rarity::R; }

    // This game is the phone version wherever it runs; so the server's answers fit it.
    static std::string GetPlatformCode() { return PlatformTypeUtil::ToNumberText(PlatformType::Android); }
};

}  // namespace game
