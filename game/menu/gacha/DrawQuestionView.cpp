#include "game/menu/gacha/DrawQuestionView.h"

namespace game {

Task<> DrawQuestionView::PlatformOnFocus(bool) {
    ShowQuestion();
    return {};
}

void DrawQuestionView::ShowQuestion() {
    _model->Load();
    _banner->SetAddress(_model->Banner());
    _textTop->SetText(_model->Question());
    _textNote->SetText(_model->Note());
    const std::string until = _model->Until();
    _textPeriod->SetText(until);
    _period->SetActive(!until.empty());
    _costs.SetCellData(_model->Costs());
    _buttonOK->SetInteractable(_model->CanDraw());
}

// A refused draw may be over by now.
Task<> DrawQuestionView::OnClickOK() {
    if (!co_await _model->DrawAsync()) ShowQuestion();
}

}  // namespace game
