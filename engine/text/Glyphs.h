// The letters as the shader reads them: distances from their outlines, drawn when first needed into one
// picture, in a few sizes so that each is close to how it shows.
#pragma once

#include "engine/core/Math.h"
#include "engine/text/Font.h"

namespace engine {

struct Glyph {
    Box texels;           // in the picture of all glyphs; empty for spaces
    Vec2 offset{0};       // from the pen to the lower left corner, in texels
    float texelSize = 1;  // texels that a text of size 1 takes
    float reach = 0;      // texels around the outline for which distances are known
};

class Glyphs {
  public:
    struct Request {
        const Font* font;
        unsigned glyph;
        int size;  // from SizeFor
        bool operator==(const Request&) const = default;
    };

    // The size to ask for when a text of this size, in pixels, is shown.
    static int SizeFor(float pixels);

    // Draws those that are missing, on all processors.
    static void Prepare(std::span<const Request> requests);
    static const Glyph& Get(const Request& request);

    // Changes when the picture was full and began anew: what was got before is void.
    static int Generation();
};

}  // namespace engine
