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

void DemoCardCell::UpdateCellView() {
    _card->Show(Data().id, Data().rank, Join("Lv. ", Data().level));
    _chosen->SetActive(Data().isChosen);
}

Task<> DemoCardsView::Start() {
    _order.Subscribe(this, [this](DemoOrder) { ShowCards(); });
    _rarities->Changed.Subscribe(this, [this] { ShowCards(); });
    return SceneView::Start();
}

void DemoCardsView::ShowCards() {
    const std::vector<std::string> hidden = _rarities->Off();
    std::vector<DemoCard> cards;
    for (int number = 0; const auto& card : _model->GetMasterSubSystem().cards.GetAll()) {
        ++number;
        if (std::ranges::find(hidden, std::to_string(card->rarity)) == hidden.end())
            cards.push_back({card->id, number * 37 % 70 + 1, number % 5});
    }
    if (_order.Get() == DemoOrder::Level) std::ranges::sort(cards, std::greater(), &DemoCard::level);
    _cards.SetCellData(std::move(cards));
}

void DemoCardsView::OnClickCard(const DemoCard& clicked) {
    for (DemoCard& card : _cards.GetData()) card.isChosen = card.id == clicked.id;
    _cards.UpdateCellView();
}

void DemoCardsView::OnHoldCard(const DemoCard&) { _model->NavigateAsync(SceneId("DemoPopup")); }

}  // namespace game
