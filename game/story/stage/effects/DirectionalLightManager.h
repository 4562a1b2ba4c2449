// The light on all artists of a story, over that of their place: a colour, and how strong it is. They get their own
// light back when the story ends.
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class DirectionalLightManager : public Component {
  public:
    void SetColor(Color color) { Set(color, _intensity); }
    void SetIntensity(float intensity) { Set(_color, intensity); }
    Color GetColor() const { return _color; }
    float Intensity() const { return _intensity; }

  private:
    void OnDestroy() override { Set({}, 1); }
    void Set(Color color, float intensity);
    FIELDS(DirectionalLightManager, ())

    Color _color;
    float _intensity = 1;
};

}  // namespace game
