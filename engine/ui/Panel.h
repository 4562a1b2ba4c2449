// A rounded box: the ground of cards, buttons and bars. Crisp at any size, no picture needed.
#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// "24" or the corners "topLeft topRight bottomRight bottomLeft". More than half a side makes it round.
void ReadText(Corners& value, std::string_view text);

class Panel : public Graphic {
  public:
    void SetRadius(Corners radius);
    void SetLower(std::optional<Color> lower);

  private:
    void Build(Mesh& mesh) override;
    bool IsSeen() const override { return Graphic::IsSeen() || (_lower && _lower->a > 0); }

    std::optional<Color> _lower;  // a gradient from the colour down to this
    Corners _radius;
    float _border = 0;                  // a ring inside the edge
    std::optional<Color> _borderColor;  // none: the panel is only the ring
    float _shadow = 0;                  // how far it is blurred
    Vec2 _shadowPos{0, -8};
    std::optional<Color> _shadowColor;  // none: the theme's "shadow"
    float _glow = 0;                    // 0..1: adds its light instead of covering
    float _soft = 0;                    // a blurred edge: a pool of light
    FIELDS(Panel, (Graphic), _lower, _radius, _border, _borderColor, _shadow, _shadowPos, _shadowColor, _glow, _soft)
};

}  // namespace engine
