#include "engine/render/Draw.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/BatchState.h"
#include "engine/render/LargePicture.h"
#include "engine/render/RenderScale.h"
#include "engine/render/Screen.h"

namespace engine {

namespace {

Vec2 TargetSize(const View& view) {
    if (view.target) return view.target->Size();
    return Screen::Current() ? Screen::Current()->Size() : Vec2(1);
}

float renderScale = 1;

// What the window's calls draw into where it isn't the window itself.
const RenderTexturePtr& SmallPicture() {
    static auto& picture = *new RenderTexturePtr;
    const glm::ivec2 size(TargetSize({}) * renderScale);
    if (renderScale >= 1) picture = nullptr;
    else if (!picture || glm::ivec2(picture->Size()) != size) picture = std::make_shared<RenderTexture>(size.x, size.y);
    return picture;
}

// The view's area in pixels of what is really drawn into.
Box AreaOf(const View& view) {
    const Box area = view.PixelArea();
    return view.target ? area : Box{glm::round(area.min * renderScale), glm::round(area.max * renderScale)};
}

unsigned FramebufferOf(const View& view) {
    const RenderTexturePtr& target = view.target ? view.target : SmallPicture();
    return target ? target->Framebuffer() : gl::WindowFramebuffer();
}

// Makes the view's target the one drawn into. Returns its area in pixels.
Box Open(const View& view) {
    const Box area = AreaOf(view);
    glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(view));
    glViewport(int(area.min.x), int(area.min.y), int(area.Size().x), int(area.Size().y));
    return area;
}

void SetBlend(Blend blend) {
    if (blend == Blend::Replace) glDisable(GL_BLEND);
    else glEnable(GL_BLEND);
    switch (blend) {
        case Blend::Replace: break;
        case Blend::Normal: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
        case Blend::Additive: glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); break;
        case Blend::Multiply: glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE); break;
        case Blend::Screen: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR); break;
    }
}

// An upright box stays one under this matrix.
bool IsUpright(const Mat4& matrix) {
    return matrix[0][1] == 0 && matrix[1][0] == 0 && matrix[0][3] == 0 && matrix[1][3] == 0 && matrix[3][3] == 1;
}

// Whether the card's own clipping will do: for an upright box whose round corners and soft edges, if any, lie outside.
bool IsPlain(const std::optional<Clip>& clip, const Mat4& matrix) {
    if (!clip) return true;
    if (!IsUpright(matrix)) return false;
    const float edge = std::max(clip->radius, clip->softness);
    const Vec2 scale(matrix[0][0], matrix[1][1]), middle(matrix[3]);
    const Vec2 a = (-1.0f - middle) / scale, b = (1.0f - middle) / scale;
    const Vec2 low = glm::min(a, b) - clip->area.min, high = clip->area.max - glm::max(a, b);
    constexpr float rounding = 0.01f;
    return edge == 0 || std::min({low.x, low.y, high.x, high.y}) > edge - rounding;
}

// Clips on the card what the shader doesn't clip.
void Cut(const std::optional<Clip>& clip, const Mat4& matrix, const Box& target) {
    if (!clip || !IsPlain(clip, matrix)) return glDisable(GL_SCISSOR_TEST);
    auto pixel = [&](Vec2 place) {
        return glm::round(target.min + (Vec2(matrix * Vec4(place, 0, 1)) * 0.5f + 0.5f) * target.Size());
    };
    Vec2 a = pixel(clip->area.min), b = pixel(clip->area.max);
    Vec2 low = glm::min(a, b), size = glm::abs(b - a);
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(low.x), int(low.y), int(size.x), int(size.y));
}

// Reads a picture without looking for the right one of its smaller copies.
unsigned PlainSampler() {
    static unsigned sampler = 0;
    static int context = 0;
    if (std::exchange(context, gl::Context()) == gl::Context()) return sampler;
    glGenSamplers(1, &sampler);
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return sampler;
}

// Smaller copies serve what is shown at less than half its size. Looking for them takes processors that draw by
// themselves a third of their time.
bool NeedsCopies(const Batch::State& state, const Batch::State::Layer& layer, const Texture& picture, const View& view,
                 const Box& target) {
    const bool hasOwnWay = state.draws[layer.draw].material->Shader() != "Standard";
    if (hasOwnWay || !state.isFlat) return true;
    constexpr float mostTexels = 2;  // on a pixel
    const Vec2 scale = Vec2(view.matrix[0][0], view.matrix[1][1]) * 0.5f * target.Size();
    for (uint32_t i = layer.firstIndex; i < layer.firstIndex + layer.indexCount; i += 3) {
        const auto corner = [&](uint32_t at) -> const Vertex& { return state.vertices[state.arranged[i + at]]; };
        const Vertex &a = corner(0), &b = corner(1), &c = corner(2);
        const glm::mat2 pixels(Vec2(b.position - a.position) * scale, Vec2(c.position - a.position) * scale);
        const glm::mat2 texels((b.uv - a.uv) * picture.Size(), (c.uv - a.uv) * picture.Size());
        const glm::mat2 onPixel = texels * glm::inverse(pixels);
        if (!(glm::length(onPixel[0]) < mostTexels && glm::length(onPixel[1]) < mostTexels)) return true;
    }
    return false;
}

