#include "game/menu/gacha/DrawQuestionView.h"

namespace game {

Task<> DrawQuestionView::PlatformOnFocus(bool) {
    _model->Load();
    _banner->SetAddress(_model->Banner());
    _textTop->SetText(_model->Question());
    _textNote->SetText(_model->Note());
    _textNote->SetColor(Theme::Get().FindColor(_model->CanDraw() ? "ink-soft" : "coral-pale"));
    const std::string until = _model->Until();
    _textPeriod->SetText(until);
    _period->SetActive(!until.empty());
    _costs.SetCellData(_model->Costs());
    _buttonOK->GetObject().SetActive(_model->CanDraw() || _model->IsPaidWithItem());
    _buttonOK->SetInteractable(_model->CanDraw());
    return {};
}

}  // namespace game
