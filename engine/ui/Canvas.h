// A sheet that widgets are drawn on, in one go.
#pragma once

#include "engine/core/Event.h"
#include "engine/render/Draw.h"
#include "engine/ui/CanvasItem.h"

namespace engine {

class Graphic;
class CanvasGroup;
class Mask;

enum class CanvasSpace {
    Window,  // lies over the window; its world units are window pixels from the bottom left
    World,   // stands where its object stands and is seen by a camera
};
ENUM_NAMES(CanvasSpace, Window, World)

// Widgets are laid out on a design of 1080 x 1920. The whole design always fits: wider windows give the
// canvas more width, narrower ones more height. A canvas inside another one is a part of its layout that is
// drawn by itself.
class Canvas : public CanvasItem {
  public:
    // Higher orders lie in front; among equal ones what was shown later. Inside another canvas the order
    // counts from that one's.
    int Order() const;
    void SetOrder(int order) { _order = order; }

    CanvasSpace Space() const { return _space; }
    // Window pixels of one unit of the design.
    float Scale() const { return _scale; }
    // The size that it is designed for, in a window such as the present one.
    Vec2 Reference() const;

    // Draws it there instead of into the window.
    void SetTarget(RenderTexturePtr target) { _target = std::move(target); }
    const RenderTexturePtr& Target() const { return _target; }

    // All canvases that are active now, from back to front. Good until the next call.
    static const std::vector<Canvas*>& Active();
    // The window changed its size.
    static void FitAll();

    // Adds the active items that a finger at this point of the window meets, the front-most first.
    void FindHits(Vec2 windowPoint, std::vector<CanvasItem*>& hits);

    void Draw(const View& view, const Color& tint = {});
    Event<const View&> Drawing;  // just before, when all that lies behind it is drawn
    int DrawCount() const { return _batch.DrawCount(); }

  private:
    int _order = 0;
    CanvasSpace _space = CanvasSpace::Window;
    Vec2 _reference{1080, 1920};
    std::optional<Vec2> _wide;  // the design for windows that are wider than high; none: the same
    FIELDS(Canvas, (), _order, _space, _reference, _wide)

    struct GroupState {
        CanvasGroup* group;
        int around;
        float alpha;
        bool blocks;
    };
    struct ClipState {
        Mask* mask;
        int around;
        unsigned version;
        std::optional<Clip> clip;
    };
    struct Item {
        CanvasItem* item;
        Graphic* graphic;  // none: only meets pointers
        int group, clip;
    };

    void Wake() override;
    void OnEnable() override;
    void OnDestroy() override;
    void Fit();
    bool IsInner() const;

    void CollectIfChanged();
    void Collect(Object& object, int group, int clip);
    void RefreshGroups();
    bool RefreshClips();
    void RefreshBatch();
    void FillBatch();
    Color TintOf(const Item& item) const;

    RenderTexturePtr _target;
    float _scale = 1;
    uint64_t _shownNumber = 0;
    unsigned _treeVersion = 0;
    std::vector<GroupState> _groups;
    std::vector<ClipState> _clips;
    std::vector<Item> _items;  // in drawing order
    Batch _batch;
    bool _mustFill = true;
};

}  // namespace engine
