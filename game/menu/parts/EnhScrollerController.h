// Lists of the menus. One takes what a row holds, the cell that shows it, and a field in the screen's view:
//
//   class VoiceCell : public EnhCellView<VoiceCellData> {
//       Ref<Text> _title;
//       void UpdateCellView() override;                 // _title->SetText(Data().title);
//   };
//
//   EnhScrollerController<VoiceCell> _voices;           // <List field="_voices" cell="VoiceCell"/>
//   _voices.SetCellData(_model->BuildRows(), false);
//   void OnClickVoice(const VoiceCellData& voice);      // <Button click="OnClickVoice"/> within the cell
//
// A HoldButton there tells a long press as well, by hold="OnHoldVoice".
// Cells whose template has a width of its own stand beside each other. A row may have `int templateIndex`, which
// chooses between the templates that lie in the list, and `float cellSize`, its own height, where it isn't 0.
#pragma once

#include <span>

#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "game/app/ScreenPresenter.h"

namespace game {

template <class TCellData, class TModel = ScreenPresenter>
class EnhCellView : public ListCell, public ButtonSubject {
  public:
    using CellData = TCellData;

    void SetData(const TCellData& data) {
        _data = &data;
        UpdateCellView();
    }

  protected:
    // Shows the row that it holds.
    virtual void UpdateCellView() = 0;
    const TCellData& Data() const { return *_data; }
    Inject<TModel> _model;

  private:
    std::any Subject() const override { return *_data; }
    const TCellData* _data = nullptr;
};

template <class TCellView>
class EnhScrollerController : private ListSource {
  public:
    using TCellData = typename TCellView::CellData;

    EnhScrollerController() = default;
    EnhScrollerController(const EnhScrollerController&) = delete;
    ~EnhScrollerController() override {
        if (_scroller) _scroller->SetSource(nullptr);
    }

    // Other rows. Without a reset the list stays where it is, as a share of its length.
    void SetCellData(std::vector<TCellData> data, bool resetPosition = true) {
        const float position = resetPosition ? 0 : _scroller->NormalizedScrollPosition();
        _cellData = std::move(data);
        _scroller->SetSource(this);
        _scroller->Reload(position);
    }

    // To change rows in place. Then tell the cells in view.
    std::span<TCellData> GetData() { return _cellData; }
    void UpdateCellView() {
        for (TCellView* cell : GetCurrentCellViews()) cell->SetData(_cellData[size_t(cell->DataIndex())]);
    }
    // From the first to the last.
    std::vector<TCellView*> GetCurrentCellViews() const {
        std::vector<TCellView*> cells;
        for (ListCell* cell : _scroller->Cells()) cells.push_back(static_cast<TCellView*>(cell));
        return cells;
    }

    // Brings the first row that is wanted into view, at its start unless the jump says otherwise.
    template <class Wanted>
    void JumpTo(Wanted isWanted, const ListJump& jump = {}) {
        const auto found = std::ranges::find_if(_cellData, isWanted);
        if (found != _cellData.end()) _scroller->JumpToDataIndex(int(found - _cellData.begin()), jump);
    }

    // Brings the first row that isn't done yet to the start, or the last one into view.
    void JumpToNext(bool TCellData::*isDone) {
        _scroller->JumpToDataIndex(int(std::ranges::find(_cellData, false, isDone) - _cellData.begin()));
    }

    // Positions, jumps and events.
    ListView* operator->() const { return _scroller.Get(); }

  protected:
    Ref<ListView> _scroller;

  private:
    friend bool Refer(EnhScrollerController& field, Object& list) {
        field._scroller = list.Get<ListView>();
        return bool(field._scroller);
    }

    ListCell& TemplateOf(int row) const {
        int index = 0;
        if constexpr (requires(TCellData data) { data.templateIndex; }) index = _cellData[size_t(row)].templateIndex;
        return _scroller->Template(index);
    }
    Vec2 SizeOf(int row) const { return TemplateOf(row).GetObject().transform.SizeDelta(); }

    int GetNumberOfCells(ListView&) override { return int(_cellData.size()); }
    float GetCellViewSize(ListView& list, int row) override {
        if constexpr (requires(TCellData data) { data.cellSize; })
            if (const float size = _cellData[size_t(row)].cellSize; size > 0) return size;
        return SizeOf(row)[list.IsHorizontal() ? 0 : 1];
    }
    float GetCellViewWidth(ListView& list) override {
        if (_cellData.empty()) return 0;
        const int across = list.IsHorizontal() ? 1 : 0;
        const Transform& cell = TemplateOf(0).GetObject().transform;
        return cell.AnchorMin()[across] == cell.AnchorMax()[across] ? cell.SizeDelta()[across] : 0;
    }
    ListCell* GetCellView(ListView& list, int row, int) override {
        auto& cell = dynamic_cast<TCellView&>(list.TakeCell(TemplateOf(row)));
        cell.SetData(_cellData[size_t(row)]);
        return &cell;
    }

    std::vector<TCellData> _cellData;
    FIELDS(EnhScrollerController, (), _scroller)
};

}  // namespace game
