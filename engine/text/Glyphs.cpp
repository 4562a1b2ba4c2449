/*
 * Turns glyph outlines into distance pictures and packs them into one shared texture. A request
 * goes through Outline, which flattens curves to straight pieces, then Draw, which measures
 * distances and decides inside from outside, then Sheet::Add, which finds a place and uploads the
 * texels. Drawing touches no shared state and so runs on workers; the sheet is changed only by the
 * thread that calls Prepare or Get. When the texture is full all glyphs are dropped and the
 * generation rises, so callers that keep glyphs must compare it.
 */
#include "engine/text/Glyphs.h"

#include <harfbuzz/hb-ot.h>
#include <harfbuzz/hb.h>

#include "engine/core/Workers.h"
#include "engine/render/Material.h"

namespace engine {

namespace {

constexpr int sizes[] = {20, 28, 40, 56, 80, 112};  // texels a text of size 1 takes
// Doubling from 256 meets 4096 exactly, so growing never passes the last height.
constexpr int sheetWidth = 2048, firstHeight = 256, lastHeight = 4096;
constexpr float flatness = 0.05f;  // texels by which a curve's pieces may miss it

// An eighth of the size, but at least 3 texels: size 20 gets 3, size 112 gets 14.
float ReachOf(int size) { return std::max(3.0f, float(size) / 8); }

struct Segment {
    Vec2 from, to;
};

// Collects an outline as straight pieces, in texels.
struct Pen {
    float scale;
    std::vector<Segment> segments;
    Vec2 at{0}, start{0};

