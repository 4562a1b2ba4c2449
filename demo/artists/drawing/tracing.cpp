// Light for the places: sun, sky, lamps, two bounces, mirrors, wet ground, air. Embree finds what a ray meets.
#include <memory>

#include "rays.h"
#include "surfaces.h"

namespace {

struct Corner {
    Vec place, normal, colour;
    float u, v;
};
struct Lamp {
    Vec at, colour, direction;
    float inner, outer;  // cosines: within the first it is bright, beyond the second dark
    float radius, beam;
};
struct Surroundings {
    Vec sun, sunColour, sky, rest;
    float spread, air, wet, lamps;
};
struct Lens {
    Vec eye, right, up, forward;
    float spread;
};
struct Geometry {
    const Corner* corners;
    int cornerCount;
    const int (*triangles)[3];
    const int *surfaceOf, *layerOf;
    int count;
    const Surface* surfaces;
    const Texture* textures;

    const Surface& SurfaceOf(int triangle) const { return surfaces[surfaceOf[triangle]]; }
};
struct Pixel {
    Vec colour;
    float cover;
    Vec light, shine, air, normal;
    float distance;
};

constexpr float Sky = 1e5f;          // its distance
constexpr float LookingGlass = .8f;  // what mirrors as much shows nothing of its own
constexpr int Threads = 3;

float Brightness(Vec colour) { return .3f * colour.x + .55f * colour.y + .15f * colour.z; }
// At most this bright.
Vec Limited(Vec colour, float most) { return colour * std::min(1.f, most / std::max(Brightness(colour), 1e-3f)); }
Vec Mirrored(Vec direction, Vec normal) { return direction - normal * (2 * Dot(direction, normal)); }

// A direction near this one; spread 1: as light leaves chalk.
Vec Near(Vec direction, Random& random, float spread) {
    const float angle = 6.2831853f * random(), square = random() * spread * spread, radius = sqrtf(square);
    const Vec aside = Unit(Cross(std::fabs(direction.y) > .9f ? Vec{1, 0, 0} : Vec{0, 1, 0}, direction));
    const Vec off = aside * (radius * cosf(angle)) + Cross(direction, aside) * (radius * sinf(angle));
    return Unit(off + direction * sqrtf(std::max(0.f, 1 - square)));
}

class Place {
  public:
    Place(const Geometry& geometry, std::vector<Lamp> lamps, Texture sky, const Surroundings& around, int layers)
        : _geometry(geometry),
          _lamps(std::move(lamps)),
          _sky(sky),
          _around(around),
          _device(rtcNewDevice("threads=3")) {
        const auto target = [&](auto belongs) {
            const Triangles all{&geometry.corners->place, sizeof(Corner), geometry.cornerCount, geometry.triangles,
                                geometry.count};
            return std::make_unique<Target>(_device, all, belongs);
        };
        for (int layer = 0; layer < layers; layer++)
            _layers.push_back(target([&](int i) { return geometry.layerOf[i] == layer; }));
        _all = target([&](int i) { return geometry.SurfaceOf(i).Kind() != Pattern::Drops; });
    }
    ~Place() {
        _layers.clear();
        _all.reset();
        rtcReleaseDevice(_device);
    }

    Vec LightAt(Vec place, Vec normal, Random& random, int bounces) const;
    // What a ray from the eye finds in a layer is added to the pixel.
    void Look(int layer, Vec eye, Vec towards, Random& random, Pixel& pixel) const;

  private:
    Vec SkyAt(Vec towards) const {
        return _sky.At(atan2f(towards.x, -towards.z) / 6.2831853f + .5f,
                       acosf(std::clamp(towards.y, 0.f, 1.f)) / 1.57079633f);
    }
    bool Blocked(Vec from, Vec towards, float distance) const {
        return _all->Blocks(Ray(from, towards, .05f, distance));
    }

    // What the ray meets; false for the sky. Panes with drops bend it.
    bool Meet(const Target& target, Vec from, Vec& towards, Hit& hit, float nearest = .05f) const;
    float Touch(const RTCRayHit& ray, int triangle, Vec towards, Hit& hit) const;
    void AddPattern(const Surface& surface, int triangle, Hit& hit) const;

