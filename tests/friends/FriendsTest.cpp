// Who stands first among friends, and who can be asked.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/friends/FriendListModel.h"
#include "game/menu/friends/PlayerDetailModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

RecordPtr<Friend> Person(const char* name, const char* lastLogin, const char* friendedAt) {
    auto person = std::make_shared<Friend>();
    person->name = name, person->lastLogin = lastLogin, person->friendedAt = friendedAt;
    return person;
}

std::vector<std::string> Names(const std::vector<FriendCellData>& rows) {
    std::vector<std::string> names;
    for (const auto& row : rows) names.push_back(row.name);
    return names;
}

}  // namespace

TEST_F(AppTest, WhoWasHereLastStandsFirstAndUnreadableDatesLast) {
    const Records<Friend> people = {
        Person("unknown", "", "2026-05-09T00:00:00Z"), Person("old", "2026-05-01T00:00:00Z", "2026-05-08T00:00:00Z"),
        Person("here", "2026-05-07T12:00:00+09:00", "2026-04-01T00:00:00Z"), Person("never", "?", "?"),
        Person("same moment, newer friend", "2026-05-07T03:00:00Z", "2026-04-02T00:00:00Z")};
    Get<FriendApiService>().Friends = people;
    Get<FriendApiService>().PendingFriends = people;
    const FriendListModel& model = Get<FriendListModel>();
    EXPECT_THAT(Names(model.BuildRows(false)),
                ElementsAre("same moment, newer friend", "here", "old", "unknown", "never"));
    EXPECT_THAT(Names(model.BuildRows(true)),
                ElementsAre("unknown", "old", "same moment, newer friend", "here", "never"));
}

TEST_F(AppTest, APlayerIsToldWhyNobodyCanBeAsked) {
    Get<TextTable>().Load();
    Get<MasterSubSystem>().SetDownloadedMaster(
        "1", std::move(*ReadMaster(R"({"constants": [{"id": "FRIEND_MAX", "value": "30"}]})", "test")));
    const struct {
        const char* relation;
        int friends;
        bool isFull;
        const char* message;
    } cases[] = {{"guest", 29, false, ""},
                 {"guest", 30, false, "Your friend list is full."},
                 {"guest", 31, true, "Your friend list is full."},
                 {"guest", 0, true, "This player's friend list is full."},
                 {"friend", 30, true, "You are friends already."},
                 {"approval", 30, false, "This player has asked you. Answer in the request list."},
                 {"request", 0, true, "You have asked this player already."}};
    FriendApiService& friends = Get<FriendApiService>();
    for (const auto& each : cases) {
        auto player = std::make_shared<Friend>();
        player->friendType = each.relation, player->isFriendFull = each.isFull;
        friends.CurrentFriend = player;
        auto status = std::make_shared<FriendsStatus>();
        status->friendCount = each.friends;
        friends.Status = status;
        EXPECT_EQ(Get<PlayerDetailModel>().GetStatusMessage(), each.message) << each.relation << " " << each.friends;
    }
}
