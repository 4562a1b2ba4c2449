#include "engine/model/FigurePicture.h"

#include "engine/render/Gl.h"

namespace engine {

namespace {

constexpr float room = 1;  // metres before and behind a figure's middle whose distance it knows

template <class T>
void Attribute(unsigned at, int parts, unsigned type, size_t place) {
    glEnableVertexAttribArray(at);
    glVertexAttribPointer(at, parts, type, type == GL_UNSIGNED_BYTE, sizeof(T), reinterpret_cast<const void*>(place));
}

template <class T>
unsigned Buffer(unsigned kind, const std::vector<T>& data) {
    unsigned buffer = 0;
    glGenBuffers(1, &buffer);
    glBindBuffer(kind, buffer);
    glBufferData(kind, GLsizeiptr(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
    return buffer;
}

unsigned Framebuffer(unsigned colors, unsigned depth) {
    unsigned framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colors, 0);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth, 0);
    return framebuffer;
}

}  // namespace

FigurePicture::Layer::Layer(Vec2 size, unsigned format) : _format(format) {
    _size = size;
    _filter = Filter::Point;
}

unsigned FigurePicture::Layer::Handle() const {
    if (Open()) glTexStorage2D(GL_TEXTURE_2D, 1, _format, int(_size.x), int(_size.y));
    return _handle;
}

FigurePicture::FigurePicture(Vec2 size, float sharpness) : _sharpness(sharpness) {
    _size = glm::max(glm::round(size * sharpness), Vec2(1));
    _colors = std::make_shared<Layer>(_size, GL_RGBA8);
    _depth = std::make_shared<Layer>(_size, GL_DEPTH_COMPONENT16);
    _mask = std::make_shared<Layer>(_size, GL_DEPTH_COMPONENT16);
}

FigurePicture::~FigurePicture() {
    for (const unsigned framebuffer : {_colorsFramebuffer, _framebuffer})
        gl::Forget(glDeleteFramebuffers, framebuffer, _context);
    for (const unsigned buffer : {_corners, _paints, _triangles}) gl::Forget(glDeleteBuffers, buffer, _context);
    gl::Forget(glDeleteVertexArrays, _vertexArray, _context);
}

void FigurePicture::Show(std::shared_ptr<Figure> figure, const Mat4& matrix, const Light& light,
                         const Material& finish) {
    ++gl::revision;
    _figure = std::move(figure), _matrix = matrix, _light = light, _finish = finish;
    _isNew = true;
    _area = AreaOf(*_figure, _matrix);
}

Box FigurePicture::AreaOf(const Figure& figure, const Mat4& matrix, float reach) {
    Box area{Vec2(1), Vec2(-1)};
    const auto [low, high] = figure.Bounds();
    for (int i = 0; i < 8; ++i) {
        const Vec4 at = matrix * Vec4(i & 1 ? low.x : high.x, i & 2 ? low.y : high.y, i & 4 ? low.z : high.z, 1);
        if (at.w <= 0) {  // beside the eye
            area = {Vec2(-reach), Vec2(reach)};
            break;
        }
        area = {glm::min(area.min, Vec2(at) / at.w), glm::max(area.max, Vec2(at) / at.w)};
    }
    return {glm::clamp(area.min, -reach, reach) * 0.5f + 0.5f, glm::clamp(area.max, -reach, reach) * 0.5f + 0.5f};
}

unsigned FigurePicture::Handle() const {
    if (Open()) Make();
    if (!_handle || !std::exchange(_isNew, false)) return _handle;
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glViewport(0, 0, int(_size.x), int(_size.y));
    _figure->Skin();
    DrawColors();
    DrawLines();
    return _handle;
}

void FigurePicture::Make() const {
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, int(_size.x), int(_size.y));
    _colorsFramebuffer = Framebuffer(_colors->Handle(), _depth->Handle());
    _framebuffer = Framebuffer(_handle, _mask->Handle());
    _vertexArray = _corners = _paints = _triangles = 0;
    _model = nullptr;
    _isNew = _figure != nullptr;
}

