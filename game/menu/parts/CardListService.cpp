#include "game/menu/parts/CardListService.h"

#include "game/Installer.h"
#include "game/master/MasterUtility.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardListService>(); });

CardSortState& CardListService::GetSortState(const SceneId& scene, CardSortKey defaultKey,
                                             CardSortKeySecondary defaultSecondaryKey) {
    auto& states = _shared->Of<ArrangedCardLists>().states;
    CardSortState& state = states.try_emplace(scene, defaultKey, defaultSecondaryKey).first->second;
    if (!IsOffered(state.sortKey, scene)) state.sortKey = state.defaultSortKey;
    return state;
}

bool CardListService::IsOffered(CardSortKey key, const SceneId& scene) const {
    if (key != CardSortKey::EPBonus && key != CardSortKey::SongBonus) return true;
    const std::string_view type = key == CardSortKey::EPBonus ? ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING
                                                              : ConstantList::EVENT_TYPE_SCORE_CHALLENGE;
    // A supporter is chosen for one song.
    return scene == "M03_07" ? GetLiveEventType() == type : bool(_bonuses->FindCurrentEvent(type));
}

std::string_view CardListService::GetLiveEventType() const {
    const auto challenge = _bonuses->FindCurrentEvent(ConstantList::EVENT_TYPE_SCORE_CHALLENGE);
    if (challenge && _bonuses->IsScoreChallengeMusic(_live->musicId, {challenge}))
        return ConstantList::EVENT_TYPE_SCORE_CHALLENGE;
    const auto ranking = _bonuses->FindCurrentEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING);
    if (ranking && _bonuses->IsTotalScoreRankingMusic(_live->musicId, {ranking}))
        return ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING;
    return "";
}

void CardListService::ApplyFilter(const CardSortState& state, Records<Card>& cards) const {
    std::erase_if(cards, [&](const RecordPtr<Card>& card) {
        const auto row = _master->cards.GetById(card->cardId);
        return row && IsOff(state, row->type, row->rarity, row->unit_id);
    });
}

void CardListService::ApplyFilterToSupporters(const CardSortState& state,
                                              std::vector<SupporterCellData>& supporters) const {
    std::erase_if(supporters, [&](const SupporterCellData& supporter) {
        return IsOff(state, supporter.cardType, supporter.rarity, supporter.unitId);
    });
}

std::string CardListService::DescribeFilter(const CardSortState& state) const {
    std::string off;
    const auto add = [&](CardFilterKind kind, const std::string& option, const std::string& name) {
        if (state.IsOff(kind, option)) off += (off.empty() ? "" : ", ") + name;
    };
    constexpr int typePictures = 5;
    for (int picture = 1; picture <= typePictures; ++picture)
        add(CardFilterKind::Type, std::to_string(picture), _texts->GetText("UI_TEXT_TYPE_" + std::to_string(picture)));
    for (const char* rarity : {"UI_TEXT_SR", "UI_TEXT_R"})
        add(CardFilterKind::Rarity, _texts->GetText(rarity), _texts->GetText(rarity));
    for (const auto& unit : _master->units.GetAll()) add(CardFilterKind::Unit, unit->id, _texts->GetText(unit->name));
    return off;
}

// Several types may share a picture, and so an option.
bool CardListService::IsOff(const CardSortState& state, std::string_view type, int rarity,
                            const std::string& unitId) const {
    const auto row = _master->cardTypes.GetById(type);
    const char* rarityName = GameUtility::GetRarityAt(rarity) == Rarity::SR ? "UI_TEXT_SR" : "UI_TEXT_R";
    return (row && state.IsOff(CardFilterKind::Type, std::to_string(row->image_no))) ||
           state.IsOff(CardFilterKind::Rarity, _texts->GetText(rarityName)) ||
           state.IsOff(CardFilterKind::Unit, unitId);
}

}  // namespace game
