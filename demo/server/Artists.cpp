// What happens between the player and an artist: ranks, voices and orders.
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

void ReceiveRankReward(Call& call) {
    auto& player = call.Player();
    auto* artist = call.world.characters.Find(call.Name());
    auto* record = FindBy(player.characters, &Character::characterId, call.Name());
    if (!artist || !record) throw Refusal{"NOT_FOUND"};
    if (record->lastRewardRank >= record->rank) throw Refusal{"ALREADY_RECEIVED"};
    int from = record->lastRewardRank, to = record->rank;  // a reward may raise the rank further
    record->lastRewardRank = to;
    for (auto& reward : call.world.characterRankRewards)
        if (reward.group_id == artist->rank_reward_id && reward.rank > from && reward.rank <= to) player.Gain(reward);
    CountMissions(player, "artistRank", to - from);
    player.WriteChanges(call.answer);
}

void PlayVoice(Call& call) {
    auto& player = call.Player();
    auto* voice = FindBy(player.characterVoices, &CharacterVoice::characterVoiceId, call.Name());
    if (!voice) throw Refusal{"NOT_FOUND"};
    if (std::exchange(voice->isNew, false)) {
        CountMissions(player, "voice", 1);
        CountOrders(player, "voice", call.world.characterVoices.Find(call.Name())->character_id, 1);
    }
    call.answer.Add("characterVoice", *voice);
}

void GetOrders(Call& call) {
    call.answer.Add("characterOrders", OpenOrders(call.Player(), call.Query("category"), call.Query("characterId")));
}

void ReceiveOrder(Call& call) {
    auto orders = PayOrder(call.Player(), call.Name(0), call.Name(1));
    if (orders.empty()) throw Refusal{"BAD_REQUEST"};
    call.answer.Add("characterOrders", orders);
    call.Player().WriteChanges(call.answer);
}

void ReceiveAllOrders(Call& call) {
    call.answer.Add("characterOrders", PayOrders(call.Player(), call.body["category"].Text(), call.Name()));
    call.Player().WriteChanges(call.answer);
}

void GetArtistBadges(Call& call) {
    auto& player = call.Player();
    Json badges = Json::Array{};
    for (auto& artist : player.characters) {
        int count = artist.rank > artist.lastRewardRank;
        for (auto& order : OpenOrders(player, "", artist.characterId)) {
            auto* step = NextStep(call.world, order);
            count += step && order.progress >= step->target;
        }
        Json badge;
        badge["id"] = artist.characterId;
        badge["count"] = count;
        badges.Add(badge);
    }
    Json group;
    group["characters"] = badges;
    call.answer.Add("badge", group);
}

}  // namespace demo
