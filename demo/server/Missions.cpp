// Missions and login bonuses as the game asks for them. How missions count is in Progress.cpp.
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

struct LoginBonus {
    struct Day {
        int day = 0;
        std::string rewardId;
        int count = 0;
        FIELDS(Day, (), day, rewardId, count)
    };
    std::string id, name, type, openAt, closeAt, message;
    int priority = 0;
    std::vector<Day> rewards;
    int progress = 0;  // days received before today
    std::string bannerUrl;
    FIELDS(LoginBonus, (), id, name, type, openAt, closeAt, message, priority, rewards, progress, bannerUrl)
};

LoginBonus Describe(Call& call, const LoginBonusRow& row) {
    LoginBonus bonus{row.id,
                     row.name,
                     row.type,
                     row.open_at,
                     row.close_at,
                     row.message,
                     row.priority,
                     {},
                     FindOrAdd(call.Player().loginBonuses, &LoginBonusProgress::id, row.id).days,
                     call.PictureUrl(row.banner)};
    if (row.beginner_days) {
        auto first = call.Player().FirstDay();
        bonus.openAt = first.ToIso();
        bonus.closeAt = (first + row.beginner_days * 24h).ToIso();
    }
    for (auto& reward : call.world.loginBonusRewards)
        if (reward.login_bonus_id == row.id) bonus.rewards.push_back({reward.day, reward.object_id, reward.count});
    return bonus;
}

bool IsWaiting(Call& call, const LoginBonus& bonus) {
    auto& progress = FindOrAdd(call.Player().loginBonuses, &LoginBonusProgress::id, bonus.id);
    bool isOver = bonus.type == "OnceTime" && progress.days >= int(bonus.rewards.size());
    return IsOpen(bonus.openAt, bonus.closeAt, call.now) && BeginsAnew(GameDay(call.now), progress.lastDay, call.now) &&
           !isOver;
}

}  // namespace

void GetMissions(Call& call) {
    auto missions = OpenMissions(call.Player(), call.Query("category"));
    if (call.Query("isReceived") == "0")
        std::erase_if(missions, [](auto& mission) { return !mission.receivedAt.empty(); });
    call.answer.Add("missions", missions);
}

void ReceiveMission(Call& call) {
    auto& player = call.Player();
    PayMission(player, call.Name());
    call.answer.Add("missions", OpenMissions(player, call.world.missions.Find(call.Name())->category));
    player.WriteChanges(call.answer);
}

void ReceiveAllMissions(Call& call) {
    auto& player = call.Player();
    auto& category = call.body["category"].Text();
    const auto payNext = [&] {
        for (auto& mission : OpenMissions(player, category))
            if (IsAchieved(player, mission)) return PayMission(player, mission.missionId), true;
        return false;
    };
    while (payNext()) {  // one may be fulfilled by receiving the others
    }
    call.answer.Add("missions", OpenMissions(player, category));
    player.WriteChanges(call.answer);
}

void ReportMission(Call& call) {
    auto* row = call.world.missions.Find(call.body["missionId"].Text());
    if (!row || (row->type != "clientSurvey" && row->type != "clientVideoAds")) throw Refusal{"BAD_REQUEST"};
    CountMissions(call.Player(), row->type, row->target, [&](auto& param) { return param == row->client_param1; });
}

void GetLoginBonuses(Call& call) {
    std::vector<LoginBonus> waiting;
    for (auto& row : call.world.loginBonuses)
        if (auto bonus = Describe(call, row); IsWaiting(call, bonus)) waiting.push_back(bonus);
    call.answer.Add("loginBonuses", waiting);
}

void ReceiveLoginBonus(Call& call) {
    auto& player = call.Player();
    auto* row = call.world.loginBonuses.Find(call.Name());
    if (!row) throw Refusal{"NOT_FOUND"};
    auto bonus = Describe(call, *row);
    if (!IsWaiting(call, bonus)) throw Refusal{"ALREADY_RECEIVED"};
    auto& progress = *FindBy(player.loginBonuses, &LoginBonusProgress::id, row->id);
    if (progress.days >= int(bonus.rewards.size())) progress.days = 0;
    progress.lastDay = GameDay(call.now);
    ++progress.days;
    for (auto& reward : call.world.loginBonusRewards)
        if (reward.login_bonus_id == row->id && reward.day == progress.days) player.Gain(reward);
    call.answer.Add("loginBonus", Describe(call, *row));
    player.WriteChanges(call.answer);
}

}  // namespace demo
