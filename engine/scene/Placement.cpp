#include "engine/scene/Placement.h"

#include "engine/core/Log.h"

namespace engine {

bool Placement::Take(std::string_view name, std::string_view text) {
    static constexpr std::string_view names[] = {"fill",  "at",      "pos",   "size",  "width", "height",
                                                 "pivot", "anchors", "angle", "scale", "depth"};
    const bool isOne = std::ranges::find(names, name) != std::end(names);
    if (isOne) _given[name] = text;
    return isOne;
}

void Placement::Apply(Transform& transform) const {
    for (const auto name : {"fill", "at", "size", "width", "height", "anchors"})
        if (Has(name)) transform.MakeRect();
    if (transform.IsRect()) ApplyRect(transform);
    else if (Has("pos")) transform.SetLocalPosition(ReadPosition());
    if (Has("angle")) transform.SetAngle(Read<float>("angle"));
    if (Has("scale")) transform.SetLocalScale(Read<Vec3>("scale"));
    if (Has("depth")) {
        Vec3 position = transform.LocalPosition();
        position.z = Read<float>("depth");
        transform.SetLocalPosition(position);
    }
}

Vec3 Placement::ReadPosition() const {
    const auto numbers = ReadNumbers(_given.at("pos"), 2, 3);
    return {numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : 0};
}

void Placement::ApplyRect(Transform& transform) const {
    const bool isHeld = Has("at") || Has("pos") || Has("size") || Has("width") || Has("height") || Has("anchors");
    Has("fill") || !isHeld ? Fill(transform) : Hold(transform);
}

// Over the whole parent but for the margins.
void Placement::Fill(Transform& transform) const {
    const auto margins = ReadNumbers(Has("fill") ? _given.at("fill") : "", 0, 4);
    const float top = margins.empty() ? 0 : margins[0], right = margins.size() > 1 ? margins[1] : top;
    transform.Fill(top, right, margins.size() > 2 ? margins[2] : top, margins.size() > 3 ? margins[3] : right);
    if (!Has("pivot")) return;
    // It stays where it is when only its turning point is chosen.
    const Vec2 low = transform.OffsetMin(), high = transform.OffsetMax();
    transform.SetPivot(Read("pivot", Vec2(0.5f)));
    transform.SetOffsets(low, high);
}

// With a size of its own, at a point or along a side of the parent.
void Placement::Hold(Transform& transform) const {
    Vec2 low(0.5f), high(0.5f), pivot(0.5f);
    for (const std::string_view word : SplitText(Has("at") ? _given.at("at") : "", " ")) {
        if (word == "left") low.x = high.x = pivot.x = 0;
        else if (word == "right") low.x = high.x = pivot.x = 1;
        else if (word == "top") low.y = high.y = pivot.y = 1;
        else if (word == "bottom") low.y = high.y = pivot.y = 0;
        else if (word == "wide") low.x = 0, high.x = 1;
        else if (word == "tall") low.y = 0, high.y = 1;
        else if (word != "center")
            throw std::runtime_error(Join("'", word, "' is not one of top, bottom, left, right, center, wide, tall"));
    }
    // Without a size of its own it is as large as its parent.
    const bool sized = Has("size") || Has("anchors");
    if (!sized && !Has("width")) low.x = 0, high.x = 1;
    if (!sized && !Has("height")) low.y = 0, high.y = 1;
    if (Has("anchors")) {
        const Vec4 anchors = Read<Vec4>("anchors");
        low = {anchors.x, anchors.y};
        high = {anchors.z, anchors.w};
    }
    Vec2 size = Read("size", Vec2(low.x == high.x ? 100 : 0, low.y == high.y ? 100 : 0));
    size = {Read("width", size.x), Read("height", size.y)};
    transform.SetAnchors(low, high);
    transform.SetPivot(Read("pivot", pivot));
    transform.SetSizeDelta(size);
    transform.SetAnchoredPosition(Has("pos") ? Vec2(ReadPosition()) : Vec2(0));
}

}  // namespace engine
