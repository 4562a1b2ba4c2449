// Chance that comes out the same each time.
#pragma once
#include "vectors.h"

class Random {
  public:
    explicit Random(unsigned seed) : _state(seed) {}

    // 0 to 1.
    float operator()() {
        _state = _state * 747796405u + 2891336453u;
        const unsigned word = ((_state >> ((_state >> 28) + 4)) ^ _state) * 277803737u;
        return ((word >> 22) ^ word) * 2.3283064e-10f;
    }

  private:
    unsigned _state;
};

// Always the same number for the same field.
inline float Dice(int x, int y, int z = 0) {
    return Random(unsigned(x) * 73856093u ^ unsigned(y) * 19349663u ^ unsigned(z) * 83492791u)();
}

// Uneven, but smooth.
inline float Noise(float x, float y, float z) {
    const int column = floorf(x), row = floorf(y), layer = floorf(z);
    const float u = Smoothstep(0, 1, x - column), v = Smoothstep(0, 1, y - row), w = Smoothstep(0, 1, z - layer);
    float sum = 0;
    for (int i = 0; i < 8; i++) {
        const int right = i & 1, up = i >> 1 & 1, back = i >> 2;
        sum +=
            Dice(column + right, row + up, layer + back) * (right ? u : 1 - u) * (up ? v : 1 - v) * (back ? w : 1 - w);
    }
    return sum;
}
