#include "game/master/Period.h"

#include "game/GameUtility.h"

namespace game {

bool IsWithinPeriod(const DateTime& moment, std::string_view openAt, std::string_view closeAt) {
    const auto open = GameUtility::TryParseDate(openAt), close = GameUtility::TryParseDate(closeAt);
    return (openAt.empty() || (open && *open <= moment)) && (closeAt.empty() || (close && moment <= *close));
}

bool IsOpenNow(std::string_view openAt, std::string_view closeAt) {
    return IsWithinPeriod(GameUtility::GetNow(), openAt, closeAt);
}

}  // namespace game
