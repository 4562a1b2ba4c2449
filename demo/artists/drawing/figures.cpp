// People as the game's engine would draw them. After the shadows were measured, the picture is drawn in three passes:
// surfaces with their ink, creases, rims.
#include <vector>

#include "raster.h"

namespace {

// The records of ground/records.py, field by field.
struct Light {
    Vec sun, faceSun, lit, shade;
    float edge;
    Vec gloss, rims[2];
    float rimHeight, rimWidth;
};
enum Receives { Nothing, Hair, All, Locks };
enum Casts { OnHair = 1, OnAll = 2 };
struct Material {
    float unlit, alpha, pull, receives, casts, soft, rim, hair;
    float hull, skin, texture;  // drawn as ink behind its mesh; the skin's red; -1: none
};

struct Corner {
    Vec place, normal, lit, shade;
    float u, v, bias, gloss;
};

struct Frame {
    float view[4][4];  // from places to the picture, -1 to 1
    Vec head, body;    // what the shadows lie round
    float headReach, bodyReach, fold;
    float height, scale;  // of the whole picture in pixels; pixels of a centimetre at a distance of one
};

struct Figures {
    const Corner* corners;
    const int (*triangles)[3];
    const int* materialOf;
    int count;
    const Material* materials;
    const Texture* textures;

    const Material& MaterialOf(int triangle) const { return materials[materialOf[triangle]]; }
};

// How near to the light the first surface is, all round a place.
class Shadows {
  public:
    Shadows(const Figures& figures, Casts kind, Vec sun, Vec middle, float reach)
        : _towards(Unit(sun)),
          _right(Unit(Cross({0, 1, .01f}, _towards))),
          _up(Cross(_towards, _right)),
          _middle(middle),
          _scale(Size / (2 * reach)),
          _nearest((size_t)Size * Size, -1e9f) {
        for (int i = 0; i < figures.count; i++)
            if ((int)figures.MaterialOf(i).casts & kind) Add(figures, figures.triangles[i]);
    }

    // 1 where light falls, 0 in shadow. above: how far over the place that is asked, so that no surface shades itself.
    float LightAt(Vec place, float above) const {
        const Vec seen = Seen(place);
        const float x = seen.x - .5f, y = seen.y - .5f;
        const int column = floorf(x), row = floorf(y);
        if (column < 1 || row < 1 || column > Size - 3 || row > Size - 3) return 1;
        const float columns[4] = {1 - (x - column), 1, 1, x - column}, rows[4] = {1 - (y - row), 1, 1, y - row};
        float light = 0;
        for (int j = 0; j < 4; j++)
            for (int i = 0; i < 4; i++)
                if (_nearest[(row + j - 1) * Size + column + i - 1] < seen.z + above) light += columns[i] * rows[j];
        return Smoothstep(.3f, .7f, light / 9);
    }

  private:
    static constexpr int Size = 2048;

    Vec Seen(Vec place) const {
        const Vec way = place - _middle;
        return {Dot(way, _right) * _scale + Size / 2, Dot(way, _up) * _scale + Size / 2, Dot(way, _towards)};
    }

    void Add(const Figures& figures, const int (&triangle)[3]) {
        Vec seen[3];
        for (int i = 0; i < 3; i++) seen[i] = Seen(figures.corners[triangle[i]].place);
        EachPixel(seen, Size, 0, Size - 1, [&](int x, int y, float a, float b, float c) {
            float& nearest = _nearest[y * Size + x];
            nearest = std::max(nearest, a * seen[0].z + b * seen[1].z + c * seen[2].z);
        });
    }

    Vec _towards, _right, _up, _middle;
    float _scale;
    std::vector<float> _nearest;
};

// A surface in two tones.
class Shading {
  public:
    Shading(const Figures& figures, const Light& light, const Frame& frame)
        : _light(light),
          _sun(Unit(light.sun)),
          _uneven(frame.fold > 0),
          _hair(figures, OnHair, light.faceSun, frame.head, frame.headReach),
          _all(figures, OnAll, light.sun, frame.body, frame.bodyReach) {}

