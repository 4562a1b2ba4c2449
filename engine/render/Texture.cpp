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

}  // namespace

PictureLevels MakeLevels(Image image, Filter filter) {
    Premultiply(image);
    PictureLevels levels;
    levels.push_back(std::move(image));
    const auto isPixel = [](const Image& level) { return level.width == 1 && level.height == 1; };
    while (filter == Filter::Scaled && levels.size() < scaledLevels && !isPixel(levels.back()))
        levels.push_back(Half(levels.back()));
    return levels;
}

Texture::Texture(PictureLevels levels, Filter filter, bool repeats)
    : _size(levels[0].width, levels[0].height), _filter(filter), _repeats(repeats), _levels(std::move(levels)) {}

Texture::~Texture() { gl::Forget(glDeleteTextures, _handle, _context); }

bool Texture::Open() const {
    const int now = gl::Context();
    if (_context == now) return false;
    _context = now;
    _handle = 0;
    if (!now) return false;
    glGenTextures(1, &_handle);
    glBindTexture(GL_TEXTURE_2D, _handle);
    const int smaller = _filter == Filter::Point    ? GL_NEAREST
                        : _filter == Filter::Scaled ? GL_LINEAR_MIPMAP_NEAREST
                                                    : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, _filter == Filter::Point ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, _repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, _repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    return true;
}

void Texture::SendRows(size_t level, int x, int y, const Image& image, int first, int count) {
    glTexSubImage2D(GL_TEXTURE_2D, GLint(level), x, y + first, image.width, count, GL_RGBA, GL_UNSIGNED_BYTE,
                    image.At(0, first));
}

unsigned Texture::Handle() const {
    int all = INT32_MAX;
    Send(all);
    return _handle;
}

bool Texture::Send(int& budget) const {
    if (Open()) {
        if (_levels.empty()) _levels = _restore();
        glTexStorage2D(GL_TEXTURE_2D, GLsizei(_levels.size()), GL_RGBA8, int(_size.x), int(_size.y));
        _sentLevels = 0, _sentRows = 0;
    }
    if (!_handle || _sentLevels == _levels.size()) return true;
    glBindTexture(GL_TEXTURE_2D, _handle);
    for (; _sentLevels < _levels.size(); ++_sentLevels, _sentRows = 0) {
        const Image& level = _levels[_sentLevels];
        while (_sentRows < level.height) {
            if (budget <= 0) return false;
            const int rows = std::clamp(budget / level.width, 1, level.height - _sentRows);
            SendRows(_sentLevels, 0, 0, level, _sentRows, rows);
            _sentRows += rows;
            budget -= rows * level.width;
        }
    }
    if (_restore) _levels.clear(), _sentLevels = 0;
    return true;
}

Image Texture::Read() const {
    Image image(int(_size.x), int(_size.y));
    const unsigned handle = Handle();
    if (!handle) return image;
    unsigned framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    glDeleteFramebuffers(1, &framebuffer);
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
    if (Open()) _cardHeight = 0;
    const int width = int(_size.x), height = int(_size.y);
    if (!_handle || (_cardHeight == height && _changedFrom == _changedTo)) return _handle;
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
    if (Open()) {
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, int(_size.x), int(_size.y));
        _isNew = _pixels != nullptr;
    }
    if (!_handle || !std::exchange(_isNew, false)) return _handle;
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
    if (!Open()) return _handle;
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

unsigned RenderTexture::Framebuffer() const { return Handle() ? _framebuffer : 0; }

int RenderTexture::Generation() const {
    Handle();
    return _context;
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