// Whether nothing of what lies behind shows through.
bool IsSolid(const Batch::State& state, const Batch::State::Layer& layer, const LargePicture* picture, const View& view,
             const Color& tint) {
    const Batch::State::Draw& draw = state.draws[layer.draw];
    if (draw.material->Shader() != "Standard" || draw.material->blend != Blend::Normal || tint.a < 1) return false;
    if (!IsPlain(draw.clip, view.matrix)) return false;
    if (layer.contents && !(layer.contents == HasPictures && picture && picture->IsSolid())) return false;
    return std::ranges::all_of(std::span(&state.arranged[layer.firstIndex], layer.indexCount), [&](uint32_t corner) {
        return state.vertices[corner].color.a == 255 && !state.vertices[corner].glow;
    });
}

// What a processor that draws by itself may spare.
struct Savings {
    bool copies = false;    // the picture's smaller ones
    bool blending = false;  // with what lies behind
};

void DrawOne(Batch::State::Draw& draw, const Batch::State::Layer& layer, const Material& material,
             const Texture* picture, const View& view, const Box& target, const Color& tint, Savings savings = {}) {
    // Of an empty area the soft edge would show.
    if (draw.clip && std::min(draw.clip->area.Size().x, draw.clip->area.Size().y) <= 0) return;
    const bool isPlain = IsPlain(draw.clip, view.matrix);
    const unsigned contents = layer.contents | (isPlain ? 0u : unsigned(HasClip));
    const Program*& program = draw.programs[contents];
    if (!program) program = &Program::Get(material, contents);
    program->Use(material, picture, savings.copies ? PlainSampler() : 0);
    SetBlend(savings.blending ? Blend::Replace : material.blend);
    Cut(draw.clip, view.matrix, target);
    glUniformMatrix4fv(program->matrix, 1, false, &view.matrix[0][0]);
    glUniform4f(program->tint, tint.r, tint.g, tint.b, tint.a);
    if (!isPlain) {
        Vec2 center = draw.clip->area.Center(), half = draw.clip->area.Size() * 0.5f;
        glUniform4f(program->clipBox, center.x, center.y, half.x, half.y);
        glUniform2f(program->clipEdge, std::min({draw.clip->radius, half.x, half.y}), draw.clip->softness);
    }
    glDrawElements(GL_TRIANGLES, GLsizei(layer.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(layer.firstIndex) * sizeof(uint32_t)));
}

}  // namespace

View View::Flat(Box box, RenderTexturePtr target) {
    return {.matrix = glm::ortho(box.min.x, box.max.x, box.min.y, box.max.y, -1000.0f, 1000.0f),
            .target = std::move(target),
            .area = {}};
}

Box View::PixelArea() const { return area == Box() ? Box{{0, 0}, TargetSize(*this)} : area; }

Vec2 View::ToPixels(Vec3 point) const {
    const Box place = PixelArea();
    Vec4 at = matrix * Vec4(point, 1);
    return place.min + (Vec2(at) / at.w * 0.5f + 0.5f) * place.Size();
}

// ---- What the window shows

namespace {

void ClearNow(const View& view, const Color& color) {
    Box area = Open(view);
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(area.min.x), int(area.min.y), int(area.Size().x), int(area.Size().y));
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glDepthMask(true);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void DrawNow(Batch::State& state, const View& view, const Color& tint) {
    // In space, things cover others that they don't touch when seen from the front.
    const Mat4& matrix = view.matrix;
    state.Upload(IsUpright(matrix) && matrix[2][0] == 0 && matrix[2][1] == 0 && matrix[2][3] == 0);
    // Textures that are made only now would change the target. Those that nobody sees needn't be made.
    for (auto& layer : state.layers) {
        const auto& draw = state.draws[layer.draw];
        if (draw.texture) draw.texture->Handle();
        draw.material->MakeTextures();
    }
    Box target = Open(view);
    glBindVertexArray(state.vertexArray);
    for (auto& layer : state.layers) {
        auto& draw = state.draws[layer.draw];
        if (draw.context != state.context) draw.context = state.context, draw.programs = {};
        const Texture* picture = draw.texture.get();
        const Savings savings{
            .copies = picture && picture->HasCopies() && !NeedsCopies(state, layer, *picture, view, target),
            .blending = IsSolid(state, layer, dynamic_cast<const LargePicture*>(picture), view, tint)};
        DrawOne(draw, layer, *draw.material, picture, view, target, tint, savings);
    }
}

}  // namespace

void gl::DrawAlone(Batch::State& batch, const View& view) {
    ClearNow(view, Color(0, 0, 0, 0));
    DrawNow(batch, view, {});
}

