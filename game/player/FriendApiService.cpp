#include "game/player/FriendApiService.h"

#include "game/server/Request.h"

namespace game {

using Words = ConstantList;

namespace {

struct Friends : GetRequest {
    struct Response : BaseResponse {
        Records<Friend> friends;
        RecordPtr<FriendsStatus> status = std::make_shared<FriendsStatus>();
        FIELDS(Response, (BaseResponse), friends, status)
    };
    REQUEST(Friends)
};

// The answer about one player. Its member "friend" can't be a name in C++.
struct FriendResponse : BaseResponse {
    RecordPtr<Friend> other;
    std::string beforeFriendType;  // when a relation has ended: the one that there was
    Records<Character> characters;

    template <class Visit>
    friend void VisitFields(FriendResponse& self, Visit&& visit) {
        VisitFields(static_cast<BaseResponse&>(self), visit);
        visit("friend", self.other);
        visit("beforeFriendType", self.beforeFriendType);
        visit("characters", self.characters);
    }
};

struct Friends_Profile : GetRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Profile)
};
struct Friends_Request_Post : PostRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Request_Post)
};
struct Friends_Request_Delete : DeleteRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Request_Delete)
};
struct Friends_Approve_Post : PostRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Approve_Post)
};
struct Friends_Approval_Delete : DeleteRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Approval_Delete)
};
struct Friends_Delete : DeleteRequest {
    using Response = FriendResponse;
    REQUEST(Friends_Delete)
};

std::string PathOf(uint64_t friendId) { return "api/friends/" + std::to_string(friendId); }

}  // namespace

Task<bool> FriendApiService::GetFriendsAsync(bool pendingFriends) {
    std::string path = pendingFriends ? "api/friends?category=request,approval" : "api/friends?category=friend";
    return Send(New<game::Friends>(path), [=, this](const game::Friends::Response& answer) {
        (pendingFriends ? PendingFriends : Friends) = answer.friends;
        Status = answer.status;
    });
}

Task<bool> FriendApiService::GetFriendProfileAsync(uint64_t friendId, bool showDialog) {
    return Send(
        New<Friends_Profile>(PathOf(friendId)),
        [this](const FriendResponse& answer) {
            CurrentFriend = answer.other ? answer.other : std::make_shared<Friend>();
            CurrentFriendCharacters = answer.characters;
            PutByRelation(answer.other);
        },
        [=, this](const ErrorResponse& error) {
            return showDialog ? ExplainRelation()(error) : error.type == "NOT_FOUND";
        });
}

Task<bool> FriendApiService::SendFriendRequestAsync(uint64_t friendId) {
    return Send(
        New<Friends_Request_Post>(PathOf(friendId) + "/request"),
        [this](const FriendResponse& answer) {
            // Who had asked first is a friend now, and comes with the next list.
            if (answer.other && answer.other->friendType != Words::FRIEND_TYPE_FRIEND) PutByRelation(answer.other);
        },
        ExplainRelation());
}

Task<bool> FriendApiService::CancelFriendRequestAsync(uint64_t friendId) {
    return Send(
        New<Friends_Request_Delete>(PathOf(friendId) + "/request"),
        [=, this](const FriendResponse& answer) {
            Remove(PendingFriends, friendId);
            bool wasAccepted = answer.beforeFriendType == Words::FRIEND_TYPE_FRIEND;
            if (wasAccepted) _screens->ShowCommonDialogAsync("D06_01_03");
        },
        ExplainRelation());
}

Task<bool> FriendApiService::ApproveFriendRequestAsync(uint64_t friendId) {
    return Send(
        New<Friends_Approve_Post>(PathOf(friendId) + "/approve"),
        [=, this](const FriendResponse& answer) {
            Count([&] {
                Remove(PendingFriends, friendId);
                if (answer.other) Put(Friends, answer.other);
            });
        },
        ExplainRelation());
}

Task<bool> FriendApiService::RejectFriendRequestAsync(uint64_t friendId) {
    return Send(
        New<Friends_Approval_Delete>(PathOf(friendId) + "/approval"),
        [=, this](const FriendResponse&) { Count([&] { Remove(PendingFriends, friendId); }); }, ExplainRelation());
}

Task<bool> FriendApiService::RemoveFriendAsync(uint64_t friendId) {
    return Send(
        New<Friends_Delete>(PathOf(friendId)),
        [=, this](const FriendResponse&) { Count([&] { Remove(Friends, friendId); }); }, ExplainRelation());
}

FeatureService::HandleError FriendApiService::ExplainRelation() {
    return Explain({{"NOT_FOUND", "D06_03_01"},
                    {"OWN_FRIEND_LIMIT", "D06_03_02"},
                    {"TARGET_FRIEND_LIMIT", "D06_03_02"},
                    {"FRIEND_REQUEST_NOT_FOUND", "D06_03_03"}});
}

void FriendApiService::PutByRelation(const RecordPtr<Friend>& other) {
    if (!other) return;
    if (other->friendType == Words::FRIEND_TYPE_FRIEND) Put(Friends, other);
    if (other->friendType == Words::FRIEND_TYPE_REQUEST || other->friendType == Words::FRIEND_TYPE_APPROVAL)
        Put(PendingFriends, other);
}

// Who is no friend any more lends no card either.
void FriendApiService::Remove(Records<Friend>& list, uint64_t friendId) {
    auto supporter = _player->PlayerState.Get()->currentSupporter;
    bool removed = std::erase_if(list, [&](auto& other) { return other->id == friendId; });
    if (removed && supporter && supporter->id == friendId) _player->SetCurrentSupporter(nullptr);
}

// The lists may hold only a part: the numbers come with every fetch and follow what changes since.
void FriendApiService::Count(const std::function<void()>& change) {
    const auto friends = [this] { return int(Friends.size()); };
    const auto approvals = [this] {
        const auto asks = [](const RecordPtr<Friend>& other) {
            return other->friendType == Words::FRIEND_TYPE_APPROVAL;
        };
        return int(std::ranges::count_if(PendingFriends, asks));
    };
    auto status = std::make_shared<FriendsStatus>(*Status.Get());
    status->friendCount -= friends();
    status->approvalCount -= approvals();
    change();
    status->friendCount += friends();
    status->approvalCount += approvals();
    Status = status;
}

}  // namespace game
