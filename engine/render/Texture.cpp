#include "engine/render/Texture.h"

#include <cstring>

#include "engine/render/Gl.h"

namespace engine {

namespace {

// Colours are multiplied by their alpha, so that filtering never mixes in what hides behind clear pixels.
void Premultiply(Image& image) {
    for (size_t i = 0; i < image.pixels.size(); i += 4) {
        uint8_t* pixel = &image.pixels[i];
        unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int part = 0; part < 3; ++part) pixel[part] = uint8_t((pixel[part] * alpha + 127) / 255);
    }
}

void Unmultiply(Image& image) {
    for (size_t i = 0; i < image.pixels.size(); i += 4) {
        uint8_t* pixel = &image.pixels[i];
        unsigned alpha = pixel[3];
        if (alpha == 255 || !alpha) continue;
        for (int part = 0; part < 3; ++part)
            pixel[part] = uint8_t(std::min(255u, (pixel[part] * 255 + alpha / 2) / alpha));
    }
}

// Sums four pixels' parts two at a time, each with room for the carry.
uint32_t Mean(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    constexpr uint32_t every = 0x00FF00FF, half = 0x00020002;
    uint32_t low = (a & every) + (b & every) + (c & every) + (d & every) + half;
    uint32_t high = (a >> 8 & every) + (b >> 8 & every) + (c >> 8 & every) + (d >> 8 & every) + half;
    return (low >> 2 & every) | (high >> 2 & every) << 8;
}

Image Half(const Image& image) {
    Image half(std::max(1, image.width / 2), std::max(1, image.height / 2));
    auto row = [&](int y) { return image.At(0, std::min(y, image.height - 1)); };
    auto pixel = [](const uint8_t* row, int x) {
        uint32_t value;
        std::memcpy(&value, row + x * 4, 4);
        return value;
    };
    int next = image.width > 1 ? 1 : 0;
    for (int y = 0; y < half.height; ++y) {
        const uint8_t *below = row(y * 2), *above = row(y * 2 + 1);
        uint8_t* out = half.At(0, y);
        for (int x = 0; x < half.width; ++x) {
            uint32_t mean =
                Mean(pixel(below, x * 2), pixel(below, x * 2 + next), pixel(above, x * 2), pixel(above, x * 2 + next));
            std::memcpy(out + x * 4, &mean, 4);
        }
    }
    return half;
}

// For the texture that is bound: no smaller copies, no repeats.
void SetSmooth() {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

// Pictures are never shown at less than an eighth of their size.
constexpr int scaledLevels = 4;

std::vector<Image> MakeLevels(Image image, Filter filter) {
    Premultiply(image);
    std::vector<Image> levels;
    levels.push_back(std::move(image));
    while (filter == Filter::Scaled && levels.size() < scaledLevels) levels.push_back(Half(levels.back()));
    return levels;
}

}  // namespace

Texture::Texture(Image image, Filter filter, bool repeats)
    : _size(image.width, image.height), _levels(MakeLevels(std::move(image), filter)), _filter(filter), _repeats(repeats) {}

Texture::~Texture() { gl::Forget(glDeleteTextures, _handle, _context); }

std::vector<Image>& Texture::Levels() const {
    if (_levels.empty() && _restore) _levels = MakeLevels(_restore(), _filter);
    return _levels;
}

unsigned Texture::Handle() const {
    int now = gl::Context();
    if (_context == now) return _handle;
    _context = now;
    if (!now) return _handle = 0;
    glGenTextures(1, &_handle);
    glBindTexture(GL_TEXTURE_2D, _handle);
    int smaller = _filter == Filter::Point    ? GL_NEAREST
                  : _filter == Filter::Scaled ? GL_LINEAR_MIPMAP_NEAREST
                                             : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, _filter == Filter::Point ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, _repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, _repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    auto& all = Levels();
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, int(all.size()) - 1);
    for (size_t i = 0; i < all.size(); ++i)
        glTexImage2D(GL_TEXTURE_2D, int(i), GL_RGBA8, all[i].width, all[i].height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     all[i].pixels.data());
    if (_restore) all.clear();
    return _handle;
}

void Texture::Write(int x, int y, const Image& part) {
    ++gl::revision;
    auto partLevels = MakeLevels(part, _filter);
    bool isOnCard = _context && _context == gl::Context();
    if (isOnCard) glBindTexture(GL_TEXTURE_2D, _handle);
    auto& all = Levels();
    _restore = nullptr;  // from now on the copy in memory is the only one
    for (size_t i = 0; i < all.size(); ++i, x /= 2, y /= 2) {
        const Image& from = partLevels[i];
        Image& to = all[i];
        int width = std::min(from.width, to.width - x), height = std::min(from.height, to.height - y);
        if (x < 0 || y < 0 || width <= 0 || height <= 0) return;
        for (int row = 0; row < height; ++row) std::memcpy(to.At(x, y + row), from.At(0, row), size_t(width) * 4);
        if (!isOnCard) continue;
        glPixelStorei(GL_UNPACK_ROW_LENGTH, from.width);
        glTexSubImage2D(GL_TEXTURE_2D, int(i), x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, from.pixels.data());
        glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    }
}

