#include "demo/server/Gifts.h"

#include "demo/server/Routes.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr auto shelfLife = 30 * 24h;
constexpr long mostPerPage = 100;

struct Gift {
    uint64_t logId = 0;
    std::string type, objectId;
    uint32_t count = 0;
    std::string message, deadline, receivedAt, createdAt;
    FIELDS(Gift, (), logId, type, objectId, count, message, deadline, receivedAt, createdAt)
};

Gift FromRow(const Database::Row& row) {
    return {uint64_t(row.Int(0)), row.Text(2), row.Text(3), uint32_t(row.Int(4)),
            row.Text(5),          row.Text(6), row.Text(8), row.Text(7)};
}

int64_t CountGifts(Call& call, bool received) {
    return call.database
        .Run(
            "SELECT COUNT(*) FROM gifts WHERE player = ? AND (received_at != '') = ? AND (received_at != '' OR "
            "deadline > ?)",
            call.Player().Id(), int(received), call.now.ToIso())[0]
        .Int(0);
}

}  // namespace

void SendGift(Call& call, uint64_t player, std::string_view type, std::string_view objectId, int count,
              std::string_view message) {
    if (type == "group") {
        for (auto& object : call.world.groupObjects)
            if (object.group_id == objectId)
                SendGift(call, player, object.type, object.object_id, object.count * count, message);
        return;
    }
    call.database.Run(
        "INSERT INTO gifts(player, type, object_id, count, message, deadline, created_at) VALUES(?, ?, ?, ?, "
        "?, ?, ?)",
        player, type, objectId, count, message, (call.now + shelfLife).ToIso(), call.now.ToIso());
}

int64_t WaitingGifts(Call& call) { return CountGifts(call, false); }

void GetGifts(Call& call) {
    long page = call.Count("page", mostPages), size = call.Count("max", mostPerPage);
    const bool received = call.Query("isReceived") == "1";
    std::vector<Gift> gifts;
    for (auto& row : call.database.Run("SELECT * FROM gifts WHERE player = ? AND (received_at != '') = ? "
                                       "AND (received_at != '' OR deadline > ?) ORDER BY id DESC LIMIT ? OFFSET ?",
                                       call.Player().Id(), int(received), call.now.ToIso(), size, (page - 1) * size))
        gifts.push_back(FromRow(row));
    call.answer.AddPage(page, size, CountGifts(call, received), gifts);
}

void ReceiveGifts(Call& call) {
    auto& player = call.Player();
    for (auto& id : call.body["ids"].Items()) {
        auto rows = call.database.Run("SELECT * FROM gifts WHERE id = ? AND player = ?", id.Int(), player.Id());
        if (rows.empty() || !rows[0].Text(8).empty()) throw Refusal{"BAD_REQUEST"};
        auto gift = FromRow(rows[0]);
        if (!IsOpen("", gift.deadline, call.now)) throw Refusal{"OUT_OF_TERM"};
        player.Gain(gift.type, gift.objectId, int(gift.count));
        call.database.Run("UPDATE gifts SET received_at = ? WHERE id = ?", call.now.ToIso(), id.Int());
    }
    player.WriteChanges(call.answer);
}

}  // namespace demo
