#include "engine/ui/GridLayoutGroupEx.h"

namespace engine {

namespace {
int DivideUp(int number, int by) { return (number + by - 1) / by; }
}  // namespace

int GridLayoutGroupEx::CountAlong(int axis, int cells, float room) const {
    const int fixed = std::max(1, _constraintCount);
    if (_constraint != Constraint::Flexible)
        return (_constraint == Constraint::FixedColumnCount) == (axis == 0) ? fixed : DivideUp(cells, fixed);
    const float step = _cellSize[axis] + _spacing[axis];
    const float padding = axis == 0 ? _padding.Width() : _padding.Height();
    return step > 0 ? std::max(1, int((room - padding + _spacing[axis] + 0.001f) / step)) : cells;
}

int GridLayoutGroupEx::Capacity() const {
    const Vec2 size = GetObject().transform.Size();
    const auto along = [&](int axis, Constraint limit) {
        const int room = int((size[axis] + _spacing[axis] + 0.001f) / (_cellSize[axis] + _spacing[axis]));
        return std::max(1, _constraint == limit ? std::min(room, _constraintCount) : room);
    };
    return along(0, Constraint::FixedColumnCount) * along(1, Constraint::FixedRowCount);
}

float GridLayoutGroupEx::PreferredWidth() const {
    const int cells = int(TakeChildren().size());
    const int columns =
        _constraint == Constraint::Flexible ? int(std::ceil(std::sqrt(float(cells)))) : CountAlong(0, cells, 0);
    return _padding.Width() + (_cellSize.x + _spacing.x) * float(columns) - _spacing.x;
}

float GridLayoutGroupEx::PreferredHeight(float width) const {
    const int cells = int(TakeChildren().size());
    const int rows = _constraint == Constraint::Flexible ? DivideUp(cells, std::max(1, CountAlong(0, cells, width)))
                                                         : CountAlong(1, cells, 0);
    return _padding.Height() + (_cellSize.y + _spacing.y) * float(rows) - _spacing.y;
}

void GridLayoutGroupEx::Arrange(const std::vector<Child>& children) {
    if (children.empty()) return;
    const int count = int(children.size());
    const Vec2 size = GetObject().transform.Size();
    const int along = int(_startAxis), across = 1 - along;
    const int line = CountAlong(along, count, size[along]);
    glm::ivec2 cells;
    cells[along] = _lastLineCenter ? line : std::min(line, count);
    cells[across] = std::min(CountAlong(across, count, size[across]), DivideUp(count, line));
    const int last = _lastLineCenter ? count % line : 0;

    const Vec2 step = _cellSize + _spacing;
    const Vec2 block = Vec2(cells) * step - _spacing;
    const Vec2 corner = BlockCorner(block);
    const bool fromRight = _startCorner == Corner::UpperRight || _startCorner == Corner::LowerRight;
    const bool fromBottom = _startCorner == Corner::LowerLeft || _startCorner == Corner::LowerRight;
    for (int i = 0; i < count; ++i) {
        Vec2 place;  // from the start corner
        place[along] = float(i % line) * step[along];
        place[across] = float(i / line) * step[across];
        if (i >= count - last) place[along] += float(line - last) * step[along] / 2;
        if (fromRight) place.x = block.x - _cellSize.x - place.x;
        if (!fromBottom) place.y = block.y - _cellSize.y - place.y;
        Put(children[size_t(i)], corner + place, _cellSize);
    }
}

}  // namespace engine
