#include "engine/ui/LayoutGroup.h"

#include <numeric>

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"

namespace engine {

void ReadText(Alignment& value, std::string_view text) {
    value.share = Vec2(0.5f);
    for (const std::string_view word : SplitText(text, " ")) {
        if (word == "left") value.share.x = 0;
        else if (word == "right") value.share.x = 1;
        else if (word == "top") value.share.y = 1;
        else if (word == "bottom") value.share.y = 0;
        else if (word != "center") throw std::runtime_error(Join("'", word, "' is not one of top, bottom, left, right, center"));
    }
}

void ReadText(Padding& value, std::string_view text) {
    const auto numbers = ReadNumbers(text, 1, 4);
    const float top = numbers[0], right = numbers[std::min<size_t>(1, numbers.size() - 1)];
    value = {top, right, numbers.size() > 2 ? numbers[2] : top, numbers.size() > 3 ? numbers[3] : right};
}

// ---- When

namespace {
const bool hasShorthands = (AddShorthand("grow", "LayoutItem.grow"), AddShorthand("ignored", "LayoutItem.ignored"), true);
std::vector<LayoutGroup*>& ActiveGroups() {
    static std::vector<LayoutGroup*> groups;
    return groups;
}
int DepthOf(const Object& object) {
    int depth = 0;
    for (const Object* around = object.Parent(); around; around = around->Parent()) ++depth;
    return depth;
}
}  // namespace

void LayoutGroup::OnEnable() {
    ActiveGroups().push_back(this);
    _dirty = true;
}
void LayoutGroup::OnDisable() { std::erase(ActiveGroups(), this); }
void LayoutGroup::OnDestroy() { std::erase(ActiveGroups(), this); }

void LayoutGroup::MarkDirtyAround(const Object& object) {
    for (const Object* around = &object; around; around = around->Parent()) {
        LayoutGroup* group = around->Get<LayoutGroup>();
        if (group) group->_dirty = true;
        else if (around != &object) break;
    }
}

void LayoutGroup::ArrangeAll() {
    // Placing one group may change the size of those inside it, which are then placed in the same pass;
    // a group that fits its content may change the one around it, which takes another pass.
    static std::vector<std::pair<int, LayoutGroup*>> dirty;
    for (int pass = 0; pass < 4; ++pass) {
        dirty.clear();
        for (LayoutGroup* group : ActiveGroups()) {
            const Object& object = group->GetObject();
            if (group->_dirty || group->_treeVersion != object.TreeVersion() || group->_arrangedSize != object.transform.Size())
                dirty.emplace_back(DepthOf(object), group);
        }
        if (dirty.empty()) return;
        std::ranges::sort(dirty);
        for (const auto& [depth, group] : dirty) {
            group->_dirty = false;
            if (group->_fits) group->FitToContent();
            group->_treeVersion = group->GetObject().TreeVersion();
            group->_arrangedSize = group->GetObject().transform.Size();
            Guarded(ClassName(*group), [&] { group->Arrange(group->TakeChildren()); });
        }
    }
}

void LayoutGroup::FitToContent() {
    Transform& transform = GetObject().transform;
    const LayoutItem* item = GetObject().Get<LayoutItem>();
    const auto isOwn = [&](int axis) {
        if (!FitsAlong(axis)) return false;
        if (item && item->_driven) return !(*item->_driven)[size_t(axis)];
        return transform.AnchorMin()[axis] == transform.AnchorMax()[axis];
    };
    const Vec2 before = transform.Size();
    if (isOwn(0)) transform.SetSize(0, PreferredWidth());
    if (isOwn(1)) transform.SetSize(1, PreferredHeight(transform.Size().x));
    if (transform.Size() != before && GetObject().Parent()) MarkDirtyAround(*GetObject().Parent());
}

// ---- Children

bool LayoutGroup::Child::IsDriven(int axis) const { return (*item->_driven)[size_t(axis)]; }

std::vector<LayoutGroup::Child> LayoutGroup::TakeChildren() const {
    std::vector<Child> children;
    for (auto& object : GetObject().Children()) {
        if (!object->IsActiveSelf() || object->IsTemplateSelf() || object->IsDestroyed()) continue;
        LayoutItem& item = object->GetOrAdd<LayoutItem>();
        if (item.ignored) continue;
        const Transform& transform = object->transform;
        if (!item._driven) {
            const auto stretched = [&](int axis) { return transform.AnchorMin()[axis] != transform.AnchorMax()[axis]; };
            item._driven = {{stretched(0), stretched(1)}};
        }
        for (const int axis : {0, 1})
            if (transform.Size()[axis] != item._placed[axis]) item._own[axis] = transform.Size()[axis];
        children.push_back({object.get(), &item, item.grow});
    }
    return children;
}

void LayoutGroup::Put(const Child& child, Vec2 corner, Vec2 size) {
    Transform& transform = child.object->transform;
    if (transform.AnchorMin() != Vec2(0) || transform.AnchorMax() != Vec2(0)) transform.SetAnchors({0, 0}, {0, 0});
    transform.SetSizeDelta(size);
    child.item->_placed = transform.Size();
    transform.SetAnchoredPosition(corner + size * transform.Pivot());
}

float LayoutGroup::WidthOf(const Child& child) {
    if (!child.IsDriven(0)) return child.item->_own.x;
    const SizedContent* content = child.object->Get<SizedContent>();
    return content ? content->PreferredWidth() : 0;
}

float LayoutGroup::HeightOf(const Child& child, float width) {
    if (!child.IsDriven(1)) return child.item->_own.y;
    const SizedContent* content = child.object->Get<SizedContent>();
    return content ? content->PreferredHeight(width) : 0;
}

Vec2 LayoutGroup::BlockCorner(Vec2 block) const {
    const Vec2 room = GetObject().transform.Size() - Vec2(_padding.Width(), _padding.Height()) - block;
    return Vec2(_padding.left, _padding.bottom) + room * _align.share;
}

// ---- Lines

std::vector<float> LineGroup::Share(const std::vector<Child>& children, Vec2 size) const {
    const float inner = size[_axis] - (_axis == 0 ? _padding.Width() : _padding.Height());
    const float across = size[1 - _axis] - (_axis == 0 ? _padding.Height() : _padding.Width());
    std::vector<float> extents, grow;
    float used = _spacing * float(std::max<size_t>(children.size(), 1) - 1), growing = 0, shrinking = 0;
    for (const Child& child : children) {
        const float width = _axis == 1 && child.IsDriven(0) ? across : WidthOf(child);
        const float extent = _axis == 0 ? width : HeightOf(child, width);
        extents.push_back(extent);
        grow.push_back(child.grow > 0 ? child.grow : child.IsDriven(_axis) && extent <= 0 ? 1.f : 0.f);
        used += extent;
        growing += grow.back();
        if (child.IsDriven(_axis)) shrinking += extent;
    }
    const float left = inner - used;
    for (size_t i = 0; i < children.size(); ++i) {
        if (left > 0 && growing > 0) extents[i] += left * grow[i] / growing;
        // In a row a long text gives way; a column may be longer than its box and scroll.
        if (left < 0 && _axis == 0 && shrinking > 0 && children[i].IsDriven(0))
            extents[i] = std::max(0.f, extents[i] + left * extents[i] / shrinking);
    }
    return extents;
}

void LineGroup::Arrange(const std::vector<Child>& children) {
    if (children.empty()) return;
    const Vec2 size = GetObject().transform.Size();
    const Vec2 inner = size - Vec2(_padding.Width(), _padding.Height());
    const float leaning = _lean * inner.y;
    const auto extents = Share(children, {size.x - leaning, size.y});
    const float total = std::accumulate(extents.begin(), extents.end(), _spacing * float(children.size() - 1));
    float along = _axis == 0 ? BlockCorner({total + leaning, 0}).x : size.y - BlockCorner({0, total}).y - total;
    for (size_t i = 0; i < children.size(); ++i) {
        const Child& child = children[i];
        Vec2 box;
        box[_axis] = extents[i];
        const int other = 1 - _axis;
        if (child.IsDriven(other) && _stretch) box[other] = inner[other];
        else box[other] = other == 0 ? WidthOf(child) : HeightOf(child, box.x);
        Vec2 corner = BlockCorner(box);
        corner[_axis] = _axis == 0 ? along : size.y - along - extents[i];
        Put(child, corner, box);
        along += extents[i] + _spacing;
    }
}

float LineGroup::PreferredWidth() const {
    float sum = 0, most = 0;
    const auto children = TakeChildren();
    for (const Child& child : children) {
        const float width = WidthOf(child);
        sum += width;
        most = std::max(most, width);
    }
    if (!children.empty()) sum += _spacing * float(children.size() - 1);
    return _padding.Width() + (_axis == 0 ? sum : most);
}

float LineGroup::PreferredHeight(float width) const {
    float sum = 0, most = 0;
    const auto children = TakeChildren();
    const auto widths = _axis == 0 ? Share(children, {width, 0}) : std::vector<float>();
    for (size_t i = 0; i < children.size(); ++i) {
        const Child& child = children[i];
        const float inner = _axis == 0 ? widths[i] : child.IsDriven(0) ? width - _padding.Width() : WidthOf(child);
        const float height = HeightOf(child, inner);
        sum += height;
        most = std::max(most, height);
    }
    if (!children.empty()) sum += _spacing * float(children.size() - 1);
    return _padding.Height() + (_axis == 1 ? sum : most);
}

}  // namespace engine
