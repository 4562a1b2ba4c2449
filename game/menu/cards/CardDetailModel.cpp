#include "game/menu/cards/CardDetailModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardDetailModel>(); });

namespace {

// Without experience the bar tells how much of the way is done.
Growth WithoutExperience(int value, int most) { return {value, most, 0, float(value) / float(std::max(most, 1))}; }

template <class Curve>
Growth Grown(int value, int most, int experience, const Curve& curve, const std::string& group) {
    if (value >= most) return {value, most, 0, 1};
    const int from = curve.GetExp(group, value), to = curve.GetExp(group, value + 1);
    const float share = float(experience - from) / float(std::max(to - from, 1));
    return {value, most, std::max(to - experience, 0), std::clamp(share, 0.f, 1.f)};
}

}  // namespace

void CardDetailModel::Load() {
    const auto row = GetMasterSubSystem().cards.GetById(_shared->Of<ChosenCard>().id);
    _row = row ? row : std::make_shared<const CardEntity>();
    const bool isPlayers = Origin() == CardDetailOrigin::Obtain || Origin() == CardDetailOrigin::GachaResult;
    _owned = isPlayers ? _player->FindCard(_row->id) : nullptr;
    _shown = FindShown();
}

DeckCardStatus CardDetailModel::FindShown() const {
    if (_owned) return {_row->id, _owned};
    if (Origin() == CardDetailOrigin::Tutorial) return {_row->id, nullptr};
    const Friend& other = *_friends->CurrentFriend;
    if (Origin() != CardDetailOrigin::OtherUser || (_row->id != other.mainCardId && _row->id != other.supportCardId))
        return AtItsBest();
    DeckCardStatus card(_row->id, nullptr);
    const bool isMain = _row->id == other.mainCardId;
    card.level = isMain ? other.mainCardLevel : other.supportCardLevel;
    card.rank = isMain ? other.mainCardRank : other.supportCardRank;
    card.skillLevel = isMain ? other.mainCardSkillLevel : other.supportCardSkillLevel;
    return card;
}

DeckCardStatus CardDetailModel::AtItsBest() const {
    DeckCardStatus card(_row->id, nullptr);
    card.rank = GetMasterUtility().GetCardMaxRank(_row->id);
    card.level = GetMasterUtility().GetCardMaxLevel(_row->rarity, card.rank);
    card.skillLevel = GetMasterUtility().GetSkillMaxLevel(_row->skill_level_id);
    return card;
}

std::string CardDetailModel::GetPicture() const {
    const auto assets = GetClientMaster().AssetCard.Get(_row->id);
    return assets ? assets->icon_l : "";
}

std::string CardDetailModel::GetCharacterName() const {
    const auto character = GetMasterSubSystem().characters.GetById(_row->character_id);
    return character ? GetText(character->name) : "";
}

int CardDetailModel::GetGreatestStrength() const {
    const CardStatuseEntity best = GetMasterUtility().GetCardStatus(_row->id, AtItsBest().level);
    return std::max({best.performance, best.stamina, best.technique, 1});
}

Growth CardDetailModel::GetLevel() const {
    const int most = GetMasterUtility().GetCardMaxLevel(_row->rarity, _shown.rank);
    return _owned ? Grown(_shown.level, most, _owned->exp, GetMasterSubSystem().cardLevels, _row->level_id)
                  : WithoutExperience(_shown.level, most);
}

Growth CardDetailModel::GetRank() const { return WithoutExperience(_shown.rank, TopRank()); }

Growth CardDetailModel::GetSkillLevel() const {
    const int most = GetMasterUtility().GetSkillMaxLevel(_row->skill_level_id);
    return _owned ? Grown(_shown.skillLevel, most, _owned->skillExp, GetMasterSubSystem().skillLevels,
                          _row->skill_level_id)
                  : WithoutExperience(_shown.skillLevel, most);
}

}  // namespace game