    Vec LampLight(Vec place, Vec normal, Random& random) const;
    Vec Seen(Vec from, Vec towards, Random& random, int bounces, bool byEye) const;
    Vec Mirror(const Hit& hit, Vec towards, Random& random) const;
    Vec Air(Vec eye, Vec towards, float distance, Random& random) const;
    Vec Beam(const Lamp& lamp, Vec eye, Vec towards, float distance) const;

    const Geometry& _geometry;
    std::vector<Lamp> _lamps;
    Texture _sky;
    Surroundings _around;
    RTCDevice _device;
    std::vector<std::unique_ptr<Target>> _layers;
    std::unique_ptr<Target> _all;  // but panes with drops
};

bool Place::Meet(const Target& target, Vec from, Vec& towards, Hit& hit, float nearest) const {
    float gone = 0;
    for (int panes = 0; panes < 12; panes++) {
        RTCRayHit ray{Ray(from, towards, nearest, 1e7f), {}};
        ray.hit.geomID = RTC_INVALID_GEOMETRY_ID;
        const int triangle = target.Meet(ray);
        if (triangle < 0) return false;
        const Surface& surface = _geometry.SurfaceOf(triangle);
        const float cover = Touch(ray, triangle, towards, hit);
        gone = hit.distance += gone;
        if (surface.Kind() == Pattern::Drops) {
            const Vec face = Unit({ray.hit.Ng_x, ray.hit.Ng_y, ray.hit.Ng_z});
            const Vec aside = Unit(Cross({0, 1, 0}, Dot(face, towards) > 0 ? face * -1 : face));
            towards = Unit(towards + Drops(hit, surface.size, aside));
        } else if (cover >= .5f) {
            AddPattern(surface, triangle, hit);
            return true;
        }
        from = hit.place;
        nearest = .05f;
    }
    return false;
}

// The surface as it would be without its pattern; how much it covers.
float Place::Touch(const RTCRayHit& ray, int triangle, Vec towards, Hit& hit) const {
    const Surface& surface = _geometry.SurfaceOf(triangle);
    const auto& [first, second, third] = _geometry.triangles[triangle];
    const Corner &a = _geometry.corners[first], &b = _geometry.corners[second], &c = _geometry.corners[third];
    const float ofB = ray.hit.u, ofC = ray.hit.v, ofA = 1 - ofB - ofC;
    const Vec face = Unit({ray.hit.Ng_x, ray.hit.Ng_y, ray.hit.Ng_z});
    const Vec normal = a.normal * ofA + b.normal * ofB + c.normal * ofC;
    hit.place = Vec{ray.ray.org_x, ray.ray.org_y, ray.ray.org_z} + towards * ray.ray.tfar;
    hit.distance = ray.ray.tfar;
    hit.normal = Dot(normal, normal) > .01f ? Unit(normal) : face;
    if (Dot(hit.normal, face) * Dot(face, towards) > 0)
        hit.normal = hit.normal * -1;  // it looks to where the ray comes from
    hit.u = ofA * a.u + ofB * b.u + ofC * c.u;
    hit.v = ofA * a.v + ofB * b.v + ofC * c.v;
    hit.colour = a.colour * ofA + b.colour * ofB + c.colour * ofC;
    hit.mirror = surface.mirror, hit.blur = surface.blur, hit.lights = surface.lights;
    hit.tone = 1, hit.emit = surface.emit;
    float cover = 1;
    if (surface.texture >= 0)
        hit.colour = hit.colour * _geometry.textures[(int)surface.texture].At(hit.u, hit.v, &cover);
    return cover * surface.alpha;
}

void Place::AddPattern(const Surface& surface, int triangle, Hit& hit) const {
    switch (surface.Kind()) {
        case Pattern::Planks: Planks(hit, surface.size); break;
        case Pattern::Tiles: Tiles(hit, surface.size); break;
        case Pattern::Bricks: Bricks(hit, surface.size); break;
        case Pattern::Puddles: Puddles(hit, surface.size); break;
        case Pattern::Windows: Windows(hit, surface, _geometry.surfaceOf[triangle], _around.lamps); break;
        case Pattern::Ribs: Ribs(hit, surface.size); break;
        case Pattern::Cloth: Cloth(hit, surface.size); break;
        default: break;
    }
    if (_around.wet > 0 && hit.normal.y > .95f && hit.place.y < 25) Wet(hit, _around.wet);
    if (surface.vary > 0) hit.tone *= 1 + surface.vary * Uneven(hit.place);
    hit.glow = hit.colour * (hit.emit * _around.lamps);
    hit.colour = hit.colour * hit.tone;
}

// Light that falls on a place: sun, one lamp, and what the surroundings throw back.
Vec Place::LightAt(Vec place, Vec normal, Random& random, int bounces) const {
    Vec light{};
    place += normal * .1f;
    if (Brightness(_around.sunColour) > 0) {
        const Vec sun = Near(_around.sun, random, _around.spread);
        const float facing = Dot(normal, sun);
        if (facing > 0 && !Blocked(place, sun, 1e7f)) light += _around.sunColour * facing;
    }
    light += LampLight(place, normal, random);
    return light + (bounces > 0 ? Seen(place, Near(normal, random, 1), random, bounces - 1, false) : _around.rest);
}

// One of the lamps stands for all: the likelier the more light it gives here.
Vec Place::LampLight(Vec place, Vec normal, Random& random) const {
    constexpr int Most = 96;
    const int count = std::min<int>(Most, _lamps.size());
    float gives[Most], sum = 0;
    for (int i = 0; i < count; i++) {
        const Lamp& lamp = _lamps[i];
        const Vec way = lamp.at - place;
        const float square = Dot(way, way), distance = sqrtf(square);
        gives[i] = Brightness(lamp.colour) * std::max(0.f, Dot(normal, way) / distance) *
                   Smoothstep(lamp.outer, lamp.inner, -Dot(way, lamp.direction) / distance) * 1e4f /
                   std::max(square, 900.f);
        sum += gives[i];
    }
    if (sum <= 1e-5f) return {};
    float chance = random() * sum;
    int chosen = 0;
    while (chosen < count - 1 && (chance -= gives[chosen]) > 0) chosen++;
    const Lamp& lamp = _lamps[chosen];
    const Vec way = lamp.at + Vec{random() - .5f, random() - .5f, random() - .5f} * (2 * lamp.radius) - place;
    const float distance = Length(way);
    if (Blocked(place, way * (1 / distance), distance - lamp.radius * 1.8f - 1)) return {};
    return lamp.colour * (sum / Brightness(lamp.colour));
}

// The light that comes from a direction: to the eye by a mirror, or to another surface.
Vec Place::Seen(Vec from, Vec towards, Random& random, int bounces, bool byEye) const {
    Hit hit;
    if (!Meet(*_all, from, towards, hit)) return byEye ? SkyAt(towards) : SkyAt(towards) * _around.sky;
    const Vec glow = byEye ? hit.glow : Limited(hit.glow * hit.lights, 5);
    const int samples = byEye ? 4 : 1;  // a mirror has to be clear
    Vec light{};
    for (int i = 0; i < samples; i++) light += LightAt(hit.place, hit.normal, random, bounces);
    return glow + hit.colour * light * (1.f / samples);
}

// What shines on a surface: the more, the flatter one looks at it.
Vec Place::Mirror(const Hit& hit, Vec towards, Random& random) const {
    const float flat = std::max(0.f, 1 + Dot(towards, hit.normal));
    const float share = hit.mirror >= LookingGlass ? hit.mirror : hit.mirror * (.25f + .75f * flat * flat);
    const Vec mirrored = Near(Unit(Mirrored(towards, hit.normal)), random, hit.blur);
    return Limited(Seen(hit.place + hit.normal * .1f, mirrored, random, 1, true), hit.blur > .03f ? 2.5f : 8.f) * share;
}

// Sunbeams, and the beams of lamps.
Vec Place::Air(Vec eye, Vec towards, float distance, Random& random) const {
    Vec air{};
    if (_around.air > 0) {
        const float deep = std::min(distance, 2500.f);
        if (!Blocked(eye + towards * (deep * random()), _around.sun, 1e7f))
            air += _around.sunColour * (_around.air * deep * 1e-3f);
    }
    for (const Lamp& lamp : _lamps)
        if (lamp.beam > 0) air += Beam(lamp, eye, towards, distance);
    return air;
}

// The brighter, the nearer the ray passes the beam's axis.
Vec Place::Beam(const Lamp& lamp, Vec eye, Vec towards, float distance) const {
    const Vec way = eye - lamp.at;
    const float along = Dot(towards, lamp.direction), onRay = Dot(towards, way), onAxis = Dot(lamp.direction, way);
    const float across = std::max(1 - along * along, .02f);
    const Vec nearest = eye + towards * std::clamp((along * onAxis - onRay) / across, 0.f, distance);
    const float far = std::max(Dot(nearest - lamp.at, lamp.direction), 0.f);  // from the lamp
    const Vec off = nearest - (lamp.at + lamp.direction * far);
    const float wide = lamp.radius + far * sqrtf(1 / (lamp.outer * lamp.outer) - 1);
    const float inside = expf(-2.2f * Dot(off, off) / (wide * wide));
    return lamp.colour *
           (lamp.beam * inside * 60 / (60 + wide) * Smoothstep(0, 30, far) / (1 + far * .0012f) / sqrtf(across));
}

void Place::Look(int layer, Vec eye, Vec towards, Random& random, Pixel& pixel) const {
    Hit hit;
    bool met = Meet(*_layers[layer], eye, towards, hit, 5);
    if (!met && layer > 0) return;
    for (int i = 0; i < 12 && met && hit.mirror >= LookingGlass; i++) {  // what stands in it is the picture
        const Hit glass = hit;
        towards = Unit(Mirrored(towards, glass.normal));
        met = Meet(*_all, glass.place + glass.normal * .1f, towards, hit);
        hit.colour = hit.colour * glass.colour * .95f, hit.glow = hit.glow * glass.colour,
        hit.distance += glass.distance;
    }
    const float distance = met ? std::min(hit.distance, Sky) : Sky;
    pixel.cover++;
    pixel.distance += distance;
    if (met) {
        pixel.colour += hit.colour;
        pixel.normal += hit.normal;
        pixel.light += LightAt(hit.place, hit.normal, random, 2);
        pixel.shine += hit.glow;
        if (hit.mirror > 0) pixel.shine += Mirror(hit, towards, random);
    } else {
        pixel.shine += SkyAt(towards);
    }
    pixel.air += Air(eye, towards, distance, random);
}

// The mean of what all rays found.
void Average(Pixel& pixel, int samples) {
    const float share = 1 / std::max(pixel.cover, 1.f);
    for (Vec* sum : {&pixel.colour, &pixel.light, &pixel.shine, &pixel.air, &pixel.normal}) *sum = *sum * share;
    pixel.distance *= share;
    pixel.cover /= samples;
}

}  // namespace

