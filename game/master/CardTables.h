// The master tables about cards, artists, skills, items, units, titles and texts.
#pragma once

#include "game/master/CardEntities.h"

namespace game {

class CardList : public MasterTable<CardEntity> {
  public:
    // The artist's cards of a rarity that unlock a voice.
    Rows<CardEntity> GetByCharacterId(std::string_view characterId, int rarity) const;
};

// A curve's rows stand in ascending order.
class CardLevelList : public MasterGroupTable<CardLevelEntity> {
  public:
    int GetLevel(std::string_view cardLevelId, int exp) const;  // at least 1
    int GetExp(std::string_view cardLevelId, int level) const;  // 0 for a level that the curve lacks
};

class CardRankList : public MasterGroupTable<CardRankEntity> {
  public:
    Rows<CardRankEntity> GetByRarity(int rarity) const;
};

class CardStatuseList : public MasterTable<CardStatuseEntity> {};

class CardTypeList : public MasterTable<CardTypeEntity> {
  public:
    // By the name of the type, which is what cards hold.
    RowPtr<CardTypeEntity> GetById(std::string_view type) const override;
    Rows<CardTypeEntity> GetByImageNo(int imageNo) const;
    // Types may share one: it is named after the first of them.
    std::string PictureOf(std::string_view type) const;
};

class CharacterList : public MasterTable<CharacterEntity> {};

// By artist, whatever the group.
class CharacterExpBoostList : public MasterGroupTable<CharacterExpBoostEntity> {
  public:
    ROWS_BY(GetById, CharacterExpBoostEntity, character_id)
    Rows<CharacterExpBoostEntity> GetByGroupId(std::string_view characterId) const override {
        return GetById(characterId);
    }
};

class CharacterOrderList : public MasterTable<CharacterOrderEntity> {};

class CharacterOrderRewardList : public MasterTable<CharacterOrderRewardEntity> {
  public:
    ROWS_BY(GetByCharacterOrderId, CharacterOrderRewardEntity, character_order_id)
};

class CharacterRankList : public MasterGroupTable<CharacterRankEntity> {};
class CharacterRankRewardList : public MasterGroupTable<CharacterRankRewardEntity> {};
class CharacterStatuseList : public MasterTable<CharacterStatuseEntity> {};

class CharacterUnitList : public MasterGroupTable<CharacterUnitEntity> {
  public:
    ROWS_BY(GetByUnitId, CharacterUnitEntity, unit_id)
    ROWS_BY(GetByCharacterId, CharacterUnitEntity, character_id)
};

class CharacterVoiceList : public MasterTable<CharacterVoiceEntity> {
  public:
    ROWS_BY(GetByCharacterId, CharacterVoiceEntity, character_id)
};

class SkillList : public MasterTable<SkillEntity> {};

class SkillLevelList : public MasterGroupTable<SkillLevelEntity> {
  public:
    int GetLevel(std::string_view skillLevelId, int exp) const;
    int GetExp(std::string_view skillLevelId, int level) const;
};

class SkillStatusList : public MasterGroupTable<SkillStatusEntity> {
  public:
    using MasterGroupTable::GetByGroupId;
    RowPtr<SkillStatusEntity> GetByGroupId(std::string_view groupId, int level) const;
};

class ItemList : public MasterTable<ItemEntity> {};
class UnitList : public MasterTable<UnitEntity> {};
class TitleList : public MasterTable<TitleEntity> {
  public:
    Rows<TitleEntity> GetEntities() const { return GetAll(); }
};
class TextList : public MasterTable<TextEntity> {};
class ErrorCodeList : public MasterTable<ErrorCodeEntity> {};
class GroupObjectList : public MasterGroupTable<GroupObjectEntity> {};

}  // namespace game
