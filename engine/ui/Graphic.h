// Something that is drawn on a canvas. It builds its triangles when it has changed; the canvas keeps them.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/render/Batch.h"
#include "engine/ui/CanvasItem.h"

namespace engine {

class Graphic;

// Components beside a graphic that change what it draws, in the order of the components. They run each
// time the graphic is built anew; call Graphic::MarkChanged when their own settings change.
class MeshModifier {
  public:
    virtual ~MeshModifier() = default;
    virtual void ModifyMesh(Mesh& mesh, const Graphic& graphic) = 0;
};
class MaterialModifier {
  public:
    virtual ~MaterialModifier() = default;
    // Takes the material so far and returns it or a changed copy.
    virtual MaterialPtr ModifyMaterial(const MaterialPtr& material) = 0;
};

class Graphic : public CanvasItem, public Tintable, public Fadeable {
  public:
    Color GetColor() const override { return _color.value_or(DefaultColor()); }
    void SetColor(Color color) override;
    float Alpha() const override { return GetColor().a; }
    void SetAlpha(float alpha) override { SetColor(GetColor().WithAlpha(alpha)); }

    // Multiplies the colour without building the graphic anew: the states of buttons.
    Color Tint() const { return _tint; }
    void SetTint(Color tint) { _tint = tint; }

    // None: the standard shader.
    const MaterialPtr& GetMaterial() const { return _material; }
    void SetMaterial(MaterialPtr material);

    bool StopsPointers() const override { return _blocks; }
    void SetBlocks(bool blocks) { _blocks = blocks; }

    // Builds it anew before it is next drawn.
    void MarkChanged() { _changed = true; }

  protected:
    // Adds the triangles in the coordinates of the rectangle (Rect()).
    virtual void Build(Mesh& mesh) = 0;
    virtual bool IsSeen() const { return GetColor().a > 0; }
    virtual TexturePtr GetTexture() const { return nullptr; }
    virtual Color DefaultColor() const { return {}; }
    // Asked before each drawing, for what changes by itself: pictures that arrive, running particles.
    virtual bool HasChangedItself() { return false; }

    float _presence = 1;  // how much of it has come already; multiplies its alpha

    std::optional<Color> _color;
    bool _blocks = true;  // fingers don't reach what lies behind
    FIELDS(Graphic, (), _color, _blocks)

  private:
    friend class Canvas;
    void BuildAll();

    MaterialPtr _material;
    Color _tint;
    bool _changed = true;

    // What the canvas has drawn last.
    struct Drawn {
        Mesh mesh;
        MaterialPtr material;
        TexturePtr texture;
        Batch::Part part;
        Box rect{{0, 0}, {-1, -1}};
        Color tint;
        unsigned version = 0;
        int textGeneration = 0;
    } _drawn;
};

}  // namespace engine
