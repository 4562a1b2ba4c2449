#include "game/menu/gacha/ButtonGacha.h"

#include "engine/data/Format.h"

namespace game {

void ButtonGacha::Show(const DrawOffer& offer) {
    _offer = offer;
    const GachaDetailEntity& way = *offer.way;
    const int cards = offer.Cards();
    for (const auto& count : _textCount)
        count->SetText(cards == 1 ? _texts->GetText("UI_TEXT_GCB_1")
                                  : _texts->GetText("UI_TEXT_GCB_N", TextArguments{cards}));
    const std::string cost =
        way.use_count == 0 ? _texts->GetText("UI_TEXT_GCB_FREE") : *Format("{0:#,0}", offer.Cost());
    const bool isShort = offer.Cost() > offer.owned;
    _textCost->SetText(isShort ? _texts->GetText("UI_COLOR_NEGATIVE", TextArguments{cost}) : cost);
    _icon->Show(way.use_type, way.use_id);

    constexpr std::pair<ConstantList::Word, const char*> returns[] = {
        {ConstantList::GACHA_RESET_DAILY, "UI_TEXT_GCB_LIMIT02"},
        {ConstantList::GACHA_RESET_WEEKLY, "UI_TEXT_GCB_LIMIT03"},
        {ConstantList::GACHA_RESET_MONTHLY, "UI_TEXT_GCB_LIMIT04"}};
    const auto found = std::ranges::find(returns, way.reset_type, [](const auto& each) { return each.first; });
    const bool comesBack = found != std::end(returns) && offer.comesBack;
    _textLimit->SetText(_texts->GetText(comesBack ? found->second : "UI_TEXT_GCB_LIMIT01"));
    _limit->SetActive(offer.IsUsedUp());
    _offered->SetActive(!offer.IsUsedUp());
    Get<Button>()->SetInteractable(!offer.IsUsedUp());
    ShowNote(offer.IsUsedUp() ? "" : NoteFor(way));
}

std::string ButtonGacha::NoteFor(const GachaDetailEntity& way) const {
    if (way.limit_count > 0) {
        const bool isDaily = way.reset_type == ConstantList::GACHA_RESET_DAILY;
        const TextArguments left{way.limit_count - way.play_count};
        return _texts->GetText(isDaily ? "UI_TEXT_BLN_DAY" : "UI_TEXT_BLN_LIMIT", left);
    }
    return way.use_type == ConstantList::OBJECT_PAID_ORB ? _texts->GetText("UI_TEXT_BLN_PAID") : "";
}

void ButtonGacha::ShowNote(const std::string& note) {
    _note->SetActive(!note.empty());
    _textNote->SetText(note);
}

}  // namespace game
