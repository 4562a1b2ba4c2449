#include "game/menu/growth/TrainingView.h"

namespace game {

Task<> TrainingView::PlatformOnFocus(bool isLoad) {
    Model().Load(isLoad);
    ShowCard(Model().CardId(), Model().Rank());
    Refresh();
    return {};
}

void TrainingView::Refresh() {
    const GrowthCalculator& plan = Model().Plan();
    _level->Show(plan.level, plan.LevelAfter(), plan.MaxLevel());
    _atCap->SetActive(plan.IsAtCap());
    _expToNextLevel->SetText(
        plan.IsAtCap()
            ? ""
            : _texts->GetText("UI_TEXT_EXP_UNTIL_LEVELUP", TextArguments{*Format("{0:#,0}", plan.ExpToNextLevel())}));
    GrowthCalculator now = plan;
    now.ChooseNone();
    constexpr float seconds = 0.15f;
    _gauge->SetValue(plan.LevelAfter() == now.LevelAfter() ? now.ShareOfLevel() : 0);
    _gaugeAfter->SetValue(plan.ShareOfLevel(), seconds);

    for (size_t i = 0; i < std::min(_items.size(), plan.items.size()); ++i)
        _items[i]->Show(plan.items[i], plan.IsAtCap());
    _price->Show(plan.Price(), plan.gold);
    _buttonReset->SetInteractable(plan.Price() > 0);
    _buttonAuto->SetInteractable(plan.CanChoose());
    _buttonDecide->SetInteractable(plan.CanTrain());
    ShowOutcome();
}

void TrainingView::StopRepeating() {
    for (const auto& item : _items) item->StopRepeating();
}

void TrainingView::SetCount(int place, uint32_t count) {
    Item(place).chosen = count;
    Refresh();
}

void TrainingView::OnClickReset() {
    Model().Plan().ChooseNone();
    Refresh();
}

void TrainingView::OnClickAuto() {
    Model().Plan().ChooseBest();
    Refresh();
}

// What the question shows is what is sent: another finger may still hold a button.
void TrainingView::OnClickDecide() {
    StopRepeating();
    Model().NavigateAsync(Confirmation());
}

}  // namespace game
