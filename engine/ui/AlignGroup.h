// Rows and columns from one end: always edge to edge, whatever room is left. They may begin at the other end, and what
// stands outside of a focus may be smaller, as in a carousel.
//
//   <AlignRow reversed="true" spacing="gap">                  the first child at the right
//   <AlignRow at="center" focus="-300 300" scales="0.4 1">    largest around the pivot of the object around the row
//   <AlignRow focus="0 300" scales="0.4 1" ownFocus="true">   around its own pivot, wherever the row is scrolled to
#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

class AlignGroup : public LineGroup {
  protected:
    using LineGroup::LineGroup;
    void Arrange(const std::vector<Child>& children) override;
    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

  private:
    void LateUpdate() override;
    bool IsFromRightOrTop() const { return (_axis == 0) == _reversed; }
    float StartPadding() const;
    float StartEdge() const;  // as the focus is counted
    float ScaleOf(const Child& child, float distance, float extent) const;
    float ShrunkBy() const;
    float Condition() const;

    bool _reversed = false;
    Vec2 _focus{-100, 100};  // along the line, from the pivot of the parent
    bool _ownFocus = false;  // or from this pivot
    Vec2 _scales{1};         // outside of it, and in its middle
    FIELDS(AlignGroup, (LineGroup), _reversed, _focus, _ownFocus, _scales)

    float _arrangedFor = 0;
};

class AlignRow : public AlignGroup {
  public:
    AlignRow() : AlignGroup(0) { _align.share.y = 0.5f; }
    FIELDS(AlignRow, (AlignGroup))
};
class AlignColumn : public AlignGroup {
  public:
    AlignColumn() : AlignGroup(1) {}
    FIELDS(AlignColumn, (AlignGroup))
};

}  // namespace engine
