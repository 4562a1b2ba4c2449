// Children in lines of cells that are all of one size. A last line that isn't full stands in the middle.
//
//   <GridLayoutGroupEx constraint="FixedColumnCount" constraintCount="4" cellSize="200 240" fits="true">
#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

enum class GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight };
enum class GridAxis { Horizontal, Vertical };
enum class GridConstraint { Flexible /* as many as fit */, FixedColumnCount, FixedRowCount };
ENUM_NAMES(GridCorner, UpperLeft, UpperRight, LowerLeft, LowerRight)
ENUM_NAMES(GridAxis, Horizontal, Vertical)
ENUM_NAMES(GridConstraint, Flexible, FixedColumnCount, FixedRowCount)

class GridLayoutGroupEx : public LayoutGroup {
  public:
    using Corner = GridCorner;
    using Axis = GridAxis;
    using Constraint = GridConstraint;

    void SetStartCorner(Corner corner) { Change(_startCorner, corner); }
    void SetStartAxis(Axis axis) { Change(_startAxis, axis); }
    void SetCellSize(Vec2 size) { Change(_cellSize, size); }
    void SetSpacing(Vec2 spacing) { Change(_spacing, spacing); }
    void SetConstraint(Constraint constraint) { Change(_constraint, constraint); }
    void SetConstraintCount(int count) { Change(_constraintCount, count); }
    void SetLastLineCenter(bool center) { Change(_lastLineCenter, center); }

    // How many cells fit into its present size, at least one.
    int Capacity() const;

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

  private:
    void Arrange(const std::vector<Child>& children) override;
    bool FitsAlong(int axis) const override { return axis == 1 || _constraint != Constraint::Flexible; }
    // How many cells stand side by side along an axis, of so many in all and in this much room.
    int CountAlong(int axis, int cells, float room) const;

    template <class T>
    void Change(T& field, T value) {
        if (field == value) return;
        field = value;
        MarkDirty();
    }

    Corner _startCorner = Corner::UpperLeft;  // where the first cell stands
    Axis _startAxis = Axis::Horizontal;       // along which a line runs
    Vec2 _cellSize{100};
    Vec2 _spacing{0};
    Constraint _constraint = Constraint::Flexible;
    int _constraintCount = 2;
    bool _lastLineCenter = true;
    FIELDS(GridLayoutGroupEx, (LayoutGroup), _startCorner, _startAxis, _cellSize, _spacing, _constraint,
           _constraintCount, _lastLineCenter)
};

}  // namespace engine
