// The friend list, requests in both directions, and supporters.
#include "demo/server/People.h"
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

namespace {

struct FriendsStatus {
    uint64_t id = 0;
    int friendCount = 0, requestCount = 0, approvalCount = 0;
    FIELDS(FriendsStatus, (), id, friendCount, requestCount, approvalCount)
};

Friend Other(Call& call) {
    auto person = FindPerson(call, call.Number());
    if (!person || person->id == call.Player().Id()) throw Refusal{"NOT_FOUND"};
    return *person;
}

void CheckRoom(Call& call, const Friend& other) {
    if (CountRelations(call, call.Player().Id(), "friend") >= call.world.Number("FRIEND_MAX"))
        throw Refusal{"OWN_FRIEND_LIMIT"};
    if (other.isFriendFull) throw Refusal{"TARGET_FRIEND_LIMIT"};
}

void Relate(Call& call, uint64_t other, std::string_view mine, std::string_view theirs) {
    SetRelation(call, call.Player().Id(), other, mine);
    SetRelation(call, other, call.Player().Id(), theirs);
}

// Ends what is between two players if it is one of these. The answer tells the game what it was.
void EndRelation(Call& call, std::initializer_list<std::string_view> relations) {
    auto other = Other(call);
    call.answer.Add("beforeFriendType", other.friendType);
    if (std::ranges::count(relations, other.friendType)) Relate(call, other.id, "", "");
    call.answer.Add("friend", FindPerson(call, other.id));
}

}  // namespace

void GetFriends(Call& call) {
    auto me = call.Player().Id();
    auto category = "," + call.Query("category") + ",";
    std::vector<Friend> people;
    for (auto& row :
         call.database.Run("SELECT other, relation FROM friendships WHERE player = ? ORDER BY since DESC", me))
        if (category.find("," + row.Text(1) + ",") != category.npos)
            if (auto person = FindPerson(call, uint64_t(row.Int(0)))) people.push_back(*person);
    call.database.Run("UPDATE friendships SET is_new = 0 WHERE player = ? AND instr(?, ',' || relation || ',')", me,
                      category);
    call.answer.Add("friends", people)
        .Add("status", FriendsStatus{me, CountRelations(call, me, "friend"), CountRelations(call, me, "request"),
                                     CountRelations(call, me, "approval")});
}

void GetFriendProfile(Call& call) {
    auto other = Other(call);
    std::vector<Character> characters;
    if (auto save = LoadSave(call.database, other.id)) characters = save->characters;
    // Everybody has favourites, and has earned the fan's title that they wear.
    auto* computer = FindBy(call.world.players, &ComputerPlayerRow::id, other.id);
    for (auto& artist : call.world.characters) {
        if (!computer) break;
        bool isFan = computer->title_2 == "title_" + artist.id;
        auto place = characters.size();
        int rank = isFan ? 15 : 1 + int((computer->id + 7 * place * place) % uint64_t(computer->skill + 2));
        characters.push_back({.characterId = artist.id, .rank = rank});
    }
    call.answer.Add("friend", other).Add("characters", characters);
}

void SendFriendRequest(Call& call) {
    auto other = Other(call);
    CheckRoom(call, other);
    if (other.friendType == "approval") return ApproveFriend(call);
    if (other.friendType == "guest") Relate(call, other.id, "request", "approval");
    call.answer.Add("friend", FindPerson(call, other.id));
}

void ApproveFriend(Call& call) {
    auto other = Other(call);
    if (other.friendType != "approval") throw Refusal{"FRIEND_REQUEST_NOT_FOUND"};
    CheckRoom(call, other);
    Relate(call, other.id, "friend", "friend");
    call.database.Run("UPDATE friendships SET is_new = 0 WHERE player = ? AND other = ?", call.Player().Id(),
                      other.id);  // no news for who has accepted
    CountMissions(call.Player(), "friend", 1);
    if (auto save = LoadSave(call.database, other.id)) {  // both have made a friend
        Account account(call.world, std::move(*save), call.now);
        CountMissions(account, "friend", 1);
        StoreSave(call.database, account);
    }
    call.answer.Add("friend", FindPerson(call, other.id));
}

// The other player may have accepted meanwhile: who takes the request back doesn't want the friendship either.
void CancelFriendRequest(Call& call) { EndRelation(call, {"request", "friend"}); }
void RejectFriend(Call& call) { EndRelation(call, {"approval"}); }
void RemoveFriend(Call& call) { EndRelation(call, {"friend"}); }

void GetSupporters(Call& call) {
    std::vector<Friend> supporters;
    for (auto id : FindSupporters(call))
        if (auto person = FindPerson(call, id)) supporters.push_back(*person);
    call.answer.Add("supporters", supporters);
}

void GetFirstSupporter(Call& call) {
    auto ids = FindSupporters(call);
    call.answer.Add("supporter", ids.empty() ? std::nullopt : FindPerson(call, ids.front()));
}

}  // namespace demo
