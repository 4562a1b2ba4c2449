// Which triangles of a model can be seen from outside: it is looked at from all round.
#include <vector>

#include "raster.h"

namespace {

constexpr int Size = 1200;  // of each view, in pixels

struct View {
    View(Vec towards, float scale) : towards(towards), right(Unit(Cross({0, 1, 0}, towards))), scale(scale) {}

    Vec At(Vec place) const {
        const Vec up = Cross(towards, right);
        return {Dot(place, right) * scale + Size / 2, Dot(place, up) * scale + Size / 2, Dot(place, towards)};
    }

    Vec towards, right;
    float scale;
};

}  // namespace

// The places lie round 0 and within half of `reach`. Seen is what stands in front somewhere, or so little `behind` that
// it could come before the other one, as it may be drawn nearer than it is.
extern "C" void visible(const Vec* places, const int (*triangles)[3], int count, int views, float reach, float behind,
                        unsigned char* seen) {
#pragma omp parallel for schedule(dynamic) num_threads(3)
    for (int i = 0; i < views; i++) {
        const float up = 1 - (2 * i + 1.f) / views, angle = i * 2.39996f,
                    aside = sqrtf(1 - up * up);  // evenly all round
        const View view({aside * cosf(angle), up, aside * sinf(angle)}, Size / reach);
        std::vector<float> front((size_t)Size * Size, -1e9f);
        const auto eachPixel = [&](int triangle, auto visit) {
            const auto [a, b, c] = triangles[triangle];
            const Vec corners[3] = {view.At(places[a]), view.At(places[b]), view.At(places[c])};
            EachPixel(corners, Size, 0, Size - 1, [&](int x, int y, float ofA, float ofB, float ofC) {
                visit(front[(size_t)y * Size + x], ofA * corners[0].z + ofB * corners[1].z + ofC * corners[2].z);
            });
        };
        for (int j = 0; j < count; j++)
            eachPixel(j, [](float& nearest, float near) { nearest = std::max(nearest, near); });
        for (int j = 0; j < count; j++)
            if (!seen[j]) eachPixel(j, [&](float nearest, float near) { seen[j] |= near > nearest - behind; });
    }
}
