// How a place lights those who stand in it: the light.json beside its pictures.
#pragma once

#include "engine/model/ModelView.h"
#include "game/Game.h"

namespace game {

class PlaceLight {
  public:
    // pictures/place/PLACE/light.json; plain daylight where there is none.
    static PlaceLight Of(const std::string& place);

    void FallOn(ModelView& view) const;
    // The light on the way to another one.
    PlaceLight Towards(const PlaceLight& other, float share) const;

    bool operator==(const PlaceLight&) const = default;

  private:
    // sun: where it comes from. rim: what shines from behind.
    Vec3 sun{0.4f, 0.55f, 0.75f}, lit{1}, amb{1}, rim{0.35f, 0.3f, 0.35f};
    FIELDS(PlaceLight, (), sun, lit, amb, rim)
};

}  // namespace game
