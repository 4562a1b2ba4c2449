#include "demo/server/People.h"

#include "demo/server/Progress.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr size_t supportersShown = 15;

Friend Describe(const ComputerPlayerRow& row, DateTime now) {
    return {.id = row.id,
            .name = row.name,
            .lastLogin = (now - 1h * (row.id % 40 + 1)).ToIso(),
            .profile = row.profile,
            .mainCardId = row.card,
            .mainCardLevel = row.level,
            .mainCardRank = row.rank,
            .mainCardSkillLevel = row.skill_level,
            .supportCardId = row.card,
            .supportCardLevel = row.level,
            .supportCardRank = row.rank,
            .supportCardSkillLevel = row.skill_level,
            .titleId1 = row.title,
            .titleId2 = row.title_2,
            .titleId3 = row.title_3,
            .isFriendFull = row.relation == "full"};
}

Friend Describe(const Save& save) {
    Friend person{.id = uint64_t(save.player.id),
                  .name = save.player.name,
                  .lastLogin = save.player.lastLogin,
                  .profile = save.player.profile,
                  .mainCardId = save.player.mainCardId,
                  .supportCardId = save.player.supportCardId};
    if (auto* card = FindBy(save.cards, &Card::cardId, person.mainCardId)) {
        person.mainCardLevel = card->level;
        person.mainCardRank = card->rank;
        person.mainCardSkillLevel = card->skillLevel;
    }
    if (auto* card = FindBy(save.cards, &Card::cardId, person.supportCardId)) {
        person.supportCardLevel = card->level;
        person.supportCardRank = card->rank;
        person.supportCardSkillLevel = card->skillLevel;
    }
    std::string* worn[] = {&person.titleId1, &person.titleId2, &person.titleId3};
    for (auto& title : save.titles)
        if (title.slot >= 1 && title.slot <= 3) *worn[title.slot - 1] = title.titleId;
    return person;
}

}  // namespace

std::optional<Save> LoadSave(Database& database, uint64_t player) {
    auto rows = database.Run("SELECT save FROM players WHERE id = ?", player);
    if (rows.empty()) return {};
    return ReadJson<Save>(rows[0].Text(0), "saved player");
}

void StoreSave(Database& database, const Save& save) {
    database.Run("UPDATE players SET save = ? WHERE id = ?", WriteJson(save), uint64_t(save.player.id));
}

void ForgetPlayer(Database& database, uint64_t player) {
    database.Run("DELETE FROM friendships WHERE player = ? OR other = ?", player, player);
    database.Run("DELETE FROM gifts WHERE player = ?", player);
    database.Run("DELETE FROM event_points WHERE player = ?", player);
    database.Run("DELETE FROM answers WHERE player = ?", player);
    database.Run("DELETE FROM players WHERE id = ?", player);
}

std::optional<Friend> FindPerson(Call& call, uint64_t id) {
    Friend person;
    if (auto* row = FindBy(call.world.players, &ComputerPlayerRow::id, id)) person = Describe(*row, call.now);
    else if (auto save = LoadSave(call.database, id); save && save->player.tutorialStep >= 1000)
        person = Describe(*save);
    else return {};
    person.friendType = "guest";
    auto rows = call.database.Run("SELECT relation, since, is_new FROM friendships WHERE player = ? AND other = ?",
                                  call.Player().Id(), id);
    if (!rows.empty()) {
        person.friendType = rows[0].Text(0);
        person.friendedAt = rows[0].Text(1);
        person.isNew = rows[0].Int(2) != 0;
    }
    if (CountRelations(call, id, "friend") >= call.world.Number("FRIEND_MAX")) person.isFriendFull = true;
    return person;
}

std::vector<uint64_t> FindSupporters(Call& call) {
    std::vector<uint64_t> ids;
    auto add = [&](uint64_t id) {
        if (id != call.Player().Id() && std::find(ids.begin(), ids.end(), id) == ids.end()) ids.push_back(id);
    };
    auto me = call.Player().Id();
    for (auto& row : call.database.Run("SELECT other FROM friendships WHERE player = ? AND relation = 'friend'", me))
        add(uint64_t(row.Int(0)));
    for (auto& row : call.database.Run("SELECT id FROM players WHERE id != ? ORDER BY RANDOM() LIMIT 5", me))
        if (FindPerson(call, uint64_t(row.Int(0)))) add(uint64_t(row.Int(0)));
    for (auto& row : call.world.players) add(row.id);
    if (ids.size() > supportersShown) ids.resize(supportersShown);
    return ids;
}

void SetRelation(Call& call, uint64_t player, uint64_t other, std::string_view relation) {
    if (relation.empty()) call.database.Run("DELETE FROM friendships WHERE player = ? AND other = ?", player, other);
    else
        call.database.Run(
            "INSERT OR REPLACE INTO friendships(player, other, relation, since, is_new) VALUES(?, ?, ?, ?, ?)", player,
            other, relation, call.now.ToIso(), relation != "request");
}

int CountRelations(Call& call, uint64_t player, std::string_view relation) {
    return int(
        call.database.Run("SELECT COUNT(*) FROM friendships WHERE player = ? AND relation = ?", player, relation)[0]
            .Int(0));
}

void MeetComputerPlayers(Call& call, std::string ComputerPlayerRow::*relation) {
    static const std::map<std::string, std::string> theirs = {
        {"friend", "friend"}, {"approval", "request"}, {"request", "approval"}};
    for (auto& row : call.world.players) {
        auto from = theirs.find(row.*relation);
        if (from == theirs.end()) continue;
        SetRelation(call, call.Player().Id(), row.id, from->first);
        SetRelation(call, row.id, call.Player().Id(), from->second);
    }
}

void LetComputerPlayersAnswer(Call& call) {
    auto me = call.Player().Id();
    for (auto& row : call.database.Run("SELECT other FROM friendships WHERE player = ? AND relation = 'request'", me)) {
        auto other = uint64_t(row.Int(0));
        if (!FindBy(call.world.players, &ComputerPlayerRow::id, other)) continue;
        SetRelation(call, me, other, "friend");
        SetRelation(call, other, me, "friend");
        CountMissions(call.Player(), "friend", 1);
    }
}

}  // namespace demo