    Vec Colour(const Corner& at, const Material& material) const {
        if (material.unlit) return at.lit * (_light.lit * .8f + _light.shade * .2f);
        const bool face = (int)material.receives == Hair;
        const float strands = material.hair ? Strands(at.u) : 0;
        const float weave = material.hair || material.skin || face || !_uneven ? 0 : Weave(at.place);
        const float size = 1 / sqrtf(Dot(at.normal, at.normal) + 1e-9f);
        const float facing = Dot(at.normal, _sun) * size * .5f + .5f + at.bias + .035f * (strands + weave);
        const float edge = _light.edge;
        const float light = std::min(Smoothstep(edge - material.soft, edge + material.soft, facing),
                                     Shadow(at, at.normal * size, material));

        // Form within both tones: what faces the light is a little brighter, what turns far away deeper.
        const float brighter = .96f + .07f * Smoothstep(edge, .95f, facing) + .05f * strands + .04f * weave;
        const float deeper = .16f * Smoothstep(edge - .08f, edge - .36f, facing);
        Vec shade = at.shade * _light.shade * Vec{1 - deeper, 1 - deeper, 1 - deeper * .5f};
        if (face || material.skin)  // red glows at the edge of skin
            shade += Vec{1, -.6f, -.6f} *
                     (.04f * Smoothstep(edge - .10f, edge, facing) * Smoothstep(edge + .08f, edge, facing));
        Vec colour = Mix(shade, at.lit * _light.lit * brighter, light);

        const float gloss =
            Smoothstep(.46f, .54f, at.gloss + (at.gloss > .02f ? .30f * strands : 0)) * (.35f + .65f * light);
        colour = Mix(colour, Shining(colour), gloss * .85f);
        if (material.hair) colour = Mix(colour, at.shade * _light.shade * .93f, .75f * DrawnHair(at.u, at.v));
        return colour;
    }

  private:
    float Shadow(const Corner& at, Vec normal, const Material& material) const {
        switch ((int)material.receives) {
            case Hair: return _hair.LightAt(at.place, .25f);
            case All: return _all.LightAt(at.place + normal * 1.3f, .7f);
            case Locks: return _hair.LightAt(at.place + normal * .5f, .5f);
            default: return 1;
        }
    }

    // The edges of shadow and gloss run along the hair.
    static float Strands(float u) {
        return sinf(u * 3.1f) * .5f + sinf(u * 7.3f + 1) * .3f + sinf(u * 13.7f + 2) * .2f;
    }

    // Photographs show that cloth isn't even.
    static float Weave(Vec at) {
        return sinf(at.x * .33f + 1.8f * sinf(at.y * .24f + at.z * .2f)) * sinf(at.y * .19f - at.x * .16f + 1);
    }

    // Brighter, but still of the surface's own colour.
    Vec Shining(Vec colour) const {
        colour = colour * 1.25f + _light.gloss * .25f;
        return {std::min(colour.x, 1.f), std::min(colour.y, 1.f), std::min(colour.z, 1.f)};
    }

    // How much one of a few fine lines covers this place of a lock; each begins and ends somewhere else.
    static float DrawnHair(float u, float v) {
        u = u * .9f + 40;
        const float column = floorf(u);
        float chance = sinf(column * 12.9f) * 43.7f;
        chance -= floorf(chance);
        const float along = (v - (.15f + .5f * chance)) / (.25f + .3f * chance);
        if (chance >= .5f || along <= 0 || along >= 1) return 0;
        const float width = .07f * sinf(3.1416f * along);
        return Smoothstep(width, width * .4f, std::fabs(u - column - .5f));
    }

    const Light& _light;
    Vec _sun;
    bool _uneven;
    Shadows _hair, _all;
};

struct Picture {
    Picture(int width, int height, float* colours)
        : width(width),
          height(height),
          colours((Pixel*)colours),
          depth((size_t)width * height, Empty),
          rim((size_t)width * height) {}

    struct Pixel {
        Vec colour;
        float cover;
    };
    static constexpr float Empty = 1e6f;

    size_t Index(int x, int y) const {
        return (size_t)std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1);
    }

