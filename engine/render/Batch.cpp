#include "engine/render/Batch.h"

#include "engine/render/BatchState.h"

namespace engine {

Batch::Batch() : _state(std::make_unique<State>()) {}
Batch::~Batch() = default;
Batch::Batch(Batch&&) noexcept = default;
Batch& Batch::operator=(Batch&&) noexcept = default;

Batch::State::~State() {
    if (isWaiting) gl::Forget(*this);
    gl::Forget(glDeleteBuffers, vertexBuffer, context);
    gl::Forget(glDeleteBuffers, indexBuffer, context);
    gl::Forget(glDeleteVertexArrays, vertexArray, context);
}

void Batch::Clear() {
    _state->BeforeChange();
    _state->vertices.clear();
    _state->indices.clear();
    _state->draws.clear();
    _state->runs.clear();
    _state->clip.reset();
    _state->changedFrom = 0, _state->changedTo = 0;
    _state->mustArrange = true;
}

void Batch::SetClip(const std::optional<Clip>& clip) { _state->clip = clip; }

namespace {

unsigned ContentsOf(const Vertex& vertex) {
    unsigned contents = vertex.halfSize.x > 0 ? HasBoxes : 0;
    if (vertex.fill == Fill::Picture) contents |= HasPictures;
    if (vertex.fill == Fill::Glyph) contents |= HasGlyphs;
    if (vertex.softness > 0 || vertex.border > 0) contents |= HasEdges;
    return contents;
}

// Writes the mesh's vertices as they stand in the batch, and tells what they contain.
unsigned Write(const Mesh& mesh, const Mat4& place, const Color& tint, Vertex* out) {
    unsigned contents = 0;
    bool isTinted = tint != Color(), isPlaced = place != Mat4(1);
    for (const Vertex& vertex : mesh.vertices) {
        *out = vertex;
        if (isPlaced) out->position = Vec3(place * Vec4(vertex.position, 1));
        if (isTinted) {
            const Color8& color = vertex.color;
            out->color =
                Color{color.r * tint.r / 255, color.g * tint.g / 255, color.b * tint.b / 255, color.a * tint.a / 255};
        }
        contents |= ContentsOf(vertex);
        ++out;
    }
    return contents;
}

bool CoversMuch(const Mesh& mesh) {
    constexpr float much = 500 * 500;
    constexpr size_t mostLooked = 64;  // a page of text is no single surface
    Vec2 low = mesh.vertices[0].position, high = low;
    for (auto& vertex : std::span(mesh.vertices).first(std::min(mesh.vertices.size(), mostLooked)))
        low = glm::min(low, Vec2(vertex.position)), high = glm::max(high, Vec2(vertex.position));
    return (high.x - low.x) * (high.y - low.y) > much;
}

}  // namespace

Batch::Part Batch::Add(const Mesh& mesh, const TexturePtr& texture, const MaterialPtr& material, const Mat4& place,
                       const Color& tint) {
    static const auto standard = std::make_shared<const Material>();
    const MaterialPtr& chosen = material ? material : standard;
    auto first = uint32_t(_state->vertices.size());
    Part part{first, uint32_t(mesh.vertices.size())};
    if (mesh.IsEmpty()) return {first, 0};
    _state->BeforeChange();

    _state->vertices.resize(first + part.count);
    unsigned contents = Write(mesh, place, tint, &_state->vertices[first]);
    _state->Changed(part);
    _state->mustArrange = true;

    // A shader that knows more kinds works longer on each pixel: what covers much of the screen stays
    // among its own kind.
    bool isLarge = CoversMuch(mesh);
    auto& draws = _state->draws;
    bool joins = !draws.empty() && draws.back().clip == _state->clip &&
                 (draws.back().contents == contents || !(isLarge || draws.back().isLarge)) &&
                 (draws.back().material == chosen || *draws.back().material == *chosen) &&
                 (!draws.back().texture || !texture || draws.back().texture == texture);
    if (!joins)
        draws.push_back({.material = chosen,
                         .texture = texture,
                         .clip = _state->clip,
                         .firstIndex = uint32_t(_state->indices.size())});
    auto& draw = draws.back();
    if (texture) draw.texture = texture;
    draw.contents |= contents;
    draw.isLarge |= isLarge;
    draw.vertexEnd = first + part.count;
    draw.indexCount += uint32_t(mesh.triangles.size());

    size_t at = _state->indices.size();
    _state->indices.resize(at + mesh.triangles.size());
    for (uint32_t corner : mesh.triangles) {
        const unsigned kind = ContentsOf(mesh.vertices[corner]);
        if (_state->runs.empty() || _state->runs.back().firstVertex != first || _state->runs.back().contents != kind)
            _state->runs.push_back({.firstVertex = first, .firstIndex = uint32_t(at), .contents = kind});
        _state->indices[at++] = first + corner;
        _state->runs.back().indexEnd = uint32_t(at);
    }
    for (auto& run : _state->RunsOf(part)) _state->Measure(run);
    return part;
}

bool Batch::Replace(Part part, const Mesh& mesh, const Mat4& place, const Color& tint) {
    if (mesh.vertices.size() != part.count || part.first + part.count > _state->vertices.size()) return false;
    if (!part.count) return true;
    _state->BeforeChange();
    unsigned contents = Write(mesh, place, tint, &_state->vertices[part.first]);
    _state->Changed(part);
    auto& draw = *std::ranges::upper_bound(_state->draws, part.first, {}, &State::Draw::vertexEnd);
    draw.contents |= contents;
    for (auto& run : _state->RunsOf(part)) {
        const State::Run before = run;
        _state->Measure(run);
        _state->mustArrange |= run != before;
    }
    return true;
}

bool Batch::IsEmpty() const { return _state->indices.empty(); }
int Batch::DrawCount() const { return int(_state->draws.size()); }

void Batch::State::Changed(Part part) {
    if (changedFrom == changedTo) changedFrom = part.first, changedTo = part.first;
    changedFrom = std::min(changedFrom, part.first);
    changedTo = std::max(changedTo, part.first + part.count);
}

// ---- Layers

std::span<Batch::State::Run> Batch::State::RunsOf(Part part) {
    return std::ranges::equal_range(runs, part.first, {}, &Run::firstVertex);
}

void Batch::State::Measure(Run& run) const {
    run.contents = 0;
    run.isClear = true;
    run.area = {Vec2(std::numeric_limits<float>::max()), Vec2(std::numeric_limits<float>::lowest())};
    for (uint32_t i = run.firstIndex; i < run.indexEnd; ++i) {
        const Vertex& vertex = vertices[indices[i]];
        run.contents |= ContentsOf(vertex);
        run.isClear &= vertex.color.a == 0;
        run.area = {glm::min(run.area.min, Vec2(vertex.position)), glm::max(run.area.max, Vec2(vertex.position))};
    }
}

namespace {

using Layers = std::span<const std::vector<const Batch::State::Run*>>;

// The one that the run can be drawn with, past those that it doesn't cover, counted from 1; 0: it needs a new one.
size_t FindLayer(const Batch::State::Run& run, Layers layers, bool isFlat) {
    // What is small isn't worth a layer without edges.
    constexpr float small = 200 * 200;
    const bool isSmall = run.area.Size().x * run.area.Size().y < small;
    const auto joins = [&](unsigned contents) {
        return contents == run.contents || (isSmall && contents == (run.contents | HasEdges));
    };
    const auto covers = [&](const Batch::State::Run* other) {
        const Box &a = run.area, &b = other->area;
        return !isFlat || (a.min.x < b.max.x && b.min.x < a.max.x && a.min.y < b.max.y && b.min.y < a.max.y);
    };
    size_t at = layers.size();
    while (at > 0 && !joins(layers[at - 1][0]->contents)) at = std::ranges::any_of(layers[at - 1], covers) ? 0 : at - 1;
    return at;
}

}  // namespace

// A shader that knows boxes and letters works for both on every pixel. So each run goes back to the
// layer of its kind; only where things lie on each other layers alternate.
// In space anything may cover anything: there only neighbours are drawn at once.
void Batch::State::Arrange() {
    layers.clear();
    arranged.clear();
    static std::vector<std::vector<const Run*>> open;  // the draw's layers; kept for their memory
    auto run = runs.begin();
    for (uint32_t i = 0; i < draws.size(); ++i) {
        size_t count = 0;
        const uint32_t end = draws[i].firstIndex + draws[i].indexCount;
        const Material& material = *draws[i].material;
        const bool mayBeLeftOut = material.Shader() == "Standard" && material.blend != Blend::Replace;
        for (; run != runs.end() && run->firstIndex < end; ++run) {
            if (run->isClear && mayBeLeftOut) continue;
            size_t at = FindLayer(*run, std::span(open).first(count), isFlat);
            if (at == 0) {
                at = ++count;
                if (open.size() < count) open.emplace_back();
                open[at - 1].clear();
            }
            open[at - 1].push_back(&*run);
        }
        for (auto& layer : std::span(open).first(count)) {
            const auto first = uint32_t(arranged.size());
            for (const Run* part : layer)
                arranged.insert(arranged.end(), indices.begin() + part->firstIndex, indices.begin() + part->indexEnd);
            layers.push_back({i, layer[0]->contents, first, uint32_t(arranged.size()) - first});
        }
    }
}

// ---- On the graphics card

void Batch::State::MakeBuffers() {
    context = gl::Context();
    vertexRoom = indexRoom = 0;
    changedFrom = 0, changedTo = uint32_t(vertices.size());
    mustArrange = true;
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    for (GLuint i = 0; i < 7; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribPointer(2, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(3, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv2)));
    glVertexAttribPointer(4, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, halfSize)));
    glVertexAttribPointer(5, 3, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, radius)));
    glVertexAttribIPointer(6, 2, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, fill)));
}

