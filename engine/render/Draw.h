// Draws batches into the window or a render texture. A camera is a View; an image effect is a Blit.
// The window is drawn when the frame is presented, and not at all if it shows the same already: a menu
// at rest costs nothing. Batches can be changed at any time; one that still waits is drawn first.
#pragma once

#include "engine/render/Batch.h"

namespace engine {

struct View {
    Mat4 matrix{1};           // from the batch's units to -1..1
    RenderTexturePtr target;  // none: the window
    Box area;                 // part of the target in pixels; empty: all of it

    // Shows `box` of the drawing over the whole area.
    static View Flat(Box box, RenderTexturePtr target = nullptr);
    Box PixelArea() const;  // also when it is all of the target
    // Where a point of the drawing shows, in the target's pixels.
    Vec2 ToPixels(Vec3 point) const;
    bool operator==(const View&) const = default;
};

// Draws the window with fewer pixels than it has, for slow machines. Views still count in the window's pixels.
void SetRenderScale(float scale);

void Clear(const View& view, const Color& color);
void Draw(const Batch& batch, const View& view, const Color& tint = {});

// Fills the view's target or area with the source seen through a material's shader; the source is its _MainTex.
void Blit(const TexturePtr& source, const View& to, const Material& material = Material());
// What is there so far, for effects on the finished picture.
RenderTexturePtr Grab(const View& from = {}, float scale = 1);
// A soft copy at a fraction of the size, for the ground behind dialogs. Radius in the source's pixels.
RenderTexturePtr Blurred(const TexturePtr& source, float radius);

}  // namespace engine
