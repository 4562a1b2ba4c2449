// What a place consists of, and how patterns change it where a ray meets it.
#pragma once
#include "random.h"

// As PATTERNS in tracing.py.
enum class Pattern { Plain, Planks, Tiles, Bricks, Puddles, Windows, Drops, Ribs, Cloth };

// The record of ground/records.py, field by field, and which texture is on it (-1: none).
struct Surface {
    float emit, lights, mirror, blur, pattern, size, vary, alpha, texture;
    Pattern Kind() const { return Pattern(int(pattern)); }
};

struct Hit {
    Vec place, normal, colour, glow;
    float u, v;  // centimetres on the surface, or 0 to 1 on its texture
    float distance, mirror, blur, lights;
    float tone, emit;  // how bright its own colour is here, and how much it glows
};

// How near a place in a field (0 to 1) is to the field's edge.
inline float ToEdge(float x) { return std::min(x, 1 - x); }

inline void Planks(Hit& hit, float size) {
    const float across = hit.u / size;
    const int plank = floorf(across), piece = floorf(hit.v / (size * 13) + Dice(plank, 7));
    const float grain = Noise(hit.u * .9f, hit.v * .05f, plank * 9.f) - .5f;
    hit.tone = .80f + .30f * Dice(plank, piece) + .10f * grain;
    hit.tone *= 1 - .55f * Smoothstep(.035f, .01f, ToEdge(across - plank));
}

inline void Tiles(Hit& hit, float size) {
    const float x = hit.u / size, y = hit.v / size;
    const int column = floorf(x), row = floorf(y);
    hit.tone = .94f + .10f * Dice(column, row);
    hit.tone *= 1 - .35f * Smoothstep(.022f, .008f, std::min(ToEdge(x - column), ToEdge(y - row)));
    hit.mirror *= .7f + .3f * Dice(row, column);
}

inline void Bricks(Hit& hit, float size) {
    constexpr float Long = 2.6f;
    const float y = hit.v / size * Long;
    const int row = floorf(y);
    const float x = hit.u / size + .5f * (row & 1);
    const int column = floorf(x);
    const float toJoint = std::min(ToEdge(x - column) * Long, ToEdge(y - row));
    hit.tone = Mix(.74f + .42f * Dice(column, row), .62f, Smoothstep(.10f, .05f, toJoint));
}

inline void Puddles(Hit& hit, float size) {
    const float x = hit.place.x, z = hit.place.z;
    const float uneven = .65f * Noise(x / size, 3, z / size) + .35f * Noise(x / size * 3.1f, 5, z / size * 3.1f);
    const float water = Smoothstep(.44f, .56f, uneven);
    hit.tone = (1 - .45f * water) * (.92f + .16f * Noise(x * .6f, 1, z * .6f));
    hit.mirror *= .22f + .78f * water;
    hit.blur *= 1 - .9f * water;
}

// Some are lit: as many as the surface's `lights` says, in a colour of their own.
inline void Windows(Hit& hit, const Surface& surface, int house, float lamps) {
    float x = hit.u / surface.size, y = hit.v / surface.size * .8f;
    const int column = floorf(x), row = floorf(y);
    x -= column, y -= row;
    const float pane = Smoothstep(.2f, .24f, ToEdge(x)) * Smoothstep(.24f, .28f, ToEdge(y));
    hit.tone = 1 - .3f * pane;
    hit.lights = 1;
    if (pane <= 0 || Dice(column, row, house) >= surface.lights) {
        hit.emit = 0;
        return;
    }
    const Vec light = Mix(Vec{1.f, .72f, .38f}, Vec{1.f, .92f, .72f}, Dice(row, column));
    hit.colour = Mix(hit.colour, light, pane * std::min(1.f, lamps));
    hit.emit *= pane * (.5f + .5f * Dice(column, row, 5));
}

// Rain on a pane, in three sizes: every drop shows the world upside down. How it bends a ray.
inline Vec Drops(const Hit& hit, float size, Vec aside) {
    constexpr float Sizes[] = {1, .45f, .2f};
    for (int i = 0; i < 3; i++) {
        const float field = size * Sizes[i], high = i ? 1 : 2;  // the largest run down
        float x = hit.u / field, y = hit.v / field / high;
        const int column = floorf(x), row = floorf(y);
        x -= column + .3f + .4f * Dice(column, row, i);
        y = (y - row - .3f - .4f * Dice(row, column, i)) * high;
        const bool there = Dice(column, row, i + 4) < .55f;
        const float radius = std::max(there * (.10f + .2f * Dice(column, row, i + 9)), 1e-3f);
        const float away = sqrtf(x * x + y * y * (y > 0 ? .45f : 1)) / radius;
        if (away < 1) return (aside * x + Vec{0, 1, 0} * y) * (-.9f / radius * away);
    }
    return {};
}

// Upright waves: the normal turns to and fro.
inline void Waves(Hit& hit, float high, float phase) {
    hit.normal = Unit(hit.normal + Unit(Cross(hit.normal, {0, 1, .01f})) * (high * sinf(phase)));
}

inline void Ribs(Hit& hit, float size) {
    const float phase = hit.u / size * 6.2832f;
    Waves(hit, .5f, phase);
    hit.tone = .92f + .08f * sinf(phase);
}

inline void Cloth(Hit& hit, float size) {
    Waves(hit, .75f, hit.u / size * 6.2832f + 2.2f * Noise(hit.u / size * .7f, hit.v / size * .12f, 3));
}

// After rain there are puddles on the ground, and a gleam on all the rest.
inline void Wet(Hit& hit, float wet) {
    const float x = hit.place.x, z = hit.place.z;
    const float water = Smoothstep(.42f, .56f, .65f * Noise(x / 120, 3, z / 90) + .35f * Noise(x / 37, 5, z / 30));
    hit.mirror = std::max(hit.mirror, wet * (.35f + .65f * water));
    hit.blur = .10f - .09f * water;
    hit.tone *= .72f - .2f * water;
}

// A painter's uneven colour.
inline float Uneven(Vec at) {
    return Noise(at.x * .021f, at.y * .021f, at.z * .021f) + .6f * Noise(at.x * .09f, at.y * .06f, at.z * .09f) - .8f;
}