void Batch::State::Upload(bool flat) {
    if (context != gl::Context()) MakeBuffers();
    mustArrange |= isFlat != flat;
    isFlat = flat;
    glBindVertexArray(vertexArray);
    // New memory for a whole new content: the card may still be reading the old one.
    auto write = [](unsigned kind, size_t& room, size_t size, size_t from, size_t to, const void* data) {
        if (size > room || (from == 0 && to == size)) {
            if (size > room) room = size + size / 2;
            glBufferData(kind, GLsizeiptr(room), nullptr, GL_DYNAMIC_DRAW);
            from = 0, to = size;
        }
        glBufferSubData(kind, GLintptr(from), GLsizeiptr(to - from), static_cast<const char*>(data) + from);
    };
    if (changedTo > changedFrom) {
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
        write(GL_ARRAY_BUFFER, vertexRoom, vertices.size() * sizeof(Vertex), changedFrom * sizeof(Vertex),
              changedTo * sizeof(Vertex), vertices.data());
    }
    if (mustArrange && !indices.empty()) {
        Arrange();
        size_t size = arranged.size() * sizeof(uint32_t);
        write(GL_ELEMENT_ARRAY_BUFFER, indexRoom, size, 0, size, arranged.data());
    }
    changedFrom = changedTo = 0;
    mustArrange = false;
}

}  // namespace engine