Image Texture::Read() const {
    Image image = Levels().at(0);
    Unmultiply(image);
    return image;
}

ByteTexture::ByteTexture(int width, int height) : _bytes(size_t(width) * height) { _size = {width, height}; }

void ByteTexture::Write(int x, int y, int width, int height, const uint8_t* part) {
    ++gl::revision;
    for (int row = 0; row < height; ++row)
        std::memcpy(&_bytes[size_t(y + row) * size_t(_size.x) + size_t(x)], part + size_t(row) * width, size_t(width));
    if (_changedFrom == _changedTo) _changedFrom = _changedTo = y;
    _changedFrom = std::min(_changedFrom, y);
    _changedTo = std::max(_changedTo, y + height);
}

void ByteTexture::Grow(int height) {
    _size.y = float(height);
    _bytes.resize(size_t(_size.x) * height);
}

unsigned ByteTexture::Handle() const {
    int now = gl::Context(), width = int(_size.x), height = int(_size.y);
    if (_context != now) {
        _context = now;
        _handle = 0;
        _cardHeight = 0;
        if (!now) return 0;
        glGenTextures(1, &_handle);
        glBindTexture(GL_TEXTURE_2D, _handle);
        SetSmooth();
    }
    if (_cardHeight == height && _changedFrom == _changedTo) return _handle;
    glBindTexture(GL_TEXTURE_2D, _handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (_cardHeight != height)
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width, height, 0, GL_RED, GL_UNSIGNED_BYTE, _bytes.data());
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, _changedFrom, width, _changedTo - _changedFrom, GL_RED, GL_UNSIGNED_BYTE,
                        &_bytes[size_t(_changedFrom) * width]);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    _cardHeight = height;
    _changedFrom = _changedTo = 0;
    return _handle;
}

Image ByteTexture::Read() const {
    Image image(int(_size.x), int(_size.y));
    for (size_t i = 0; i < _bytes.size(); ++i) {
        uint8_t* pixel = &image.pixels[i * 4];
        pixel[0] = pixel[1] = pixel[2] = _bytes[i], pixel[3] = 255;
    }
    return image;
}

void FrameTexture::Show(std::shared_ptr<const uint8_t> frame) {
    ++gl::revision;
    _pixels = std::move(frame);
    _isNew = true;
}

Image FrameTexture::Read() const {
    Image image(int(_size.x), int(_size.y));
    if (_pixels) std::memcpy(image.pixels.data(), _pixels.get(), image.pixels.size());
    return image;
}

unsigned FrameTexture::Handle() const {
    int now = gl::Context();
    if (_context != now) {
        _context = now;
        _handle = 0;
        if (!now) return 0;
        glGenTextures(1, &_handle);
        glBindTexture(GL_TEXTURE_2D, _handle);
        SetSmooth();
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, int(_size.x), int(_size.y));
        _isNew = _pixels != nullptr;
    }
    if (!std::exchange(_isNew, false)) return _handle;
    glBindTexture(GL_TEXTURE_2D, _handle);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, int(_size.x), int(_size.y), GL_RGBA, GL_UNSIGNED_BYTE, _pixels.get());
    return _handle;
}

RenderTexture::RenderTexture(int width, int height, bool depth) : _hasDepth(depth) {
    _size = {std::max(1, width), std::max(1, height)};
}

RenderTexture::~RenderTexture() {
    gl::Forget(glDeleteFramebuffers, _framebuffer, _context);
    gl::Forget(glDeleteRenderbuffers, _depthBuffer, _context);
}

unsigned RenderTexture::Handle() const {
    int now = gl::Context();
    if (_context == now) return _handle;
    _context = now;
    if (!now) return _handle = _framebuffer = _depthBuffer = 0;
    glGenTextures(1, &_handle);
    glBindTexture(GL_TEXTURE_2D, _handle);
    SetSmooth();
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, int(_size.x), int(_size.y));
    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _handle, 0);
    if (_hasDepth) {
        glGenRenderbuffers(1, &_depthBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, _depthBuffer);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, int(_size.x), int(_size.y));
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depthBuffer);
    }
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    return _handle;
}

unsigned RenderTexture::Framebuffer() const {
    Handle();
    return _framebuffer;
}

int RenderTexture::Generation() const {
    Handle();
    return _context;
}

Image RenderTexture::Read() const {
    Image image(int(_size.x), int(_size.y));
    if (!Framebuffer()) return image;
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    Unmultiply(image);
    return image;
}

RenderTexturePtr RenderTexture::Temporary(int width, int height, bool depth) {
    // Enough for a chain of effects; older ones go.
    constexpr size_t mostKept = 8;
    static auto& idle = *new std::vector<std::unique_ptr<RenderTexture>>;  // outlives every texture
    auto giveBack = [](RenderTexture* texture) {
        if (idle.size() == mostKept) idle.erase(idle.begin());
        idle.emplace_back(texture);
    };
    for (auto it = idle.begin(); it != idle.end(); ++it) {
        if ((*it)->_size != Vec2(width, height) || (*it)->_hasDepth != depth) continue;
        RenderTexturePtr texture(it->release(), giveBack);
        idle.erase(it);
        return texture;
    }
    return RenderTexturePtr(new RenderTexture(width, height, depth), giveBack);
}

}  // namespace engine
