#include "engine/ui/Canvas.h"

#include "engine/text/TextLayout.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {

uint64_t lastShownNumber = 0;

std::vector<Canvas*>& AllCanvases() {
    static std::vector<Canvas*> canvases;
    return canvases;
}

}  // namespace

// ---- Life and size

void Canvas::Wake() {
    AllCanvases().push_back(this);
    Fit();
}

void Canvas::OnEnable() {
    _shownNumber = ++lastShownNumber;
    Fit();
}

void Canvas::OnDestroy() { std::erase(AllCanvases(), this); }

bool Canvas::IsInner() const {
    const Object* parent = GetObject().Parent();
    return parent && parent->GetInParent<Canvas>();
}

Vec2 Canvas::Reference() const {
    if (!_wide || !Ui::Exists()) return _reference;
    const Vec2 window = Ui::Current().WindowSize();
    return window.x > window.y ? *_wide : _reference;
}

void Canvas::Fit() {
    if (_space != CanvasSpace::Window || IsInner() || !Ui::Exists()) return;
    const Vec2 window = Ui::Current().WindowSize();
    const Vec2 design = Reference();
    _scale = std::min(window.x / design.x, window.y / design.y);
    Transform& transform = GetObject().transform;
    transform.SetAnchors({0, 0}, {0, 0});
    transform.SetPivot({0.5f, 0.5f});
    transform.SetSizeDelta(window / _scale);
    transform.SetLocalScale(_scale);
    transform.SetPosition(Vec3(window * 0.5f, 0));
}

void Canvas::FitAll() {
    for (Canvas* canvas : AllCanvases()) canvas->Fit();
}

int Canvas::Order() const {
    const Object* parent = GetObject().Parent();
    const Canvas* around = parent ? parent->GetInParent<Canvas>() : nullptr;
    return _order + (around ? around->Order() : 0);
}

const std::vector<Canvas*>& Canvas::Active() {
    struct Entry {
        int order;
        Canvas* canvas;
    };
    static std::vector<Entry> sorted;
    static std::vector<Canvas*> canvases;
    sorted.clear();
    canvases.clear();
    for (Canvas* canvas : AllCanvases())
        if (canvas->IsActiveAndEnabled()) sorted.push_back({canvas->Order(), canvas});
    std::ranges::sort(sorted, [](const Entry& a, const Entry& b) {
        return a.order != b.order ? a.order < b.order : a.canvas->_shownNumber < b.canvas->_shownNumber;
    });
    for (const Entry& entry : sorted) canvases.push_back(entry.canvas);
    return canvases;
}

// ---- What is on it

void Canvas::CollectIfChanged() {
    if (_treeVersion == GetObject().TreeVersion()) return;
    _treeVersion = GetObject().TreeVersion();
    _groups.clear();
    _clips.clear();
    _items.clear();
    Collect(GetObject(), -1, -1);
    _mustFill = true;
}

void Canvas::Collect(Object& object, int group, int clip) {
    if (!object.IsActive()) return;
    int clipBelow = clip;
    const size_t first = _items.size();
    for (auto& component : object.Components()) {
        auto* item = dynamic_cast<CanvasItem*>(component.get());
        if (!item || !item->IsActiveAndEnabled()) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(item)) {
            _items.push_back({item, graphic, group, clip});
        } else if (auto* inside = dynamic_cast<CanvasGroup*>(item)) {
            _groups.push_back({inside, group, 1, true});
            group = int(_groups.size()) - 1;
            for (size_t i = first; i < _items.size(); ++i) _items[i].group = group;
        } else if (auto* mask = dynamic_cast<Mask*>(item)) {
            _clips.push_back({mask, clip, 0, {}});
            clipBelow = int(_clips.size()) - 1;
        } else if (dynamic_cast<Canvas*>(item)) {
            if (item != this) {
                _items.resize(first);
                return;  // it draws itself
            }
        } else {
            _items.push_back({item, nullptr, group, clip});
        }
    }
    for (auto& child : object.Children()) Collect(*child, group, clipBelow);
}

void Canvas::RefreshGroups() {
    const Object* parent = GetObject().Parent();
    const float outer = parent ? CanvasGroup::AlphaOf(*parent) : 1;
    for (GroupState& state : _groups) {
        const bool inner = state.around >= 0;
        state.alpha = state.group->Alpha() * (inner ? _groups[size_t(state.around)].alpha : outer);
        state.blocks = state.group->Blocks() && (!inner || _groups[size_t(state.around)].blocks);
    }
}

