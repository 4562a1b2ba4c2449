#include "engine/ui/ListView.h"

#include "engine/core/Log.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {
constexpr float slideSeconds = 0.2f;
constexpr float slideInterval = 0.06f;  // from one cell to the next
}  // namespace

void ListView::Author() {
    for (auto& child : GetObject().Children())
        if (ListCell* cell = child->IsTemplateSelf() ? child->Get<ListCell>() : nullptr) _templates.push_back(cell);
}

ListCell& ListView::Template(int index) const {
    if (index < 0 || size_t(index) >= _templates.size())
        throw std::runtime_error(Join("the list '", GetObject().name, "' has no cell template ", index,
                                      ": write a cell with template=\"true\" into it"));
    return *_templates[size_t(index)];
}

void ListView::Wake() {
    if (!_content) {
        _content = GetObject().AddChild("cells");
        _content->transform.Fill();
    }
    _store = GetObject().AddChild("unused cells");
    _store->SetActive(false);
    if (!_window) return;
    _shortest = _window->transform.Size()[Axis()];
    Ui::Current().Resized.Subscribe(this, [this] { FitWindow(); });
}

// ---- Where rows are. In a list that loops cells are counted on past the last row.

int ListView::DataOf(int cell) const { return _loops ? (cell % _count + _count) % _count : cell; }

double ListView::StartOf(int cell) const {
    const int data = DataOf(cell);
    return _starts[size_t(data / _columns)] + (_loops ? double((cell - data) / _count) * _length : 0);
}

float ListView::SizeOf(int cell) const {
    const size_t line = size_t(DataOf(cell) / _columns);
    const bool last = !_loops && line + 2 == _starts.size();
    return float(_starts[line + 1] - _starts[line]) - (last ? _after : _spacing);
}

// The first one of its line.
int ListView::CellAt(double position) const {
    int round = 0;
    if (_loops) {
        round = int(std::floor(position / _length));
        position -= round * _length;
    }
    const auto next = std::upper_bound(_starts.begin(), _starts.end(), position);
    const int lines = int(_starts.size()) - 1;
    return std::clamp(int(next - _starts.begin()) - 1, 0, lines - 1) * _columns + round * _count;
}

Vec2 ListView::ContentSize() const {
    Vec2 size = GetObject().transform.Size();
    size[Axis()] = float(_length);
    return size;
}

int ListView::CountColumns(float cellWidth) const {
    if (cellWidth <= 0 || _loops) return 1;
    const float room = GetObject().transform.Size()[1 - Axis()] - 2 * _side;
    return std::max(int((room + _spacing) / (cellWidth + _spacing)), 1);
}

// ---- Rows

void ListView::Reload(float normalizedPosition) {
    while (!_cells.empty()) Recycle(*_cells.back());
    _count = _source ? _source->GetNumberOfCells(*this) : 0;
    _cellWidth = _source ? _source->GetCellViewWidth(*this) : 0;
    _columns = CountColumns(_cellWidth);
    Measure();
    Vec2 position(0);
    position[Axis()] = normalizedPosition * Range()[Axis()];
    SetPosition(position);
}

void ListView::RefreshSizes() {
    Measure();
    SetPosition(Position());
}

void ListView::Measure() {
    _measuredView = ViewLength();
    _starts.clear();
    double at = _loops ? 0 : _before;
    for (int i = 0; i < _count; i += _columns) {
        _starts.push_back(at);
        at += double(_source->GetCellViewSize(*this, i)) + (i + _columns < _count || _loops ? _spacing : _after);
    }
    _starts.push_back(at);
    _length = _count ? at : 0;
    FitWindow();
}

// Pages are as long as the list: it stays at the same one when it becomes another size.
void ListView::MeasurePages() {
    const int cell = _length > 0 ? CellAt(double(ScrollPosition()) + double(_measuredView * _snapAt)) : 0;
    Measure();
    SetScrollPosition(float(StartOf(cell) + double(SizeOf(cell) - ViewLength()) * double(_snapAt)));
}

void ListView::FitWindow() {
    if (!_window) return;
    constexpr float margin = 48;
    Transform& window = _window->transform;
    const float room = std::min(_longest, _window->Parent()->transform.Size()[Axis()] - 2 * margin);
    const float wanted = std::min(window.Size()[Axis()] - ViewLength() + float(_length), room);
    window.SetSize(Axis(), std::max(wanted, _shortest));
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
    if (_snaps && _measuredView != ViewLength()) return MeasurePages();
    _shownShare = NormalizedScrollPosition();
    const double from = ScrollPosition(), to = from + ViewLength();
    if (to <= from) return;
    const int last = CellAt(to - 0.01) + _columns - 1;
    Show(CellAt(from), _loops ? last : std::min(last, _count - 1));
    for (ListCell* cell : _cells) Place(*cell);
}

