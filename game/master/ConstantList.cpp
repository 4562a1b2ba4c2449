#include "game/master/ConstantList.h"

#include <charconv>

#include "game/JsonConvertHelper.h"

namespace game {

namespace {

void Convert(const std::string& text, std::string& value) { value = text; }

void Convert(const std::string& text, std::map<std::string, int>& counts) {
    try {
        counts = JsonConvertHelper::Deserialize<std::map<std::string, int>>(text);
    } catch (const JsonError&) {
        counts.clear();
    }
}

template <class Number>
void Convert(const std::string& text, Number& value) {
    Number parsed{};
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, parsed);
    value = result.ec == std::errc() && result.ptr == end ? parsed : Number{};
}

}  // namespace

int ConstantList::Count(const Counts& counts, int rarity) {
    const auto found = counts.find(std::to_string(rarity));
    return found == counts.end() ? -1 : found->second;
}

void ConstantList::Initialize() {
    const auto take = [this](std::string_view key, auto& value) {
        const auto row = GetById(key);
        Convert(row ? row->value : std::string(), value);
    };
#define TAKE(name) take(#name, name);
    FIELDS_EACH(TAKE, DECK_COUNT, GIFT_RECEIVE_ALL_MAX, ITEM_ID_GOLD, ITEM_ID_LIVE_TICKET, ITEM_ID_PIECE_TICKET,
                LEADER_EXP_BONUS_RATE, LIVE_TICKET_CONSUME_LIMIT_COUNT, LIVE_TICKET_DAILY_RECOVERY_COUNT,
                LIVE_TICKET_DAILY_RECOVERY_MAX, CONTINUE_ORB_COST, PLAYER_NAME_DEFAULT, ENHANCE_CARD_BASE_GOLD,
                ENHANCE_SKILL_BASE_GOLD, LIMIT_BREAK_CARD_BASE_GOLD, COMBO1_THRESHOLD, COMBO2_THRESHOLD,
                COMBO3_THRESHOLD, LIVE_TICKET_EXCHANGE_ORB_COST, CHARACTER_TOTAL_BONUS_MAX, LIVE_TICKET_EXCHANGE_MAX,
                FRIEND_MAX, HOME_BANNER_TIME, TICKET_POINT_BONUS_RATE, MAX_RANKING, CONVERT_OWNED_ORB_COUNT)
#undef TAKE
    take("CONVERT_PIECE_TICKET_COUNT", _pieceTicketCounts);
    take("CONVERT_PIECE_COUNT", _pieceCounts);
}

}  // namespace game
