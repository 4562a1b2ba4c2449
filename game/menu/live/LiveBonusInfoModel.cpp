#include "game/menu/live/LiveBonusInfoModel.h"

#include <array>

#include "game/Installer.h"
#include "game/menu/parts/BonusText.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveBonusInfoModel>(); });

namespace {

// In rows of as many as fit beside each other.
void AddInRows(EventBonusRow::Template kind, const std::vector<std::string>& contents, size_t across,
               std::vector<EventBonusRow>& rows) {
    for (size_t i = 0; i < contents.size(); i += across)
        rows.push_back(
            {kind, {contents.begin() + long(i), contents.begin() + long(std::min(i + across, contents.size()))}});
}

}  // namespace

std::vector<EventBonusRow> LiveBonusInfoModel::BuildRows() const {
    std::vector<EventBonusRow> rows;
    const auto event = _bonuses->FindCurrentEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING);
    if (!event) return rows;
    const Bonuses bonuses = GetMasterSubSystem().totalScoreRankingPointBonuses.GetByEventId(event->id);
    AddCards(bonuses, rows);
    const auto ofArtist = [this](const std::string& id) {
        const auto assets = GetClientMaster().AssetCharacter.Get(id);
        return assets ? assets->icon_s : "";
    };
    AddPictures(bonuses, "character", "UI_TEXT_M03_17_08", ofArtist, rows);
    const auto ofType = [this](const std::string& id) { return GetMasterSubSystem().cardTypes.PictureOf(id); };
    AddPictures(bonuses, "cardType", "UI_TEXT_M03_17_11", ofType, rows);
    return rows;
}

void LiveBonusInfoModel::AddCards(const Bonuses& bonuses, std::vector<EventBonusRow>& rows) const {
    constexpr int topRank = 4;
    std::array<int, topRank + 1> rates{};
    std::vector<std::string> cards;
    for (const auto& bonus : bonuses) {
        if (bonus->type != "card" || bonus->rank < 0 || bonus->rank > topRank) continue;
        rates[size_t(bonus->rank)] = bonus->bonus_rate;
        if (bonus->rank == topRank && GetMasterSubSystem().cards.GetById(bonus->content))
            cards.push_back(bonus->content);
    }
    rows.push_back({EventBonusRow::Heading, {GetText("UI_TEXT_M03_17_03"), BonusText(*this, rates[0] / 10.0)}});
    AddInRows(EventBonusRow::Cards, cards, 4, rows);
    EventBonusRow ranks{EventBonusRow::Ranks, {GetText("UI_TEXT_M03_17_06")}};
    for (int rank = 1; rank <= topRank; ++rank)
        ranks.contents.push_back(BonusText(*this, std::max(rates[size_t(rank)] - rates[0], 0) / 10.0));
    rows.push_back(std::move(ranks));
}

template <class PictureOf>
void LiveBonusInfoModel::AddPictures(const Bonuses& bonuses, std::string_view type, std::string_view heading,
                                     PictureOf pictureOf, std::vector<EventBonusRow>& rows) const {
    std::vector<std::string> pictures;
    int rate = 0;
    for (const auto& bonus : bonuses) {
        const std::string picture = bonus->type == type ? pictureOf(bonus->content) : "";
        if (picture.empty()) continue;
        pictures.push_back(picture);
        rate = bonus->bonus_rate;
    }
    rows.push_back({EventBonusRow::Heading, {GetText(heading), BonusText(*this, rate / 10.0)}});
    AddInRows(EventBonusRow::Pictures, pictures, 5, rows);
}

}  // namespace game
