/*
 * Stores the rows of a table, looks them up, and compiles these templates for every kind of row.
 * Each installation gets a fresh shared vector, and each row handed out shares ownership of that
 * whole vector. Look-ups by key go through an index built on first use; the other finders scan all
 * rows in order. As the definitions are not in the header, a row type missing from the lists at
 * the end fails to link.
 */
#include "game/master/MasterTable.h"

#include "game/master/CardEntities.h"
#include "game/master/MusicEntities.h"

namespace game {

// Starts with an empty vector, not a null pointer, because Count and the finders dereference
// _entities without a test.
template <class Row>
MasterRows<Row>::MasterRows() : _entities(std::make_shared<std::vector<Row>>()) {}
template <class Row>
MasterRows<Row>::~MasterRows() = default;

template <class Row>
void MasterRows<Row>::SetList(std::vector<Row> rows) {
    // Filling the old vector instead would overwrite or free rows that callers still hold.
    _entities = std::make_shared<std::vector<Row>>(std::move(rows));
    // The keys are views into strings of the old rows, which may be gone by now. FindByKey also
    // rebuilds only an empty index.
    _firstByKey.clear();
    // Comes last so that an override sees the new rows and can already look them up by key.
    Initialize();
}

template <class Row>
Rows<Row> MasterRows<Row>::GetAll() const {
    return FindAll([](const Row&) { return true; });
}

// No match gives an empty list.
template <class Row>
Rows<Row> MasterRows<Row>::FindBy(std::string Row::*member, std::string_view value) const {
    return FindAll([&](const Row& row) { return row.*member == value; });
}

template <class Row>
RowPtr<Row> MasterRows<Row>::FindByKey(std::string Row::*key, std::string_view value) const {
    // try_emplace keeps the first of equal keys: with ids a, b, a the index holds a at 0 and b at
    // 1, and the third row is reached only by scans. The index serves whichever member was asked
    // for first, so a table must always pass the same one.
    if (_firstByKey.empty())
        for (size_t i = 0; i < _entities->size(); ++i) _firstByKey.try_emplace((*_entities)[i].*key, i);
    const auto found = _firstByKey.find(value);
    return found == _firstByKey.end() ? nullptr : Share((*_entities)[found->second]);
}

// Null for an unknown id. The base depends on Row, so FindByKey is found only through this->.
template <class Row>
RowPtr<Row> MasterTable<Row>::GetById(std::string_view id) const {
    return this->FindByKey(&Row::id, id);
}

template <class Row>
Rows<Row> MasterGroupTable<Row>::GetByGroupId(std::string_view groupId) const {
    return this->FindBy(&Row::group_id, groupId);
}

// For rows with an id. RankingRewardEntity belongs here despite its group_id, since it derives
// from EntityBase.
#define ROWS_WITH_ID                                                                                                  \
    X(CardEntity)                                                                                                     \
    X(CardStatuseEntity) X(CardTypeEntity) X(CharacterEntity) X(CharacterOrderEntity) X(CharacterOrderRewardEntity)   \
        X(CharacterStatuseEntity) X(CharacterVoiceEntity) X(ConstantEntity) X(ErrorCodeEntity) X(EventEntity)         \
            X(ExchangeEntity) X(GachaDetailEntity) X(GachaEntity) X(ItemEntity) X(LoginBonusEntity)                   \
                X(LoginBonusRewardEntity) X(MissionEntity) X(MusicEntity) X(MusicLevelEntity)                         \
                    X(MusicMissionRewardEntity) X(RankingRewardEntity) X(ScenarioEntity) X(ScoreChallengeMusicEntity) \
                        X(SkillEntity) X(StoryEntity) X(TextEntity) X(TitleEntity) X(TotalScoreRankingEventEntity)    \
                            X(TotalScoreRankingMusicEntity) X(TotalScoreRankingPointBonusEntity) X(UnitEntity)
#define ROWS_IN_GROUPS                                                                                                 \
    X(CardLevelEntity)                                                                                                 \
    X(CardRankEntity) X(CharacterExpBoostEntity) X(CharacterRankEntity) X(CharacterRankRewardEntity)                   \
        X(CharacterUnitEntity) X(ExchangeProductEntity) X(GachaRarityEntity) X(GachaRewardEntity) X(GroupObjectEntity) \
            X(ScoreChallengeMissionEntity) X(ScoreChallengeMusicBonusEntity) X(ScoreChallengeScoreRewardEntity)        \
                X(SkillLevelEntity) X(SkillStatusEntity) X(TotalScoreRankingMissionEntity)                             \
                    X(TotalScoreRankingPointRewardEntity)

// The base is named as well, because instantiating a derived class explicitly does not instantiate
// the members of its base.
#define X(Row)                      \
    template class MasterRows<Row>; \
    template class MasterTable<Row>;
ROWS_WITH_ID
#undef X
#define X(Row)                      \
    template class MasterRows<Row>; \
    template class MasterGroupTable<Row>;
ROWS_IN_GROUPS
#undef X

}  // namespace game
