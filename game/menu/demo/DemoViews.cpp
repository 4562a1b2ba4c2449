#include "game/menu/demo/DemoViews.h"

#include "engine/core/Log.h"

namespace game {

// The second one waits for the answer to the first.
void DemoLeftView::OnClickQuestions() {
    _model->ShowCommonDialogAsync("D01_04_01");
    _model->ShowCommonDialogAsync("D01_01_14");
}

// Reaches the player though input is blocked.
Task<> DemoLeftView::OnClickUrgent() {
    ScopeGuard block = _model->BlockInput(InputBlockMode::OS);
    co_await _model->ShowCommonDialogUnqueuedAsync("D01_01_01");
    co_await Delay(1000);
}

Task<> DemoLeftView::OnClickWebPage() {
    // The server says where its pages are.
    if (!co_await _session->CheckServerAsync()) co_return;
    co_await _links->OpenLinkInWebViewAsync("URL_M23_02_001");
}

Task<> DemoRightView::PlatformOnFocus(bool isLoad) {
    if (isLoad)
        _news->SetText(
            "Tonight on the small stage: Prism Parade with an encore that nobody has heard yet. Doors open at seven.");
    return {};
}

void DemoRightView::PlatformOnAnimInCompleted() { _news->StartScroll(); }

Task<> DemoCardsView::Start() {
    _order.Subscribe(this, [this](CardSortKey) { ShowCards(); });
    _rarities->Changed.Subscribe(this, [this] { ShowCards(); });
    return SceneView::Start();
}

void DemoCardsView::ShowCards() {
    CardSortState& state = _lists->GetSortState(SceneId("DemoCards"), CardSortKey::Level);
    state.sortKey = _order.Get();
    state.GetFilterValues(CardFilterKind::Rarity) = _rarities->Off();
    Records<Card> cards = _player->PlayerState.Get()->cards;
    _lists->ApplyFilter(state, cards);
    const std::vector<std::string> labels = _sorter->SortCards(state.sortKey, cards, !state.isAscending);
    _cards.SetCellData(CardIconCellData::Build(cards, labels));
}

void DemoCardsView::OnClickCard(const CardIconCellData& clicked) {
    for (CardIconCellData& card : _cards.GetData()) card.isInDeck = card.cardId == clicked.cardId;
    _cards.UpdateCellView();
}

void DemoCardsView::OnHoldCard(const CardIconCellData&) { _model->NavigateAsync(SceneId("DemoPopup")); }

void DemoPageCell::UpdateCellView() {
    _picture->SetAddress(Data().picture);
    _text->SetText(Data().text);
}

void DemoPages::Wake() {
    _pages.SetCellData({{"pictures/card/card_012_cutin", "Kaleidoscope Jump"},
                        {"pictures/card/card_003_cutin", "One more song"},
                        {"pictures/banner/event", "The festival"}});
}

}  // namespace game