    int width, height;
    Pixel* colours;
    std::vector<float> depth;
    std::vector<char> rim;  // where light from behind may show
};

// One triangle as the picture shows it: pixels, and one by the distance.
struct Seen {
    int triangle;
    Vec corner[3];
};

constexpr int Threads = 3, BandHeight = 16;

// The triangles that each band of the picture shows, in their order: what is drawn later covers what is as near.
std::vector<std::vector<Seen>> Bands(const Figures& figures, const Frame& frame, const Picture& picture) {
    std::vector<std::vector<Seen>> bands((picture.height + BandHeight - 1) / BandHeight);
    const auto seen = [&](Vec place, Vec& to) {
        float at[4];
        for (int i = 0; i < 4; i++)
            at[i] = Dot({frame.view[i][0], frame.view[i][1], frame.view[i][2]}, place) + frame.view[i][3];
        to = {(at[0] / at[3] * .5f + .5f) * picture.width, (.5f - at[1] / at[3] * .5f) * picture.height, 1 / at[3]};
        return at[3] >= 1;
    };
    for (int i = 0; i < figures.count; i++) {
        Seen shown{i, {}};
        auto& [a, b, c] = shown.corner;
        const int(&triangle)[3] = figures.triangles[i];
        if (!seen(figures.corners[triangle[0]].place, a) || !seen(figures.corners[triangle[1]].place, b) ||
            !seen(figures.corners[triangle[2]].place, c))
            continue;
        const bool facesUs = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y) < 0;
        if (figures.MaterialOf(i).hull && facesUs) continue;  // of the ink only what looks away shows, round its mesh
        const int first = std::max(0.f, std::min({a.y, b.y, c.y})) / BandHeight;
        const int last = std::min(std::max({a.y, b.y, c.y}) / BandHeight, bands.size() - 1.f);
        for (int band = first; band <= last; band++) bands[band].push_back(shown);
    }
    return bands;
}

Corner Blend(const Corner& a, const Corner& b, const Corner& c, float ofA, float ofB, float ofC) {
    Corner blend;
    constexpr int Count = sizeof(Corner) / sizeof(float);
    for (int i = 0; i < Count; i++)
        ((float*)&blend)[i] = ofA * ((const float*)&a)[i] + ofB * ((const float*)&b)[i] + ofC * ((const float*)&c)[i];
    return blend;
}

void DrawTriangle(const Figures& figures, const Seen& seen, const Shading& shading, int firstRow, Picture& picture) {
    const Material& material = figures.MaterialOf(seen.triangle);
    const int(&triangle)[3] = figures.triangles[seen.triangle];
    const int lastRow = std::min(picture.height, firstRow + BandHeight) - 1;
    EachPixel(seen.corner, picture.width, firstRow, lastRow, [&](int x, int y, float a, float b, float c) {
        a *= seen.corner[0].z, b *= seen.corner[1].z, c *= seen.corner[2].z;
        const float distance = 1 / (a + b + c), drawn = distance - material.pull;
        const size_t pixel = (size_t)y * picture.width + x;
        if (drawn >= picture.depth[pixel]) return;
        Corner at = Blend(figures.corners[triangle[0]], figures.corners[triangle[1]], figures.corners[triangle[2]],
                          a * distance, b * distance, c * distance);
        float cover = material.alpha;
        if (material.texture >= 0) {
            float texel;
            const Vec colour = figures.textures[(int)material.texture].At(at.u, at.v, &texel);
            at.lit = at.lit * colour, at.shade = at.shade * colour;
            cover *= texel;
            if (cover < .02f) return;
        }
        auto& [colour, covered] = picture.colours[pixel];
        colour = Mix(colour, shading.Colour(at, material), cover);
        covered = std::max(covered, cover);
        if (cover > .5f) picture.depth[pixel] = drawn, picture.rim[pixel] = material.rim > 0;
    });
}

