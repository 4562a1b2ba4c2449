#include "game/menu/profile/M15_02View.h"

namespace game {

void M15_02View::Wake() {
    _tabs->choice.Subscribe(this, [this](const std::string& tab) {
        _titles->GetObject().SetActive(tab != "event");
        _toggleFilter->GetObject().SetActive(tab != "event");
        _eventTitles->GetObject().SetActive(tab == "event");
    });
    _toggleFilter->value.SubscribeChanges(this, [this](bool) { Refresh(); });
}

Task<> M15_02View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) co_return;
    co_await _model->LoadAsync();
    _slotText->SetText(_model->GetSlotText());
    _titleIconCurrent->Show(_model->GetCurrent());
    _tabs->Choose("normal");
    Refresh();
}

void M15_02View::Refresh() {
    _titles.SetCellData(_model->BuildCells(false, _toggleFilter->IsOn()), false);
    _eventTitles.SetCellData(_model->BuildCells(true, true), false);
    _titleIconNext->Show(_model->GetChosen());
}

void M15_02View::OnClickTitle(const TitleCellData& title) {
    if (title.isLocked) return;
    _model->PlayTap();
    _model->Choose(title.titleId);
    Refresh();
}

void M15_02View::OnHoldTitle(const TitleCellData& title) { _details->Open("title", title.titleId); }

Task<> M15_02View::OnClickOK() {
    if (co_await _model->SaveAsync()) co_await _model->CloseLayerAsync();
}

}  // namespace game
