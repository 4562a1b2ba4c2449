#include "engine/ui/ListView.h"

namespace engine {

void ListView::Wake() {
    if (!_content) {
        _content = GetObject().AddChild("cells");
        _content->transform.Fill();
    }
    _store = GetObject().AddChild("unused cells");
    _store->SetActive(false);
}

// ---- Where rows are. In a list that loops cells are counted on past the last row.

int ListView::DataOf(int cell) const {
    const int count = int(_starts.size()) - 1;
    return _loops ? (cell % count + count) % count : cell;
}

double ListView::StartOf(int cell) const {
    const int count = int(_starts.size()) - 1, data = DataOf(cell);
    return _starts[size_t(data)] + (_loops ? double((cell - data) / count) * _length : 0);
}

float ListView::SizeOf(int cell) const {
    const size_t data = size_t(DataOf(cell));
    const bool last = !_loops && data + 2 == _starts.size();
    return float(_starts[data + 1] - _starts[data]) - (last ? _after : _spacing);
}

int ListView::CellAt(double position) const {
    const int count = int(_starts.size()) - 1;
    int round = 0;
    if (_loops) {
        round = int(std::floor(position / _length));
        position -= round * _length;
    }
    const auto next = std::upper_bound(_starts.begin(), _starts.end(), position);
    return std::clamp(int(next - _starts.begin()) - 1, 0, count - 1) + round * count;
}

Vec2 ListView::ContentSize() const {
    Vec2 size = GetObject().transform.Size();
    size[Axis()] = float(_length);
    return size;
}

// ---- Rows

void ListView::Reload(float normalizedPosition) {
    while (!_cells.empty()) Recycle(*_cells.back());
    const int count = _source ? _source->GetNumberOfCells(*this) : 0;
    _starts.resize(size_t(count) + 1);
    double at = _loops ? 0 : _before;
    for (int i = 0; i < count; ++i) {
        _starts[size_t(i)] = at;
        at += double(_source->GetCellViewSize(*this, i)) + (i + 1 < count || _loops ? _spacing : _after);
    }
    _starts[size_t(count)] = at;
    _length = count ? at : 0;
    Vec2 position(0);
    position[Axis()] = normalizedPosition * Range()[Axis()];
    SetPosition(position);
}

void ListView::RefreshCells() {
    const int first = _cells.empty() ? 0 : _cells.front()->_cellIndex;
    const int last = _cells.empty() ? -1 : _cells.back()->_cellIndex;
    while (!_cells.empty()) Recycle(*_cells.back());
    Show(first, last);
}

ListCell& ListView::TakeCell(ListCell& cellTemplate) {
    for (size_t i = _unused.size(); i-- > 0;) {
        ListCell* cell = _unused[i];
        const bool fits = cellTemplate._cellIdentifier.empty() ? cell->_template == &cellTemplate
                                                               : cell->_cellIdentifier == cellTemplate._cellIdentifier;
        if (!fits) continue;
        _unused.erase(_unused.begin() + long(i));
        return *cell;
    }
    Object& copy = cellTemplate.GetObject().Clone(_store.Get());
    copy.SetActive(false);
    ListCell& cell = *copy.Get<ListCell>();
    cell._template = &cellTemplate;
    return cell;
}

void ListView::Recycle(ListCell& cell) {
    std::erase(_cells, &cell);
    cell._isInUse = false;
    cell.GetObject().SetActive(false);
    cell.GetObject().SetParent(_store.Get(), false);
    _unused.push_back(&cell);
}

void ListView::ShowPosition() {
    if (_starts.size() < 2 || _showing) return;
    const double from = ScrollPosition(), to = from + ViewLength();
    if (to <= from) return;
    Show(CellAt(from), CellAt(to - 0.01));
    for (ListCell* cell : _cells) Place(*cell);
}

void ListView::Show(int first, int last) {
    _showing = true;  // filling a cell may ask for the list
    const ScopeGuard done([this] { _showing = false; });
    while (!_cells.empty() && _cells.front()->_cellIndex < first) Recycle(*_cells.front());
    while (!_cells.empty() && _cells.back()->_cellIndex > last) Recycle(*_cells.back());
    const auto add = [&](int index, bool atFront) {
        ListCell* cell = _source->GetCellView(*this, DataOf(index), index);
        if (!cell) throw std::runtime_error("the list's source has no cell for a row");
        cell->_cellIndex = index;
        cell->_dataIndex = DataOf(index);
        cell->_isInUse = true;
        cell->GetObject().SetParent(_content.Get(), false);
        if (atFront) cell->GetObject().SetSiblingIndex(0);
        _cells.insert(atFront ? _cells.begin() : _cells.end(), cell);
        Place(*cell);
        cell->GetObject().SetActive(true);
    };
    if (_cells.empty() && first <= last) add(first, false);
    while (!_cells.empty() && _cells.front()->_cellIndex > first) add(_cells.front()->_cellIndex - 1, true);
    while (!_cells.empty() && _cells.back()->_cellIndex < last) add(_cells.back()->_cellIndex + 1, false);
}

// From the view's own start, so that row 100,000 stands as exactly as row 1.
void ListView::Place(ListCell& cell) {
    Transform& transform = cell.GetObject().transform;
    const float at = float(StartOf(cell._cellIndex) - double(ScrollPosition())), size = SizeOf(cell._cellIndex);
    const Vec2 pivot = transform.Pivot();
    if (_horizontal) {
        if (transform.AnchorMin() != Vec2(0, 0) || transform.AnchorMax() != Vec2(0, 1)) transform.SetAnchors({0, 0}, {0, 1});
        transform.SetSizeDelta({size, -2 * _side});
        transform.SetAnchoredPosition({at + size * pivot.x, _side * (1 - 2 * pivot.y)});
    } else {
        if (transform.AnchorMin() != Vec2(0, 1) || transform.AnchorMax() != Vec2(1, 1)) transform.SetAnchors({0, 1}, {1, 1});
        transform.SetSizeDelta({-2 * _side, size});
        transform.SetAnchoredPosition({_side * (1 - 2 * pivot.x), -at - size * (1 - pivot.y)});
    }
}

std::vector<ListCell*> ListView::Cells() const { return _cells; }

// ---- Positions

void ListView::SetScrollPosition(float position) {
    Vec2 wanted(0);
    wanted[Axis()] = position;
    SetPosition(wanted);
}

float ListView::NormalizedScrollPosition() const { return NormalizedPosition()[Axis()]; }

void ListView::JumpToDataIndex(int dataIndex, const ListJump& jump) {
    const int count = int(_starts.size()) - 1;
    if (count < 1) return;
    const int data = std::clamp(dataIndex, 0, count - 1);
    const float extent = SizeOf(data) + (jump.withSpacing ? _spacing : 0);
    double wanted = StartOf(data) + double(extent * jump.cellOffset - ViewLength() * jump.viewOffset);
    if (_loops) {
        const double now = ScrollPosition();
        const double rounds = (now - wanted) / _length;
        const double round = jump.direction == JumpDirection::Up     ? std::floor(rounds)
                             : jump.direction == JumpDirection::Down ? std::ceil(rounds)
                                                                     : std::round(rounds);
        wanted += round * _length;
    }
    if (jump.seconds <= 0) {
        SetScrollPosition(float(wanted));
        if (jump.completed) jump.completed();
        return;
    }
    Vec2 position(0);
    position[Axis()] = float(wanted);
    ScrollTo(position, jump.seconds, jump.ease);
    if (jump.completed) _run.OnComplete([this, completed = jump.completed] {
        StopScrolling();
        completed();
    });
}

// A list that snaps runs to the row that the throw would reach.
void ListView::OnReleased() {
    if (!_snaps || _starts.size() < 2) return;
    const float throwTime = 0.25f;
    const double middle = double(ScrollPosition()) + double(_velocity[Axis()] * throwTime) + double(ViewLength() * _snapAt);
    SnapTo(CellAt(_loops ? middle : std::clamp(middle, 0.0, _length - 0.01)), 0.3f);
}

void ListView::SnapTo(int cell, float seconds) {
    Vec2 position(0);
    position[Axis()] = float(StartOf(cell) + double(SizeOf(cell) - ViewLength()) * double(_snapAt));
    const Vec2 velocity = _velocity;
    ScrollTo(position, seconds);
    _velocity = velocity;  // listeners read the throw's
    _run.OnComplete([this, cell] {
        StopScrolling();
        const auto shown = std::ranges::find(_cells, cell, &ListCell::_cellIndex);
        CellSnapped.Raise(*this, cell, DataOf(cell), shown == _cells.end() ? nullptr : *shown);
    });
}

}  // namespace engine
