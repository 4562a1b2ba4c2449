#include "game/menu/gacha/DrawQuestionModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DrawQuestionModel>(); });

void DrawQuestionModel::Load() {
    const auto way = _shared->Of<ChosenDraw>().way;
    _gacha = way ? _master->gachas.GetById(way->gacha_id) : nullptr;
    _offer = _gacha ? _offers->Find(way->id) : std::nullopt;
}

std::string DrawQuestionModel::PaymentName() const {
    const auto item = _master->items.GetById(_offer->way->use_id);
    if (item) return GetText(item->name);
    const auto orbs = _clientMaster->AssetItem.Get(_offer->Payment());
    return orbs ? GetText(orbs->name) : "";
}

std::string DrawQuestionModel::Question() const {
    if (!_offer) return "";
    return GetText("UI_TEXT_DRAW_CFM", TextArguments{PaymentName(), *Format("{0:#,0}", _offer->Cost()),
                                                     GetText(_gacha->name), GetCardsText(_offer->Cards())});
}

std::string DrawQuestionModel::Note() const {
    if (!_offer) return GetText("D14_03_01_TEXT");
    if (_offer->IsPaidWithItem()) return CanDraw() ? "" : GetText("UI_TEXT_M12_12_07", TextArguments{PaymentName()});
    if (!CanDraw()) return GetText("UI_TEXT_M12_11_10_03");
    const bool isPaidOnly = _offer->way->use_type == ConstantList::OBJECT_PAID_ORB;
    return GetText(isPaidOnly ? "UI_TEXT_M12_11_10_02" : "UI_TEXT_M12_11_10_01");
}

std::string DrawQuestionModel::Banner() const {
    const auto assets = _gacha ? _clientMaster->AssetGacha.Get(_gacha->id) : nullptr;
    return assets ? assets->banner : "";
}

Spending DrawQuestionModel::BuildSpending(uint32_t amount) const {
    if (_offer->IsPaidWithItem()) return _player->BuildItemSpend(_offer->way->use_id, amount);
    const bool isPaidOnly = _offer->way->use_type == ConstantList::OBJECT_PAID_ORB;
    return isPaidOnly ? _player->BuildPaidOrbSpend(amount) : _player->BuildOrbSpend(amount);
}

std::vector<Balance> DrawQuestionModel::Costs() const {
    if (!_offer) return {};
    std::vector<Balance> costs;
    for (const auto& spent : BuildSpending(CanDraw() ? _offer->Cost() : 0)) {
        const std::string id = spent.id.value_or("");
        const auto assets = _clientMaster->AssetItem.Get(id.empty() ? spent.type : id);
        costs.push_back(
            {spent.type, id, assets ? GetText(assets->name) : "", spent.count.before, spent.count.after, !CanDraw()});
    }
    if (costs.empty()) costs.push_back({_offer->way->use_type, _offer->way->use_id, PaymentName(), 0, 0, !CanDraw()});
    return costs;
}

void DrawQuestionModel::Draw() {
    if (!CanDraw() || !CanInput()) return;
    ShowDrawAsync(_draws->PlayGachaAsync(_offer->way->id, _offer->plays, BuildSpending(_offer->Cost())));
}

}  // namespace game
