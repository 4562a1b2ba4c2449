#include "game/menu/gacha/GachaRatesModel.h"

#include <charconv>

#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GachaRatesModel>(); });

Task<> GachaRatesModel::LoadAsync() {
    _rates.clear();  // nothing of another draw may stand under this one
    _detail = _cautions = "";
    const std::string id = _shared->Of<ChosenDraw>().gachaId;
    if (id.empty()) co_return;
    if (const auto assets = _clientMaster->AssetGacha.Get(id)) {
        _detail = GetText(assets->detail);
        _cautions = GetText(assets->cautions);
    }
    _isOver = !co_await _draws->GetGachaRatesAsync(id);
    if (!_isOver) _rates = _draws->RateList;
}

std::string GachaRatesModel::FormatRate(double percent, bool isRounded) {
    char text[64];
    const double shown = isRounded ? std::round(percent * 1000) / 1000 : percent;
    const auto end = std::to_chars(text, std::end(text), shown, std::chars_format::fixed).ptr;
    return std::string(text, end) + "%";
}

std::vector<OddsRow> GachaRatesModel::BuildRows() const {
    if (_isOver) return {{.templateIndex = OddsRow::Note, .name = GetText("D14_03_01_TEXT")}};
    std::vector<const GachaRate*> rarities;
    for (const int wanted : {1, 0}) {
        const auto rarity = std::ranges::find(_rates, wanted, &GachaRate::rarity);
        if (rarity != _rates.end() && !rarity->rewards.empty()) rarities.push_back(&*rarity);
    }

    std::vector<OddsRow> rows{{.templateIndex = OddsRow::Heading, .name = GetText("UI_TEXT_M12_07_04")}};
    const auto addRarity = [&rows](const GachaRate& each) {
        rows.push_back({.templateIndex = OddsRow::Rarity, .rate = FormatRate(each.rate, true), .rarity = each.rarity});
    };
    for (const GachaRate* each : rarities) addRarity(*each);
    rows.push_back({.templateIndex = OddsRow::Heading, .name = GetText("UI_TEXT_M12_07_07")});
    for (const GachaRate* each : rarities) AddCards(rows, *each);
    rows.push_back({.templateIndex = OddsRow::Note, .name = GetText("UI_TEXT_M12_07_11")});
    return rows;
}

void GachaRatesModel::AddCards(std::vector<OddsRow>& rows, const GachaRate& rarity) const {
    rows.push_back({.templateIndex = OddsRow::RarityHeading, .rarity = rarity.rarity});
    for (const auto& reward : rarity.rewards) {
        const auto card = _master->cards.GetById(reward.objectId);
        const auto artist = card ? _master->characters.GetById(card->character_id) : nullptr;
        if (!artist) continue;
        rows.push_back({OddsRow::Card, GetText(card->name), GetText(artist->name), FormatRate(reward.rate, false),
                        card->id, rarity.rarity});
    }
}

}  // namespace game
