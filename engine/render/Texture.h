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

// A picture as the graphics card takes it: colours multiplied by their alpha, each level half the size of the one
// before. Made on any thread.
using PictureLevels = std::vector<Image>;
constexpr int scaledLevels = 4;  // pictures are never shown at less than an eighth of their size
PictureLevels MakeLevels(Image image, Filter filter);

class Texture {
  public:
    explicit Texture(Image image, Filter filter = Filter::Smooth, bool repeats = false)
        : Texture(MakeLevels(std::move(image), filter), filter, repeats) {}
    Texture(PictureLevels levels, Filter filter, bool repeats = false);
    virtual ~Texture();
    Texture(const Texture&) = delete;

    Vec2 Size() const { return _size; }
    bool HasCopies() const { return _filter == Filter::Scaled; }  // smaller ones
    // The pixels as they are now, read back from the graphics card.
    virtual Image Read() const;

    // For engine/render: the name in OpenGL, made or restored if need be; 0 without a screen.
    virtual unsigned Handle() const;

  protected:
    Texture() = default;
    Vec2 _size{0};
    mutable unsigned _handle = 0;
    mutable int _context = 0;  // the graphics context that `handle` belongs to

    Filter _filter = Filter::Smooth;
    bool _repeats = false;

    // Makes and binds a name in a context where it has none yet. True if so: it has no pixels then.
    bool Open() const;
    // One row or more of a level of the bound texture.
    static void SendRows(size_t level, int x, int y, const Image& image, int first, int count);

  private:
    friend class Pictures;
    // Takes at most `budget` pixels to the graphics card, and them off the budget. True when all are there.
    bool Send(int& budget) const;

    mutable PictureLevels _levels;
    mutable size_t _sentLevels = 0;
    mutable int _sentRows = 0;                // of the next level
    std::function<PictureLevels()> _restore;  // gets the picture again, so that no copy need be kept
};
using TexturePtr = std::shared_ptr<Texture>;

// One byte a pixel, read as red: distances and masks. Can grow upwards.
class ByteTexture : public Texture {
  public:
    ByteTexture(int width, int height);
    void Write(int x, int y, int width, int height, const uint8_t* part);
    void Grow(int height);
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
    unsigned Handle() const override;
    unsigned Framebuffer() const;

  private:
    bool _hasDepth;
    mutable unsigned _framebuffer = 0, _depthBuffer = 0;
};
using RenderTexturePtr = std::shared_ptr<RenderTexture>;

}  // namespace engine