// Pictures of the layers one by one (-1: lit by all, seen by none), and the light that falls on the probes, each a
// place and a direction.
extern "C" void trace(const Geometry* geometry, const Lamp* lamps, int lampCount, const Texture* sky,
                      const Surroundings* around, const Lens* lens, int width, int height, int samples, int layers,
                      Pixel* pixels, const Vec (*probes)[2], int probeCount, Vec* falling) {
    const Place place(*geometry, {lamps, lamps + lampCount}, *sky, *around, layers);
#pragma omp parallel for schedule(dynamic) num_threads(Threads)
    for (int row = 0; row < height * layers; row++)
        for (int x = 0; x < width; x++) {
            const int layer = row / height, y = row % height;
            Pixel& pixel = pixels[(size_t)row * width + x];
            for (int i = 0; i < samples; i++) {
                Random random(unsigned((y * width + x) * 64 + i) * 9781u + layer);
                random();
                const float right = (x + random()) / width * 2 - 1, up = 1 - (y + random()) / height * 2;
                const Vec aside =
                    lens->right * (right * lens->spread * width / height) + lens->up * (up * lens->spread);
                place.Look(layer, lens->eye, Unit(lens->forward + aside), random, pixel);
            }
            Average(pixel, samples);
        }
#pragma omp parallel for num_threads(Threads)
    for (int i = 0; i < probeCount; i++) {
        constexpr int Samples = 600;
        Random random(unsigned(i + 1) * 7919u);
        for (int j = 0; j < Samples; j++)
            falling[i] += place.LightAt(probes[i][0], probes[i][1], random, 2) * (1.f / Samples);
    }
}
