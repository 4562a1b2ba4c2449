#include "game/menu/gacha/DrawPresenter.h"

namespace game {

Task<> DrawPresenter::ShowDrawAsync(Task<bool> request) {
    ScopeGuard block = BlockInput();
    if (!co_await std::move(request)) co_return;
    block.End();
    co_await StartOverAtAsync("M12_10", false);
}

RowPtr<GachaDetailEntity> DrawPresenter::GetFirstDraw() const {
    const auto gacha = _master->gachas.GetTutorialGacha();
    const auto ways = gacha ? _master->gachaDetails.GetbyGachaId(gacha->id) : Rows<GachaDetailEntity>();
    return ways.empty() ? nullptr : ways.front();
}

std::string DrawPresenter::GetEndText(const GachaEntity& gacha) const {
    const auto end = GameUtility::TryParseDate(gacha.close_at);
    if (!end) return "";
    return GetText("UI_TEXT_GACHA_END_DATE", TextArguments{GameUtility::FormatDateTime(end->ToLocal())});
}

std::string DrawPresenter::GetCardsText(int cards) const {
    return cards == 1 ? GetText("UI_TEXT_GCB_1") : GetText("UI_TEXT_GCB_N", TextArguments{cards});
}

}  // namespace game