namespace {

struct Call {
    Batch::State* batch;  // none: clear with the colour
    View view;
    Color color;
    bool operator==(const Call&) const = default;
};

// The window's calls wait for the end of the frame.
struct Frame {
    std::vector<Call> calls, shown;
    size_t done = 0;  // calls that could not wait are carried out already
    uint64_t shownRevision = 0;
};
auto& frame = *new Frame;

void Note(const Call& call) {
    if (!call.batch && call.view.area == Box()) frame.calls.clear(), frame.done = 0;  // covers all before
    frame.calls.push_back(call);
    if (call.batch) call.batch->isWaiting = true;
}

}  // namespace

void gl::Flush() {
    if (!gl::Context()) return;
    while (frame.done < frame.calls.size()) {
        const Call& call = frame.calls[frame.done++];
        if (call.batch) DrawNow(*call.batch, call.view, call.color);
        else ClearNow(call.view, call.color);
    }
}

void gl::Forget(Batch::State& batch) {
    Flush();
    for (size_t i = frame.calls.size(); i-- > 0;) {
        if (frame.calls[i].batch != &batch) continue;
        frame.calls.erase(frame.calls.begin() + long(i));
        if (i < frame.done) --frame.done;
    }
    frame.shownRevision = 0;
}

bool gl::IsShown() { return frame.done == 0 && frame.shownRevision == gl::revision && frame.calls == frame.shown; }

void gl::EndFrame() {
    for (auto& call : frame.calls)
        if (call.batch) call.batch->isWaiting = false;
    std::swap(frame.calls, frame.shown);
    frame.calls.clear();
    frame.done = 0;
    frame.shownRevision = gl::revision;
}

void Clear(const View& view, const Color& color) {
    if (!view.target) return Note({nullptr, view, color});
    gl::Flush();
    if (gl::Context()) ClearNow(view, color);
}

void Draw(const Batch& batch, const View& view, const Color& tint) {
    auto& state = batch.Inside();
    if (state.indices.empty() || tint.a <= 0) return;
    if (!view.target) return Note({&state, view, tint});
    gl::Flush();
    if (gl::Context()) DrawNow(state, view, tint);
}

void Blit(const TexturePtr& source, const View& to, const Material& material) {
    if (!gl::Context() || !source) return;
    gl::Flush();
    static auto& whole = *new Batch([] {
        Mesh mesh;
        mesh.AddQuad({{-1, -1}, {1, 1}}, {{0, 0}, {1, 1}}, {.fill = Fill::Picture});
        Batch batch;
        batch.Add(mesh);
        return batch;
    }());
    source->Handle();
    const View view{.matrix = Mat4(1), .target = to.target, .area = to.area};
    Box area = Open(view);
    auto& state = whole.Inside();
    state.Upload(true);
    auto draw = state.draws[0];
    draw.programs = {};
    DrawOne(draw, state.layers[0], material, source.get(), view, area, {});
}

namespace {
void Copy(unsigned from, Box area, unsigned to, glm::ivec2 size) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glDisable(GL_SCISSOR_TEST);
    const glm::ivec2 low = area.min, high = area.max;
    glBlitFramebuffer(low.x, low.y, high.x, high.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}
}  // namespace

void gl::FinishWindow() {
    if (!gl::Context()) return;
    gl::Flush();
    if (const RenderTexturePtr& small = SmallPicture())
        Copy(small->Framebuffer(), {{0, 0}, small->Size()}, gl::WindowFramebuffer(), TargetSize({}));
}

float RenderScale() { return renderScale; }

void SetRenderScale(float scale) {
    if (renderScale == scale) return;
    gl::Flush();
    ++gl::revision;
    renderScale = scale;
}

RenderTexturePtr Grab(const View& from, float scale) {
    const Box area = AreaOf(from);
    const Vec2 size = area.Size() * scale;
    auto picture = RenderTexture::Temporary(int(size.x), int(size.y));
    if (!gl::Context()) return picture;
    gl::Flush();
    const unsigned to = picture->Framebuffer();
    Copy(FramebufferOf(from), area, to, picture->Size());
    return picture;
}

RenderTexturePtr Blurred(const TexturePtr& source, float radius) {
    // Every halving doubles the reach; what is left is set by the spread of the samples.
    int steps = std::clamp(int(std::ceil(std::log2(std::max(radius, 1.0f) / 2))), 1, 6);
    float spread = std::clamp(radius / float(2 << steps), 0.7f, 1.5f);
    Material down("BlurDown", Blend::Replace), up("BlurUp", Blend::Replace);
    down.Set("_Spread", spread);
    up.Set("_Spread", spread);
    std::vector<RenderTexturePtr> chain;
    Vec2 size = source->Size();
    TexturePtr from = source;
    for (int i = 0; i < steps; ++i) {
        size = glm::max(glm::floor(size * 0.5f), Vec2(1));
        chain.push_back(RenderTexture::Temporary(int(size.x), int(size.y)));
        Blit(from, {.target = chain.back()}, down);
        from = chain.back();
    }
    // A half-size picture is enough: nothing in it is sharp.
    for (int i = steps - 2; i >= 0; --i) {
        Blit(from, {.target = chain[size_t(i)]}, up);
        from = chain[size_t(i)];
    }
    return chain[0];
}

}  // namespace engine
