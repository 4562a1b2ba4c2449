// Meshes in drawing order, kept on the graphics card: filled once, drawn many times. What shares
// material, texture and clip becomes one draw; boxes and text join whatever lies beside them.
#pragma once

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {

// What follows is cut at this box (in the batch's units).
struct Clip {
    Box area;
    float radius = 0;
    float softness = 0;  // fades out inside the edge over this width
    bool operator==(const Clip&) const = default;
};

class Batch {
  public:
    Batch();
    ~Batch();
    Batch(Batch&&) noexcept;
    Batch& operator=(Batch&&) noexcept;

    void Clear();
    void SetClip(const std::optional<Clip>& clip);

    // A mesh's vertices inside the batch, to change them in place.
    struct Part {
        uint32_t first = 0, count = 0;
    };

    // `place` moves the mesh into the batch's units, `tint` multiplies its colours.
    // No material: "Standard". No texture is needed for boxes and text.
    Part Add(const Mesh& mesh, const TexturePtr& texture = nullptr, const MaterialPtr& material = nullptr,
             const Mat4& place = Mat4(1), const Color& tint = {});
    // The same triangles with new vertices (a move, a fade): cheaper than filling the batch anew.
    // False if the mesh has another number of vertices.
    bool Replace(Part part, const Mesh& mesh, const Mat4& place = Mat4(1), const Color& tint = {});

    bool IsEmpty() const;
    int DrawCount() const;  // how many materials, textures and clips follow each other

    struct State;  // for engine/render
    State& Inside() const { return *_state; }

  private:
    std::unique_ptr<State> _state;
};

}  // namespace engine
