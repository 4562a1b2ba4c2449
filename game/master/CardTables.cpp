#include "game/master/CardTables.h"

namespace game {

namespace {

// The highest level whose experience is reached; rows stand in ascending order.
template <class Row>
int LevelOf(const Rows<Row>& curve, int exp) {
    int level = 1;
    for (const auto& step : curve) {
        if (exp < step->exp) break;
        level = step->level;
    }
    return level;
}

template <class Row>
int ExpOf(const Rows<Row>& curve, int level) {
    for (const auto& step : curve)
        if (step->level == level) return step->exp;
    return 0;
}

}  // namespace

Rows<CardEntity> CardList::GetByCharacterId(std::string_view characterId, int rarity) const {
    return FindAll([&](const CardEntity& card) {
        return card.character_id == characterId && card.rarity == rarity && !card.unlock_voice_id.empty();
    });
}

int CardLevelList::GetLevel(std::string_view id, int exp) const { return LevelOf(GetByGroupId(id), exp); }
int CardLevelList::GetExp(std::string_view id, int level) const { return ExpOf(GetByGroupId(id), level); }
int SkillLevelList::GetLevel(std::string_view id, int exp) const { return LevelOf(GetByGroupId(id), exp); }
int SkillLevelList::GetExp(std::string_view id, int level) const { return ExpOf(GetByGroupId(id), level); }

Rows<CardRankEntity> CardRankList::GetByRarity(int rarity) const {
    return FindAll([&](const CardRankEntity& row) { return row.rarity == rarity; });
}

RowPtr<CardTypeEntity> CardTypeList::GetById(std::string_view type) const {
    return FindByKey(&CardTypeEntity::type, type);
}
Rows<CardTypeEntity> CardTypeList::GetByImageNo(int imageNo) const {
    return FindAll([&](const CardTypeEntity& row) { return row.image_no == imageNo; });
}
std::string CardTypeList::PictureOf(std::string_view type) const {
    const auto row = GetById(type);
    return row ? "pictures/type/" + GetByImageNo(row->image_no).front()->type : "";
}

RowPtr<SkillStatusEntity> SkillStatusList::GetByGroupId(std::string_view groupId, int level) const {
    return FindFirst([&](const SkillStatusEntity& row) { return row.group_id == groupId && row.level == level; });
}

}  // namespace game