// In a list of another width other cells stand beside each other, and the same part of them stays in view. They are counted
// before ScrollView keeps the position within the lines.
void ListView::LateUpdate() {
    if (_columns != CountColumns(_cellWidth)) Reload(_shownShare);
    ScrollView::LateUpdate();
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
    if (_cellWidth > 0) {
        const float step = _cellWidth + _spacing, block = float(_columns) * step - _spacing;
        const float across =
            (GetObject().transform.Size()[1 - Axis()] - block) / 2 + float(cell._cellIndex % _columns) * step;
        const Vec2 extent = _horizontal ? Vec2(size, _cellWidth) : Vec2(_cellWidth, size);
        const Vec2 corner = _horizontal ? Vec2(at, across) : Vec2(across, at);
        if (transform.AnchorMin() != Vec2(0, 1) || transform.AnchorMax() != Vec2(0, 1))
            transform.SetAnchors({0, 1}, {0, 1});
        transform.SetSizeDelta(extent);
        transform.SetAnchoredPosition({corner.x + extent.x * pivot.x, -corner.y - extent.y * (1 - pivot.y)});
    } else if (_horizontal) {
        if (transform.AnchorMin() != Vec2(0, 0) || transform.AnchorMax() != Vec2(0, 1))
            transform.SetAnchors({0, 0}, {0, 1});
        transform.SetSizeDelta({size, -2 * _side});
        transform.SetAnchoredPosition({at + size * pivot.x, _side * (1 - 2 * pivot.y)});
    } else {
        if (transform.AnchorMin() != Vec2(0, 1) || transform.AnchorMax() != Vec2(1, 1))
            transform.SetAnchors({0, 1}, {1, 1});
        transform.SetSizeDelta({-2 * _side, size});
        transform.SetAnchoredPosition({_side * (1 - 2 * pivot.x), -at - size * (1 - pivot.y)});
    }
    if (_slide.IsActive()) transform.SetAnchoredPosition(transform.AnchoredPosition() + SlideOffset(cell));
}

void ListView::SlideIn() {
    _slide.Complete();
    if (_cells.empty()) return;
    const float seconds = slideSeconds + slideInterval * float(_cells.size() - 1);
    CanvasGroup& touches = GetObject().GetOrAdd<CanvasGroup>();
    touches.SetBlocks(false);
    _slideTime = 0;
    _slide = TweenTo<float>(this, 0, seconds, seconds, [this](float now) {
        _slideTime = now;
        for (ListCell* cell : _cells) Place(*cell);
    });
    _slide.SetEase(Ease::Linear).OnComplete([this, &touches] {
        touches.SetBlocks(true);
        for (ListCell* cell : _cells) Place(*cell);
    });
    for (ListCell* cell : _cells) Place(*cell);
}

// Who opens the list again may want to tap at once. The cells find their places then; with the screen they are gone
// before the list.
void ListView::OnDisable() {
    if (_slide.IsActive()) {
        _slide.Kill();
        if (auto* touches = Get<CanvasGroup>()) touches->SetBlocks(true);
    }
    ScrollView::OnDisable();
}

Vec2 ListView::SlideOffset(const ListCell& cell) const {
    const float since = _slideTime - slideInterval * float(cell._cellIndex - _cells.front()->_cellIndex);
    Vec2 offset(0);
    offset[1 - Axis()] = GetObject().transform.Size()[1 - Axis()] *
                         (1 - Eased(Ease::OutCubic, std::clamp(since / slideSeconds, 0.f, 1.f)));
    return offset;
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
    if (_count < 1) return;
    const int data = std::clamp(dataIndex, 0, _count - 1);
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
    if (jump.completed)
        _run.OnComplete([this, completed = jump.completed] {
            StopScrolling();
            completed();
        });
}

// A list that snaps runs to the row that the throw would reach. Pages, which fill the view, turn one at a time.
void ListView::OnReleased() {
    if (!_snaps || _starts.size() < 2) return;
    const float throwTime = 0.25f, half = ViewLength() / 2;
    const double now = double(ScrollPosition()) + double(ViewLength() * _snapAt);
    float way = _velocity[Axis()] * throwTime;
    if (SizeOf(CellAt(now)) > half) way = std::clamp(way, -half, half);
    const double reached = now + double(way);
    SnapTo(CellAt(_loops ? reached : std::clamp(reached, 0.0, _length - 0.01)), 0.3f);
}

// Where it snaps, to the next row. A touchpad tells of many small notches.
void ListView::OnWheel(Vec2 notches) {
    if (!_snaps || _starts.size() < 2) return ScrollView::OnWheel(notches);
    if (IsScrolling() || !IsInteractable()) return;
    const double rounding = 1;  // a row's edge isn't met exactly
    const int now = CellAt(double(ScrollPosition()) + double(ViewLength() * _snapAt) + rounding);
    const int next = notches.x + notches.y < 0 ? now + 1 : now - 1;
    SnapTo(_loops ? next : std::clamp(next, 0, _count - 1), 0.3f);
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
