// Pictures on the graphics card. They can be made before there is a screen and outlive a lost context.
#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/render/Image.h"

namespace engine {

enum class Filter {
    Smooth,
    Point,   // hard pixels
    Scaled,  // with smaller copies, for pictures that are shown much smaller than they are
};

class Texture {
  public:
    explicit Texture(Image image, Filter filter = Filter::Smooth, bool repeats = false);
    virtual ~Texture();
    Texture(const Texture&) = delete;

    Vec2 Size() const { return _size; }
    // Replaces a part, its lower left corner at (x, y).
    void Write(int x, int y, const Image& part);
    // The pixels as they are now, read back from the graphics card if drawing made them.
    virtual Image Read() const;

    // For engine/render: the name in OpenGL, made or restored if need be; 0 without a screen.
    virtual unsigned Handle() const;

  protected:
    Texture() = default;
    Vec2 _size{0};
    mutable unsigned _handle = 0;
    mutable int _context = 0;  // the graphics context that `handle` belongs to

  private:
    friend class Pictures;
    // Filled from `restore`, if it is set, whenever they are needed and gone.
    std::vector<Image>& Levels() const;

    mutable std::vector<Image> _levels;  // premultiplied, each half the size of the one before
    std::function<Image()> _restore;     // gets the picture again, so that no copy need be kept
    Filter _filter = Filter::Smooth;
    bool _repeats = false;
};
using TexturePtr = std::shared_ptr<Texture>;

// One byte a pixel, read as red: distances and masks. Can grow upwards.
class ByteTexture : public Texture {
  public:
    ByteTexture(int width, int height);
    void Write(int x, int y, int width, int height, const uint8_t* part);
    void Grow(int height);
    Image Read() const override;
    unsigned Handle() const override;

  private:
    std::vector<uint8_t> _bytes;
    mutable int _changedFrom = 0, _changedTo = 0;  // rows that the graphics card doesn't have yet
    mutable int _cardHeight = 0;
};

// Pictures that something else makes one after the other: web pages, videos. They are opaque.
class FrameTexture : public Texture {
  public:
    FrameTexture(int width, int height) { _size = {width, height}; }
    // Laid out as in an Image. Not copied: the pixels must stay as they are until the next frame is shown.
    void Show(std::shared_ptr<const uint8_t> frame);
    Image Read() const override;
    unsigned Handle() const override;

  private:
    std::shared_ptr<const uint8_t> _pixels;
    mutable bool _isNew = false;  // the graphics card doesn't have it yet
};

// A texture that is drawn into. It is empty after a lost context: draw it anew when Generation() changes.
class RenderTexture : public Texture {
  public:
    RenderTexture(int width, int height, bool depth = false);
    ~RenderTexture() override;

    // One that is no longer used, or a new one; goes back when the last reference is gone.
    static std::shared_ptr<RenderTexture> Temporary(int width, int height, bool depth = false);

    int Generation() const;
    Image Read() const override;
    unsigned Handle() const override;
    unsigned Framebuffer() const;

  private:
    bool _hasDepth;
    mutable unsigned _framebuffer = 0, _depthBuffer = 0;
};
using RenderTexturePtr = std::shared_ptr<RenderTexture>;

}  // namespace engine