void DrawSurfaces(const Figures& figures, const Frame& frame, const Shading& shading, Picture& picture) {
    const auto bands = Bands(figures, frame, picture);
#pragma omp parallel for schedule(dynamic) num_threads(Threads)
    for (size_t band = 0; band < bands.size(); band++)
        for (const Seen& seen : bands[band]) DrawTriangle(figures, seen, shading, band * BandHeight, picture);
}

// How much of the surroundings of a pixel lies closely before it.
float Crease(const Picture& picture, int x, int y, float reach) {
    constexpr int Places = 14;
    const float depth = picture.depth[picture.Index(x, y)];
    float crease = 0;
    for (int i = 0; i < Places; i++) {
        const float away = reach / depth * (.15f + .85f * i / Places), angle = i * 2.4f + (x * 7 + y * 13) % 11 * .57f;
        const int right = away * cosf(angle), down = away * sinf(angle);
        const auto before = [&](int side) {
            return std::max(depth - picture.depth[picture.Index(x + side * right, y + side * down)], -3.f);
        };
        const float deep = before(1) + before(-1);  // opposite places together: a slope alone is no crease
        crease += Smoothstep(.15f, 1.5f, deep) * Smoothstep(10, 3, deep);
    }
    return crease / Places;
}

// What lies close behind an edge is darker and warmer, as if light didn't reach it.
void DrawCreases(const Frame& frame, Picture& picture) {
    const int width = picture.width, height = picture.height;
    std::vector<float> creases((size_t)width * height);
    const auto drawn = [&](size_t pixel) { return picture.depth[pixel] < Picture::Empty * .9f && picture.rim[pixel]; };
#pragma omp parallel for num_threads(Threads)
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (const size_t pixel = picture.Index(x, y); drawn(pixel))
                creases[pixel] = frame.fold * Crease(picture, x, y, 4.5f * frame.scale);
#pragma omp parallel for num_threads(Threads)
    for (int y = 2; y < height - 2; y++)
        for (int x = 2; x < width - 2; x++) {
            const size_t pixel = picture.Index(x, y);
            if (!drawn(pixel)) continue;
            float dark = 0;
            for (int row = -2; row <= 2; row++)
                for (int column = -2; column <= 2; column++) dark += creases[pixel + (long)row * width + column] / 25;
            Vec& colour = picture.colours[pixel].colour;
            colour = colour * Vec{1 - .6f * dark, 1 - dark, 1 - .75f * dark};
        }
}

// Light from behind falls on what has nothing beside it.
void DrawRim(Vec light, Vec towards, float width, Picture& picture) {
    if (light.x + light.y + light.z <= 0) return;
    constexpr float Behind = 2.2f;  // centimetres
    constexpr int Steps = 4;
#pragma omp parallel for num_threads(Threads)
    for (int y = 0; y < picture.height; y++)
        for (int x = 0; x < picture.width; x++) {
            const size_t pixel = picture.Index(x, y);
            if (!picture.rim[pixel]) continue;
            float rim = 0;
            for (int i = 1; i <= Steps; i++) {
                const float away = width * i / Steps;
                const size_t beside = picture.Index(x + towards.x * away, y - towards.y * away);
                const float deeper = picture.depth[beside] - picture.depth[pixel];
                rim = std::max(rim, Smoothstep(Behind, Behind * 2, deeper) * (1.15f - i * .25f));
            }
            Vec& colour = picture.colours[pixel].colour;
            colour += light * (colour * .65f + Vec{.35f, .35f, .35f}) * rim;
        }
}

}  // namespace

extern "C" void draw(const Corner* corners, int count, const int (*triangles)[3], const int* materialOf,
                     const Material* materials, const Texture* textures, const Light* light, const Frame* frame,
                     int width, int height, float* colours) {
    const Figures figures{corners, triangles, materialOf, count, materials, textures};
    Picture picture(width, height, colours);
    DrawSurfaces(figures, *frame, Shading(figures, *light, *frame), picture);
    if (frame->fold > 0) DrawCreases(*frame, picture);
    for (int side = 0; side < 2; side++)
        DrawRim(light->rims[side], Unit({side ? -1.f : 1.f, light->rimHeight, 0}), light->rimWidth * frame->height,
                picture);
}
