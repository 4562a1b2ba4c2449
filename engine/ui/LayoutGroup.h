// Places the children of an object in order, and again whenever something about them changes.
//
//   <Column spacing="gap" padding="32" fits="true">
//     <Text text="Name" style="label"/>          as high as its text
//     <Row height="96" spacing="gap">
//       <Button/> <Button/>                      no size of their own: they share the width
//     </Row>
//   </Column>
#pragma once

#include "engine/ui/CanvasItem.h"

namespace engine {

// What knows how large it would like to be: texts, pictures, groups.
class SizedContent {
  public:
    virtual ~SizedContent() = default;
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight(float width) const = 0;
};

// Where a smaller thing stands within a larger one: "top left", "center", "bottom".
struct Alignment {
    Vec2 share{0, 1};  // 0 0 is the lower left
    bool operator==(const Alignment&) const = default;
};
void ReadText(Alignment& value, std::string_view text);

struct Padding {
    float top = 0, right = 0, bottom = 0, left = 0;
    float Width() const { return left + right; }
    float Height() const { return top + bottom; }
    bool operator==(const Padding&) const = default;
};
void ReadText(Padding& value, std::string_view text);  // like fill

// What a child asks of the group around it.
class LayoutItem : public CanvasItem {
  public:
    float grow = 0;        // its part of the room that is left
    bool ignored = false;  // keeps its own place

  private:
    friend class LayoutGroup;
    // Whether the group sets its size along x and y. A size of its own (not stretched to the parent) stays.
    std::optional<std::array<bool, 2>> _driven;
    // What it had before it grew, and what the group made of it: a narrower row takes back what a wide one gave.
    Vec2 _own, _placed{-1};
    FIELDS(LayoutItem, (), grow, ignored, _driven, _own, _placed)
};

class LayoutGroup : public CanvasItem, public SizedContent {
  public:
    // Places the children anew before the next drawing.
    void MarkDirty() { _dirty = true; }
    // A content changed the size it would like to have.
    static void MarkDirtyAround(const Object& object);

    // All groups that need it, outer ones first.
    static void ArrangeAll();

  protected:
    struct Child {
        Object* object;
        LayoutItem* item;
        bool IsDriven(int axis) const;
        float grow = 0;
    };

    // Places all children by Put. The size of the group is final.
    virtual void Arrange(const std::vector<Child>& children) = 0;

    // Whether `fits` concerns this axis.
    virtual bool FitsAlong(int /*axis*/) const { return true; }

    // The active children that take part.
    std::vector<Child> TakeChildren() const;
    // The lower left corner of a child, from the lower left corner of this rectangle.
    static void Put(const Child& child, Vec2 corner, Vec2 size);
    static float WidthOf(const Child& child);
    static float HeightOf(const Child& child, float width);
    // The lower left corner of a block of this size by padding and alignment.
    Vec2 BlockCorner(Vec2 block) const;

    Padding _padding;
    Alignment _align;
    bool _fits = false;  // becomes as long as its content
    FIELDS(LayoutGroup, (), _padding, _align, _fits)

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void FitToContent();

    bool _dirty = true;
    unsigned _treeVersion = 0;
    Vec2 _arrangedSize{-1};
};

// Children side by side. Those without a size of their own share the room that is left.
class LineGroup : public LayoutGroup {
  protected:
    explicit LineGroup(int axis) : _axis(axis) {}
    void Arrange(const std::vector<Child>& children) override;
    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;
    bool FitsAlong(int axis) const override { return axis == _axis; }

    const int _axis;  // 0: a row, 1: a column
    float _spacing = 0;
    bool _stretch = true;  // children without a size across the line fill it
    float _lean = 0;       // how far children reach out to the right for each unit of height: so much stays free there
    FIELDS(LineGroup, (LayoutGroup), _spacing, _stretch)

  private:
    // Their extents along the line in a group of this size.
    std::vector<float> Share(const std::vector<Child>& children, Vec2 size) const;
};

class Row : public LineGroup {
  public:
    Row() : LineGroup(0) { _align.share.y = 0.5f; }
    FIELDS(Row, (LineGroup), _lean)
};
class Column : public LineGroup {
  public:
    Column() : LineGroup(1) {}
    FIELDS(Column, (LineGroup))
};

}  // namespace engine
