// What both renderers reckon with: places, directions and colours, and pictures on surfaces.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstddef>

struct Vec {
    float x, y, z;

    Vec operator+(Vec other) const { return {x + other.x, y + other.y, z + other.z}; }
    Vec operator-(Vec other) const { return {x - other.x, y - other.y, z - other.z}; }
    Vec operator*(Vec other) const { return {x * other.x, y * other.y, z * other.z}; }
    Vec operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    void operator+=(Vec other) { *this = *this + other; }
};

inline float Dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec Cross(Vec a, Vec b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vec a) { return sqrtf(Dot(a, a)); }
inline Vec Unit(Vec a) { return a * (1 / sqrtf(std::max(Dot(a, a), 1e-20f))); }
inline Vec Mix(Vec a, Vec b, float share) { return a + (b - a) * share; }
inline float Mix(float a, float b, float share) { return a + (b - a) * share; }

inline float Smoothstep(float low, float high, float x) {
    x = std::clamp((x - low) / (high - low), 0.f, 1.f);
    return x * x * (3 - 2 * x);
}

struct Texture {
    int width, height;
    const float* texels;  // red, green, blue, cover

    // The colour at u, v (0..1), smooth between the texels.
    Vec At(float u, float v, float* cover = nullptr) const {
        float x = std::clamp(u * width - .5f, 0.f, width - 1.001f),
              y = std::clamp(v * height - .5f, 0.f, height - 1.001f);
        const int column = x, row = y;
        x -= column, y -= row;
        const float *upper = texels + 4 * ((size_t)row * width + column), *lower = upper + 4 * width;
        float sum[4];
        for (int i = 0; i < 4; i++) sum[i] = Mix(Mix(upper[i], upper[4 + i], x), Mix(lower[i], lower[4 + i], x), y);
        if (cover) *cover = sum[3];
        return {sum[0], sum[1], sum[2]};
    }
};