void FigurePicture::MakeBuffers() const {
    _model = &_figure->GetModel();
    for (const unsigned* buffer : {&_corners, &_paints, &_triangles}) glDeleteBuffers(1, buffer);
    glDeleteVertexArrays(1, &_vertexArray);
    glGenVertexArrays(1, &_vertexArray);
    glBindVertexArray(_vertexArray);
    using Corner = Figure::Corner;
    _corners = Buffer<Corner>(GL_ARRAY_BUFFER, {});
    Attribute<Corner>(0, 3, GL_FLOAT, offsetof(Corner, place));
    Attribute<Corner>(1, 1, GL_FLOAT, offsetof(Corner, light));
    Attribute<Corner>(2, 2, GL_FLOAT, offsetof(Corner, pattern));
    using Paint = Model::Paint;
    _paints = Buffer(GL_ARRAY_BUFFER, _model->paints);
    Attribute<Paint>(3, 4, GL_UNSIGNED_BYTE, offsetof(Paint, lit));
    Attribute<Paint>(4, 4, GL_UNSIGNED_BYTE, offsetof(Paint, shade));
    Attribute<Paint>(5, 4, GL_UNSIGNED_BYTE, offsetof(Paint, style));
    _triangles = Buffer(GL_ELEMENT_ARRAY_BUFFER, _model->triangles);
    _materials.assign(_model->parts.size(), Material("Figure"));
    for (size_t i = 0; i < _materials.size(); ++i) {
        const Model::Part& part = _model->parts[i];
        _materials[i].Enable("HAIR", part.isHair);
        _materials[i].Enable("DRAWN", part.isDrawn);
        _materials[i].Enable("TEXTURED", part.texture != nullptr);
    }
}

float FigurePicture::Distance() const {
    const auto [low, high] = _figure->Bounds();
    return std::max((_matrix * Vec4((low + high) * 0.5f, 1)).w, 0.1f);
}

float FigurePicture::Centimetre() const {
    return _size.y * 0.5f * glm::length(Vec3(_matrix[0][1], _matrix[1][1], _matrix[2][1])) / Distance() * 0.01f;
}

void FigurePicture::DrawColors() const {
    if (_model != &_figure->GetModel()) MakeBuffers();
    glBindVertexArray(_vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, _corners);
    const auto corners = std::as_bytes(_figure->Corners());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size()), corners.data(), GL_STREAM_DRAW);

    glBindFramebuffer(GL_FRAMEBUFFER, _colorsFramebuffer);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(true);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    constexpr float smallHead = 250, head = 25;  // pixels that a head is high; centimetres
    const bool isFar = Centimetre() / _sharpness * head < smallHead;
    for (size_t i = 0; i < _model->parts.size(); ++i) {
        const Model::Part& part = _model->parts[i];
        // What lies on a surface keeps its distance: its edges are no lines.
        glDepthMask(!part.isDrawn);
        if (part.hasBacks) glDisable(GL_CULL_FACE);
        else glEnable(GL_CULL_FACE);
        _materials[i].Set("_Room", Vec4(Distance(), room, 0, 0));
        const Program& program = Program::Get(_materials[i], 0);
        program.Use(_materials[i], part.texture.get());
        glUniformMatrix4fv(program.matrix, 1, false, &_matrix[0][0]);
        const auto [first, count] = isFar ? part.far : part.near;
        glDrawElements(GL_TRIANGLES, GLsizei(count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * sizeof(uint32_t)));
    }
    glDisable(GL_CULL_FACE);
}

void FigurePicture::DrawLines() const {
    constexpr float lineWidth = 0.05f, edgeWidth = 0.4f, shadowLength = 1;  // centimetres
    const Vec2 pixel = 1.0f / _size, centimetre = Centimetre() * pixel;
    const float line = std::max(std::round(lineWidth * Centimetre()), std::ceil(_sharpness));
    _finish.Set("_Colors", TexturePtr(_colors));
    _finish.Set("_Depth", TexturePtr(_depth));
    _finish.Set("_Area", Vec4(_area.min, _area.max));
    _finish.Set("_Pixel", Vec4(pixel * line, 2 * room * 100, 0));
    _finish.Set("_Towards", Vec4(glm::normalize(_light.behindFrom) * edgeWidth * centimetre,
                                 Vec2(0.25f, 1) * shadowLength * centimetre));
    _finish.Set("_Behind", _light.behind);
    _finish.Set("_Air", _light.tint);
    // The depth test leaves out what is empty. It needs a copy: what is read can't be tested at the same time.
    const int width = int(_size.x), height = int(_size.y);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _colorsFramebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glDepthFunc(GL_GREATER);
    glDepthMask(false);
    glClear(GL_COLOR_BUFFER_BIT);
    Program::Get(_finish, 0).Use(_finish, nullptr);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glDisable(GL_DEPTH_TEST);
}

}  // namespace engine
