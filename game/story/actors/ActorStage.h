// The ground on which the artists of a story stand together: who is there, where, and in which light. It knows how many
// they are and makes room, so that all of them are in the picture in any window.
#pragma once

#include "game/characters/PlaceLight.h"
#include "game/story/actors/VirtualCamera.h"

namespace game {

class AdvGraphicObjectCharacter;

class ActorStage : public Tracked {
  public:
    // Whoever is seen; who leaves makes room at once.
    void Enter(AdvGraphicObjectCharacter& actor);
    void Leave(AdvGraphicObjectCharacter& actor);
    AdvGraphicObjectCharacter* Find(std::string_view label) const;
    const std::vector<Ref<AdvGraphicObjectCharacter>>& Actors() const { return _actors; }
    // Grows with every change. Who doesn't exist any more has left.
    int Version();
    // Grows when somebody comes onto an empty stage.
    int Opening() const { return _opening; }

    // Where she is to stand, in metres, in a window of this width for its height.
    Vec3 PlaceFor(const AdvGraphicObjectCharacter& actor, float aspect) const;
    // All of them, with their heads in the upper part: the lower one belongs to the text.
    StageView ViewOfAll(float aspect) const;
    // The widest that a place is drawn for: with three artists, or nobody.
    static StageView ViewOfPlace(float aspect);
    static StageView ViewOf(size_t count, float neckHeight, float aspect);

    // That of "bus/day", from now on.
    void LightFrom(const std::string& place);
    const PlaceLight& Light() const { return _light; }

  private:
    std::vector<Ref<AdvGraphicObjectCharacter>> _actors;  // from the left
    int _version = 0, _opening = 0;
    PlaceLight _light;
    std::string _place;
};

}  // namespace game
