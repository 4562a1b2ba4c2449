#include "game/menu/profile/M15_02View.h"

namespace game {

void M15_02View::Wake() {
    _tabs->choice.SubscribeChanges(this, [this](const std::string&) { Refresh(true); });
    _toggleFilter->value.SubscribeChanges(this, [this](bool) { Refresh(true); });
}

Task<> M15_02View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) co_return;
    co_await _model->LoadAsync();
    _slotText->SetText(_model->GetSlotText());
    _titleIconCurrent->Show(_model->GetCurrent());
    _tabs->Choose("normal");
    Refresh(true);
}

void M15_02View::Refresh(bool fromStart) {
    const bool ofEvents = _tabs->choice.Get() == "event";
    _toggleFilter->GetObject().SetActive(!ofEvents);
    _titles.SetCellData(_model->BuildCells(ofEvents, _toggleFilter->IsOn()), fromStart);
    _titleIconNext->Show(_model->GetChosen());
}

void M15_02View::OnClickTitle(const TitleCellData& title) {
    if (title.isLocked) return OnHoldTitle(title);
    _model->Choose(title.titleId);
    Refresh(false);
}

void M15_02View::OnHoldTitle(const TitleCellData& title) {
    if (!title.titleId.empty()) _details->Open("title", title.titleId);
}

Task<> M15_02View::OnClickOK() {
    if (co_await _model->SaveAsync()) co_await _model->CloseLayerAsync();
}

}  // namespace game
