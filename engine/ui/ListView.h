// A list of any length: only the rows in view exist as objects, and they are used again.
#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

class ListView;

// Base of what shows a row.
class ListCell : public CanvasItem {
  public:
    int DataIndex() const { return _dataIndex; }
    bool IsInUse() const { return _isInUse; }  // shows a row now

  protected:
    std::string _cellIdentifier;  // cells of equal identifiers replace each other; empty: those of one template
    FIELDS(ListCell, (), _cellIdentifier)

  private:
    friend class ListView;
    const void* _template = nullptr;
    int _dataIndex = -1, _cellIndex = -1;  // the second goes on in a list that loops
    bool _isInUse = false;
};

// Knows the rows. GetCellView takes a cell by ListView::TakeCell, fills it and returns it.
class ListSource {
  public:
    virtual ~ListSource() = default;
    virtual int GetNumberOfCells(ListView& list) = 0;
    virtual float GetCellViewSize(ListView& list, int dataIndex) = 0;
    virtual ListCell* GetCellView(ListView& list, int dataIndex, int cellIndex) = 0;
    // Across the list. With a width of their own as many cells stand beside each other as there is room for.
    virtual float GetCellViewWidth(ListView&) { return 0; }
};

// Which way round a list that loops takes to a row.
enum class JumpDirection { Closest, Up, Down };

struct ListJump {
    float viewOffset = 0;     // the place in the view to bring the row to: 0 its start, 1 its end
    float cellOffset = 0;     // the place in the row that comes there
    bool withSpacing = true;  // the gap around the row belongs to it
    float seconds = 0;
    Ease ease = Ease::OutQuint;
    JumpDirection direction = JumpDirection::Closest;
    std::function<void()> completed;
};

class ListView : public ScrollView {
  public:
    // Nothing is shown before the next Reload.
    void SetSource(ListSource* source) { _source = source; }

    // Asks for the number of rows, their sizes and the cells in view. 0 shows the start, 1 the end.
    void Reload(float normalizedPosition = 0);
    // Shows the same rows again from their data.
    void RefreshCells();
    // Asks for the sizes again, while rows open or close. The list stays where it is.
    void RefreshSizes();
    // The cells in view come in from the side, one after the other. Until the last one is there the list takes no touches.
    void SlideIn();

    // An unused cell of this template, or a new copy of it.
    ListCell& TakeCell(ListCell& cellTemplate);
    // Of the cells that lie in the list as templates.
    ListCell& Template(int index) const;

    bool IsHorizontal() const { return _horizontal; }
    bool Loops() const { return _loops; }  // after the last row comes the first again
    // Distance along the list; kept within it unless it loops. The cells in view are right at once.
    float ScrollPosition() const { return Position()[Axis()]; }
    void SetScrollPosition(float position);
    float NormalizedScrollPosition() const;

    void JumpToDataIndex(int dataIndex, const ListJump& jump = {});  // the last row when there are fewer

    // The cells in view, from the first to the last.
    std::vector<ListCell*> Cells() const;
    // The direct children are the cells in view, in order.
    Object& Container() const { return *_content; }

    // The list has come to rest at a row (with `snaps`).
    Event<ListView&, int /*cell*/, int /*data*/, ListCell*> CellSnapped;

  protected:
    Vec2 ContentSize() const override;
    void ShowPosition() override;
    void OnReleased() override;
    void OnWheel(Vec2 notches) override;
    void OnDisable() override;
    bool IsEndless() const override { return _loops && _length > 0; }
    void Author() override;
    void Wake() override;
    void LateUpdate() override;

    float _spacing = 0;
    float _before = 0, _after = 0;  // room around all rows along the list
    float _side = 0;                // room beside the rows
    bool _loops = false;
    bool _snaps = false;
    float _snapAt = 0.5f;  // the place in the view and in the row that meet
    std::vector<Ref<ListCell>> _templates;
    Ref<Object>
        _window;  // around the list: grows with the rows from its own size to `longest`, as far as there is room
    float _longest = 0;
    FIELDS(ListView, (ScrollView), _spacing, _before, _after, _side, _loops, _snaps, _snapAt, _templates, _window,
           _longest)

  private:
    int Axis() const { return _horizontal ? 0 : 1; }
    float ViewLength() const { return GetObject().transform.Size()[Axis()]; }
    int CountColumns(float cellWidth) const;
    double StartOf(int cell) const;
    float SizeOf(int cell) const;
    int CellAt(double position) const;
    int DataOf(int cell) const;
    void Measure();
    void MeasurePages();
    void FitWindow();
    void Place(ListCell& cell);
    Vec2 SlideOffset(const ListCell& cell) const;
    void Recycle(ListCell& cell);
    void Show(int first, int last);
    void SnapTo(int cell, float seconds);

    ListSource* _source = nullptr;
    int _count = 0;               // of rows
    int _columns = 1;             // cells beside each other
    float _cellWidth = 0;         // across the list; 0: all of it
    std::vector<double> _starts;  // of each line of cells, and the end of the last one
    double _length = 0;
    float _shownShare = 0;          // the position that was shown last: 0 the start, 1 the end
    float _measuredView = 0;        // how long the list was when the rows were measured
    float _shortest = 0;            // of the window
    std::vector<ListCell*> _cells;  // in view, in order
    std::vector<ListCell*> _unused;
    Ref<Object> _store;  // holds unused cells
    bool _showing = false;
    Tween _slide;
    float _slideTime = 0;  // since it began
};

}  // namespace engine