bool Canvas::RefreshClips() {
    bool changed = false;
    for (ClipState& state : _clips) {
        const Transform& transform = state.mask->GetObject().transform;
        const ClipState* around = state.around >= 0 ? &_clips[size_t(state.around)] : nullptr;
        const unsigned version = transform.Version() + (around ? around->version : 0);
        if (state.clip && state.version == version) continue;
        state.version = version;
        const float scale = glm::length(Vec3(transform.WorldMatrix()[0]));
        Clip clip{state.mask->WindowArea(), state.mask->Radius() * scale, state.mask->Softness() * scale};
        if (clip.softness > 0) {
            const Box all = WindowArea();
            for (int axis = 0; axis < 2; ++axis) {
                if (clip.area.min[axis] < all.min[axis] + 1) clip.area.min[axis] -= clip.softness;
                if (clip.area.max[axis] > all.max[axis] - 1) clip.area.max[axis] += clip.softness;
            }
        }
        if (around) {
            const Box outer = around->clip->area;
            clip.area = {glm::max(clip.area.min, outer.min), glm::min(clip.area.max, outer.max)};
            clip.area.max = glm::max(clip.area.max, clip.area.min);
        }
        changed |= state.clip != clip;
        state.clip = clip;
    }
    return changed;
}

Color Canvas::TintOf(const Item& item) const {
    Color tint = item.graphic->_tint;
    tint.a *= item.graphic->_presence;
    if (item.group >= 0) tint.a *= _groups[size_t(item.group)].alpha;
    return tint;
}

// ---- Drawing

// Finds what has changed since the last drawing and renews only that.
void Canvas::RefreshBatch() {
    CollectIfChanged();
    RefreshGroups();
    _mustFill |= RefreshClips();
    const int textGeneration = TextLayout::Generation();
    for (Item& item : _items) {
        if (!item.graphic) continue;
        Graphic& graphic = *item.graphic;
        Graphic::Drawn& drawn = graphic._drawn;
        const Transform& transform = graphic.GetObject().transform;
        const bool moved = drawn.version != transform.Version();
        bool rebuild = graphic.HasChangedItself() || graphic._changed || drawn.textGeneration != textGeneration;
        const Color tint = TintOf(item);
        if (moved && drawn.rect != transform.Rect()) rebuild = true;
        if (!rebuild && !moved && drawn.tint == tint) continue;
        const Mat4& place = transform.WorldMatrix();
        drawn.version = transform.Version();
        drawn.tint = tint;
        if (rebuild) {
            const TexturePtr texture = drawn.texture;
            const MaterialPtr material = drawn.material;
            const size_t corners = drawn.mesh.triangles.size();
            drawn.rect = transform.Rect();
            drawn.textGeneration = textGeneration;
            graphic.BuildAll();
            _mustFill |= texture != drawn.texture || material != drawn.material || corners != drawn.mesh.triangles.size();
        }
        if (!_mustFill) _mustFill = !_batch.Replace(drawn.part, drawn.mesh, place, tint);
    }
    if (_mustFill) FillBatch();
}

void Canvas::FillBatch() {
    _batch.Clear();
    int clip = -1;
    for (const Item& item : _items) {
        if (!item.graphic) continue;
        if (item.clip != clip) {
            clip = item.clip;
            _batch.SetClip(clip >= 0 ? _clips[size_t(clip)].clip : std::nullopt);
        }
        Graphic::Drawn& drawn = item.graphic->_drawn;
        drawn.part = _batch.Add(drawn.mesh, drawn.texture, drawn.material, item.graphic->GetObject().transform.WorldMatrix(),
                                drawn.tint);
    }
    _mustFill = false;
}

void Canvas::Draw(const View& view, const Color& tint) {
    Drawing(view);
    RefreshBatch();
    engine::Draw(_batch, view, tint);
}

// ---- Fingers

void Canvas::FindHits(Vec2 point, std::vector<CanvasItem*>& hits) {
    CollectIfChanged();
    RefreshGroups();
    _mustFill |= RefreshClips();
    for (size_t i = _items.size(); i-- > 0;) {
        const Item& item = _items[i];
        if (!item.item->StopsPointers()) continue;
        if (item.group >= 0 && !_groups[size_t(item.group)].blocks) continue;
        if (item.clip >= 0 && !_clips[size_t(item.clip)].clip->area.Contains(point)) continue;
        if (item.item->Covers(point)) hits.push_back(item.item);
    }
}

}  // namespace engine