    void LineTo(Vec2 to) {
        // Pieces without length are left out, because Distances divides by the squared length.
        if (to != at) segments.push_back({at, to});
        at = to;
    }
    void CurveTo(Vec2 a, Vec2 b, Vec2 to) {
        // The second differences bound how far the curve bends away from its chords.
        float bend = std::max(glm::length(at - 2.0f * a + b), glm::length(a - 2.0f * b + to));
        // A cubic cut into n pieces misses its chords by at most 0.75 * bend / n², which is solved
        // for n here. A bend of 1 texel gives the root of 15, so 4 pieces; a straight curve gets
        // 1.
        int pieces = std::clamp(int(std::ceil(std::sqrt(bend * 0.75f / flatness))), 1, 32);
        Vec2 from = at;
        for (int i = 1; i <= pieces; ++i) {
            float t = float(i) / float(pieces), u = 1 - t;
            // The last piece ends on the given point itself, so rounding can't leave a gap in the
            // contour.
            LineTo(i == pieces ? to : u * u * u * from + 3 * u * u * t * a + 3 * u * t * t * b + t * t * t * to);
        }
    }
};

Pen& ThePen(void* pen) { return *static_cast<Pen*>(pen); }

// The table of callbacks through which HarfBuzz writes an outline into a Pen. Quadratic curves
// need no entry, since HarfBuzz passes them on as cubic ones.
hb_draw_funcs_t* PenFunctions() {
    static hb_draw_funcs_t* functions = [] {
        auto* made = hb_draw_funcs_create();
        using State = hb_draw_state_t;
        hb_draw_funcs_set_move_to_func(
            made,
            [](hb_draw_funcs_t*, void* pen, State*, float x, float y, void*) {
                // Begins a contour without drawing; the start is kept for the closing line.
                ThePen(pen).at = ThePen(pen).start = Vec2(x, y) * ThePen(pen).scale;
            },
            nullptr, nullptr);
        hb_draw_funcs_set_line_to_func(
            made,
            [](hb_draw_funcs_t*, void* pen, State*, float x, float y, void*) {
                ThePen(pen).LineTo(Vec2(x, y) * ThePen(pen).scale);
            },
            nullptr, nullptr);
        hb_draw_funcs_set_cubic_to_func(
            made,
            [](hb_draw_funcs_t*, void* pen, State*, float ax, float ay, float bx, float by, float x, float y, void*) {
                float scale = ThePen(pen).scale;
                ThePen(pen).CurveTo(Vec2(ax, ay) * scale, Vec2(bx, by) * scale, Vec2(x, y) * scale);
            },
            nullptr, nullptr);
        hb_draw_funcs_set_close_path_func(
            made, [](hb_draw_funcs_t*, void* pen, State*, void*) { ThePen(pen).LineTo(ThePen(pen).start); }, nullptr,
            nullptr);
        hb_draw_funcs_make_immutable(made);
        return made;
    }();
    return functions;
}

std::vector<Segment> Outline(const Glyphs::Request& request) {
    // Font sets HarfBuzz to 1000 units for a text of size 1, so at size 40 a unit is 0.04 texels.
    Pen pen{.scale = float(request.size) / 1000, .segments = {}};
    if (hb_face_get_glyph_count(hb_font_get_face(request.font->shaped))) {
        hb_font_get_glyph_shape(request.font->shaped, request.glyph, PenFunctions(), &pen);
    } else {
        // A missing font: every letter is a frame.
        for (Box box : {Box{{60, 0}, {540, 700}}, Box{{480, 60}, {120, 640}}}) {
            pen.at = box.min * pen.scale;
            for (Vec2 corner : {Vec2(box.max.x, box.min.y), box.max, Vec2(box.min.x, box.max.y), box.min})
                pen.LineTo(corner * pen.scale);
        }
    }
    return std::move(pen.segments);
}

struct Drawn {
    Glyph glyph;
    int width = 0, height = 0;
    std::vector<uint8_t> texels;  // 0..255 for distances from -reach (outside) to reach
};

// Squared distances to the nearest outline piece, each piece looking only at its own surroundings.
std::vector<float> Distances(const std::vector<Segment>& outline, Vec2 corner, int width, int height, float reach) {
    // Starting at the squared reach caps every distance, so texels that no piece comes near count
    // as exactly reach away.
    std::vector<float> squares(size_t(width) * height, reach * reach);
    for (auto [from, to] : outline) {
        // Beyond this box the piece is farther away than reach and couldn't lower any value.
        Vec2 low = glm::min(from, to) - reach - corner, high = glm::max(from, to) + reach - corner;
        int left = std::max(0, int(low.x)), right = std::min(width, int(high.x) + 1);
        int bottom = std::max(0, int(low.y)), top = std::min(height, int(high.y) + 1);
        Vec2 way = to - from;
        float perLength = 1 / glm::dot(way, way);
        for (int y = bottom; y < top; ++y) {
            float dy = float(y) + 0.5f + corner.y - from.y;
            float* row = &squares[size_t(y) * width];
            for (int x = left; x < right; ++x) {
                float dx = float(x) + 0.5f + corner.x - from.x;
                // Where the texel's centre falls on the piece, from 0 at its start to 1 at its
                // end; past the ends the nearest point is the end itself.
                float along = std::min(std::max((dx * way.x + dy * way.y) * perLength, 0.0f), 1.0f);
                float ex = dx - along * way.x, ey = dy - along * way.y;
                row[x] = std::min(row[x], ex * ex + ey * ey);
            }
        }
    }
    return squares;
}

// Makes the distance picture of one glyph. It runs on workers, so it may use only the request and
// its own locals.
Drawn Draw(const Glyphs::Request& request) {
    Drawn drawn;
    drawn.glyph.texelSize = float(request.size);
    float reach = drawn.glyph.reach = ReachOf(request.size);
    auto outline = Outline(request);
    // A space has no outline: width and height stay 0, which tells Sheet::Add to reserve nothing.
    if (outline.empty()) return drawn;

    Vec2 low = outline[0].from, high = low;
    for (auto& segment : outline) low = glm::min(low, segment.to), high = glm::max(high, segment.to);
    // Whole texels, with room for the reach and one more, so the border is fully outside.
    Vec2 corner = glm::floor(low - reach - 1.0f);
    Vec2 size = glm::ceil(high + reach + 1.0f) - corner;
    drawn.glyph.offset = corner;
    int width = drawn.width = int(size.x), height = drawn.height = int(size.y);
    auto squares = Distances(outline, corner, width, height, reach);

    drawn.texels.resize(squares.size());
    std::vector<std::pair<float, int>> crossings;
    for (int y = 0; y < height; ++y) {
        float level = float(y) + 0.5f + corner.y;
        crossings.clear();
        for (auto [from, to] : outline)
            if ((from.y <= level) != (to.y <= level))
                crossings.emplace_back(from.x + (level - from.y) / (to.y - from.y) * (to.x - from.x),
                                       to.y > from.y ? 1 : -1);
        std::ranges::sort(crossings);
        size_t next = 0;
        int winding = 0;
        for (int x = 0; x < width; ++x) {
            float place = float(x) + 0.5f + corner.x;
            while (next < crossings.size() && crossings[next].first <= place) winding += crossings[next++].second;
            size_t at = size_t(y) * width + x;
            // Any winding but 0 is inside, so overlapping strokes stay filled, while a hole drawn
            // the other way round comes to 1 - 1 = 0.
            float distance = std::sqrt(squares[at]) * (winding ? 1.0f : -1.0f);
            // The outline itself becomes 128, reach inside 255 and reach outside 0. The cap in
            // Distances keeps the result within a byte.
            drawn.texels[at] = uint8_t(std::lround((distance / reach * 0.5f + 0.5f) * 255));
        }
    }
    return drawn;
}

struct RequestHash {
    size_t operator()(const Glyphs::Request& request) const {
        return std::hash<const void*>()(request.font) ^ (size_t(request.glyph) * 0x9E3779B97F4A7C15u) ^
               (size_t(request.size) << 20);
    }
};

// The picture, filled in rows from below.
class Sheet {
  public:
    std::unordered_map<Glyphs::Request, Glyph, RequestHash> glyphs;
    int generation = 1;

