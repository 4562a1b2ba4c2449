/*
 * Lists missions, claims their rewards and reports the ones that only the game can see. A fetch
 * replaces the kept list, while a claim merges the server's answer into it. Either way the home
 * badge is counted from that list afterwards, so the list has to be up to date first.
 */
#include "game/player/MissionApiService.h"

#include "game/player/HomeApiService.h"
#include "game/server/Request.h"

namespace game {

namespace {

struct Missions : GetRequest {
    struct Response : BaseResponse {
        Records<Mission> missions;
        FIELDS(Response, (BaseResponse), missions)
    };
    REQUEST(Missions)
};

struct MissionRecvResponse : ResultSet {
    Records<Mission> missions;
    FIELDS(MissionRecvResponse, (ResultSet), missions)
};

struct Missions_Recv : PostRequest {
    using Response = MissionRecvResponse;
    REQUEST(Missions_Recv)
};

struct Missions_All_Recv : PostRequest {
    struct Param {
        std::string category;
        // ReceiveAllMissionRewardsAsync leaves this unset and narrows by category alone.
        std::optional<std::string> characterId;
        FIELDS(Param, (), category, characterId)
    } Parameters;
    using Response = MissionRecvResponse;
    REQUEST(Missions_All_Recv)
};

struct Missions_Achieved : PostRequest {
    struct Param {
        std::string missionId;
        FIELDS(Param, (), missionId)
    } Parameters;
    REQUEST(Missions_Achieved)
};

}  // namespace

Task<bool> MissionApiService::GetMissionsAsync(std::string category, bool isReceived) {
    std::string path = "api/missions";
    // Category a with isReceived false gives ?category=a&isReceived=0. Without a category the
    // second filter isn't sent either.
    if (!category.empty()) path += "?category=" + category + "&isReceived=" + (isReceived ? "1" : "0");
    return Send(New<game::Missions>(path), [=, this](const game::Missions::Response& answer) {
        Missions = answer.missions;
        _home->UpdateMissionBadge(category, Missions);
    });
}

Task<bool> MissionApiService::ReceiveMissionRewardAsync(std::string missionId, bool isReceived) {
    return Send(
        New<Missions_Recv>("api/missions/" + missionId + "/recv"),
        [=, this](const MissionRecvResponse& answer) {
            MergeMissions(answer.missions, isReceived);
            _player->Apply(answer);
            // The caller gives only an id, so the category to recount comes from the master row;
            // without a row the badge stays as it is.
            if (auto row = _master->missions.GetById(missionId)) _home->UpdateMissionBadge(row->category, Missions);
        },
        ExplainRefusal());
}

Task<bool> MissionApiService::ReceiveAllMissionRewardsAsync(std::string category, bool isReceived) {
    auto request = New<Missions_All_Recv>();
    request->Parameters.category = category;
    return Send(
        request,
        [=, this](const MissionRecvResponse& answer) {
            MergeMissions(answer.missions, isReceived);
            _player->Apply(answer);
            _home->UpdateMissionBadge(category, Missions);
        },
        ExplainRefusal());
}

Task<bool> MissionApiService::ReportMissionAchievedAsync(std::string missionId) {
    auto request = New<Missions_Achieved>();
    request->Parameters.missionId = std::move(missionId);
    // The answer changes neither the list nor the badge; a later fetch brings the new state.
    return Send(
        request, [](const BaseResponse&) {}, ExplainRefusal());
}

// A mission may end, or be received on another device, while its list is open.
FeatureService::HandleError MissionApiService::ExplainRefusal() {
    return Explain({{"OUT_OF_TERM", "D10_02_01"}, {"BAD_REQUEST", "D10_02_01"}, {"ALREADY_RECEIVED", "D10_02_01"}});
}

void MissionApiService::MergeMissions(const Records<Mission>& missions, bool isReceived) {
    for (auto& mission : missions) {
        bool isClaimed = !mission->receivedAt.empty();
        auto known = Find(Missions, mission->missionId);
        // Has to look at the old entry before the list changes. Only a mission known as unclaimed
        // and now claimed is reported, so merging the same answer twice sends one event.
        if (known && known->receivedAt.empty() && isClaimed)
            _analytics->SendEvent(MissionAnalyticsEvent(mission->missionId));
        // A claimed mission is put into the list when isReceived is true and taken out when it's
        // false. An unclaimed one is put in either way, with its new progress.
        if (isReceived || !isClaimed) Put(Missions, mission);
        else std::erase(Missions, known);
    }
}

}  // namespace game
