#include "game/menu/live/M03_07View.h"

namespace game {

Task<> M03_07View::Start() {
    _head->Turned.Subscribe(this, [this] { Refresh(); });
    return SceneView::Start();
}

Task<> M03_07View::PlatformOnFocus(bool isLoad) {
    _music->PlayMusicPreview(_model->GetSongId());
    if (!isLoad || co_await _model->LoadAsync()) Refresh();
}

void M03_07View::PlatformOnEnable() { _supporters.JumpTo(&SupporterCellData::isSelected); }

void M03_07View::Refresh() {
    const CardSortState& state = _head->GetState();
    std::vector<SupporterCellData> rows = _model->BuildRows(state);
    _head->Show(_model->GetSortKeyLabel(state), rows.size(), _model->CountAll());
    _empty->SetActive(rows.empty());
    _supporters.SetCellData(std::move(rows), false);
    ShowSelected();
}

void M03_07View::ShowSelected() {
    const auto selected = _model->GetSelected();
    _picture->Show(selected ? selected->supportCardId : "");
    _name->SetText(selected ? selected->name : "");
    // Nobody takes a card that the filter hides.
    _buttonDecision->SetInteractable(std::ranges::any_of(_supporters.GetData(), &SupporterCellData::isSelected));
}

void M03_07View::OnClickSupporter(const SupporterCellData& supporter) {
    _model->Select(supporter.playerId);
    for (SupporterCellData& each : _supporters.GetData()) each.isSelected = each.playerId == supporter.playerId;
    _supporters.UpdateCellView();
    ShowSelected();
}

Task<> M03_07View::OnHoldSupporter(const SupporterCellData& supporter) {
    co_await _model->OpenSupporterAsync(supporter);
    Refresh();
}

void M03_07View::OnClickDecision() {
    _model->Confirm();
    _model->BackAsync();
}

}  // namespace game
