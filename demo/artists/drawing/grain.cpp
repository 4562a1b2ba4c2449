// Takes the grain out of traced light.
#include <vector>

#include "vectors.h"

namespace {

struct Guide {
    Vec normal;
    float distance, cover;
};

float Brightness(Vec colour) { return .3f * colour.x + .55f * colour.y + .15f * colour.z; }

// How much a neighbour belongs to the same surface and the same light.
float Alike(const Guide& a, const Guide& b, Vec colourA, Vec colourB, float step, float tone) {
    const float facing = powf(std::max(0.f, Dot(a.normal, b.normal)), 16) + 1e-4f;
    const float deeper = std::fabs(a.distance - b.distance) / (a.distance * .012f * step + 1);
    const float first = Brightness(colourA), second = Brightness(colourB);
    return facing * expf(-deeper - std::fabs(first - second) / (tone * (first + second + .05f)));
}

}  // namespace

// Each round takes the mean of 25 places, twice as far apart as before. tone: how much their light may differ.
extern "C" void smooth(int width, int height, Vec* picture, const Guide* guides, int rounds, float tone) {
    constexpr float Share[3] = {.375f, .25f, .0625f};  // of the middle and of those beside it
    std::vector<Vec> smoothed((size_t)width * height);
    for (int round = 0; round < rounds; round++) {
        const int step = 1 << round;
        const float allowed = tone * (1 << std::max(0, 2 - round));
#pragma omp parallel for schedule(dynamic, 8) num_threads(3)
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) {
                const size_t here = (size_t)y * width + x;
                Vec sum{};
                float shares = 0;
                for (int j = -2; j <= 2; j++)
                    for (int i = -2; i <= 2; i++) {
                        const int column = x + i * step, row = y + j * step;
                        if (column < 0 || row < 0 || column >= width || row >= height) continue;
                        const size_t there = (size_t)row * width + column;
                        if (guides[there].cover <= 0) continue;
                        const float share =
                            Share[std::abs(i)] * Share[std::abs(j)] *
                            Alike(guides[here], guides[there], picture[here], picture[there], step, allowed);
                        sum += picture[there] * share;
                        shares += share;
                    }
                smoothed[here] = shares > 0 ? sum * (1 / shares) : picture[here];
            }
        std::copy(smoothed.begin(), smoothed.end(), picture);
    }
}