    Sheet() { Begin(); }

    void Add(const Glyphs::Request& request, const Drawn& drawn) {
        Glyph glyph = drawn.glyph;
        if (drawn.width) {
            // Reserve may start a new picture and clear the glyphs, so the entry is stored only
            // after it.
            Vec2 place = Reserve(drawn.width, drawn.height);
            _texture->Write(int(place.x), int(place.y), drawn.width, drawn.height, drawn.texels.data());
            glyph.texels = {place, place + Vec2(drawn.width, drawn.height)};
        }
        // Spaces are stored too, with empty texels, so they aren't drawn again.
        glyphs[request] = glyph;
    }

  private:
    struct Row {
        int bottom, height, used;
    };
    std::vector<Row> _rows;
    std::shared_ptr<ByteTexture> _texture;

    // Starts an empty picture under the same global name. Places handed out before no longer hold.
    void Begin() {
        _rows.clear();
        glyphs.clear();
        _texture = std::make_shared<ByteTexture>(sheetWidth, firstHeight);
        Material::SetGlobal("_Glyphs", TexturePtr(_texture));
    }

    // Finds a free place and returns its lower left corner. Rows lie on top of each other, and
    // each fills from the left.
    Vec2 Reserve(int width, int height) {
        for (Row& row : _rows)
            if (row.height >= height && row.height <= height + height / 4 + 2 && row.used + width <= sheetWidth) {
                row.used += width;
                return {row.used - width, row.bottom};
            }
        int bottom = _rows.empty() ? 0 : _rows.back().bottom + _rows.back().height;
        // Only a new row can overflow the picture. Starting over empties the rows, so the new one
        // lies at the bottom.
        if (bottom + height > lastHeight) {
            ++generation;
            Begin();
            bottom = 0;
        }
        while (bottom + height > int(_texture->Size().y)) _texture->Grow(int(_texture->Size().y) * 2);
        _rows.push_back({bottom, height, width});
        return {0, bottom};
    }
};

Sheet& TheSheet() {
    static auto& sheet = *new Sheet;
    return sheet;
}

}  // namespace

int Glyphs::SizeFor(float pixels) {
    // Small letters have strokes of a pixel or so: finer distances keep them even.
    constexpr float finer = 1.15f;
    // 34 pixels ask for 39.1 and take 40, 35 ask for 40.25 and take 56. Texts beyond the largest
    // size share it and are magnified.
    for (int size : sizes)
        if (float(size) >= pixels * finer) return size;
    return std::end(sizes)[-1];
}

void Glyphs::Prepare(std::span<const Request> requests) {
    // Kept between calls for its memory, so Prepare must not run twice at once.
    static std::vector<Request> missing;
    missing.clear();
    for (auto& request : requests)
        if (!TheSheet().glyphs.contains(request) && std::ranges::find(missing, request) == missing.end())
            missing.push_back(request);
    if (missing.empty()) return;
    // Made before the workers start, so they find the table ready.
    PenFunctions();
    std::vector<Drawn> drawn(missing.size());
    // Each worker writes only its own slot. The sheet is filled afterwards, on this thread, since
    // it has no lock.
    Workers::ForEach(missing.size(), [&](size_t i) { drawn[i] = Draw(missing[i]); });
    for (size_t i = 0; i < missing.size(); ++i) TheSheet().Add(missing[i], drawn[i]);
}

const Glyph& Glyphs::Get(const Request& request) {
    auto& glyphs = TheSheet().glyphs;
    if (auto found = glyphs.find(request); found != glyphs.end()) return found->second;
    TheSheet().Add(request, Draw(request));
    // Looked up anew because Add may have cleared the map. The reference holds until the picture
    // begins anew.
    return glyphs.at(request);
}

int Glyphs::Generation() { return TheSheet().generation; }

}  // namespace engine
