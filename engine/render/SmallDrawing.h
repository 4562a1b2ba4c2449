// Wide, soft things drawn with few pixels and shown large. It is drawn only when something shows it.
#pragma once

#include "engine/render/Batch.h"
#include "engine/render/Texture.h"

namespace engine {

class SmallDrawing : public Texture {
  public:
    // Shows that box of the mesh's units, with `size` pixels.
    SmallDrawing(Vec2 size, Box area);

    void Show(const Mesh& mesh, const TexturePtr& texture);

    unsigned Handle() const override;

  private:
    RenderTexturePtr _picture;
    Box _area;
    Batch _batch;
    mutable bool _isNew = false;
};

}  // namespace engine
