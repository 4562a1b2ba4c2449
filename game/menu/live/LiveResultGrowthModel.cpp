#include "game/menu/live/LiveResultGrowthModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveResultGrowthModel>(); });

std::vector<ResultCardGrowth> LiveResultGrowthModel::BuildResultCards() const {
    std::vector<ResultCardGrowth> cards;
    for (const std::string& cardId : _player->GetDeckCardIds(Record().deckNo)) cards.push_back(BuildResultCard(cardId));
    constexpr size_t deckSize = 4;
    cards.resize(deckSize);
    const Supporter& supporter = _live->FinishSupporter;
    cards.push_back({.cardId = supporter.supportCardId,
                     .rank = supporter.supportCardRank,
                     .levelBefore = supporter.supportCardLevel,
                     .level = supporter.supportCardLevel});
    return cards;
}

ResultCardGrowth LiveResultGrowthModel::BuildResultCard(const std::string& cardId) const {
    const auto card = _player->FindCard(cardId);
    const auto row = _master->cards.GetById(cardId);
    const auto before =
        std::ranges::find_if(_live->CardsBeforeFinish, [&cardId](const auto& each) { return each->cardId == cardId; });
    if (!card || !row || before == _live->CardsBeforeFinish.end()) return {};
    return {.cardId = cardId,
            .rank = card->rank,
            .levelBefore = (*before)->level,
            .level = _masterUtility->GetCardLevelForExp(row->level_id, card->exp, row->rarity, card->rank),
            .maxLevel = _masterUtility->GetCardMaxLevel(row->rarity, card->rank),
            .expBefore = (*before)->exp,
            .expAfter = card->exp};
}

CardExpProgress LiveResultGrowthModel::GetExpProgress(const ResultCardGrowth& card, int exp) const {
    const auto row = _master->cards.GetById(card.cardId);
    if (!row) return {};
    const int level = std::min(_master->cardLevels.GetLevel(row->level_id, exp), card.maxLevel);
    const int from = _master->cardLevels.GetExp(row->level_id, level);
    const int next = _master->cardLevels.GetExp(row->level_id, level + 1);
    if (level >= card.maxLevel || next <= from) return {.level = level};
    return {.level = level, .expToNext = next - exp, .rate = float(exp - from) / float(next - from)};
}

RowPtr<EventEntity> LiveResultGrowthModel::FindEvent() const {
    const auto& paid = _live->LastFinishResponse->eventGainedObjects;
    return paid ? GetMasterSubSystem().events.GetById(paid->eventId) : nullptr;
}

SceneId LiveResultGrowthModel::GetEventResultScene() const {
    const auto event = FindEvent();
    if (!event) return SceneId::None;
    if (_bonuses->IsScoreChallengeMusic(Record().musicId, {event})) return "M03_21";
    return _bonuses->IsTotalScoreRankingMusic(Record().musicId, {event}) ? "M03_11" : SceneId::None;
}

}  // namespace game
