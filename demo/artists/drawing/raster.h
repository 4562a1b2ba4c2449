// Triangles as pixels.
#pragma once
#include "vectors.h"

// Calls visit(x, y, shares of the three corners) for each pixel of these rows whose middle lies in the triangle.
template <class Visit>
void EachPixel(const Vec (&corner)[3], int width, int firstRow, int lastRow, Visit visit) {
    const auto [a, b, c] = corner;
    const float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    if (std::fabs(area) < 1e-9f) return;
    const int left = std::max(0.f, floorf(std::min({a.x, b.x, c.x})));
    const int right = std::min(width - 1.f, ceilf(std::max({a.x, b.x, c.x})));
    const int top = std::max<float>(firstRow, floorf(std::min({a.y, b.y, c.y})));
    const int bottom = std::min<float>(lastRow, ceilf(std::max({a.y, b.y, c.y})));
    for (int row = top; row <= bottom; row++)
        for (int column = left; column <= right; column++) {
            const float x = column + .5f, y = row + .5f;
            const float ofA = ((b.x - x) * (c.y - y) - (c.x - x) * (b.y - y)) / area;
            const float ofB = ((c.x - x) * (a.y - y) - (a.x - x) * (c.y - y)) / area;
            const float ofC = 1 - ofA - ofB;
            if (ofA >= 0 && ofB >= 0 && ofC >= 0) visit(column, row, ofA, ofB, ofC);
        }
}
