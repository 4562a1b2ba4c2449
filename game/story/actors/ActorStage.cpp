#include "game/story/actors/ActorStage.h"

#include "game/story/StoryInstaller.h"
#include "game/story/actors/AdvGraphicObjectCharacter.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<ActorStage>(); });

namespace {

// Metres between two neighbours. Upright windows are narrow: there they stand closer.
float Spacing(size_t count, float aspect) {
    constexpr float upright = 0.5625f, wide = 1.778f;
    const float share = std::clamp((aspect - upright) / (wide - upright), 0.f, 1.f);
    return count == 2 ? glm::mix(0.5f, 0.85f, share) : glm::mix(0.34f, 0.72f, share);
}

}  // namespace

void ActorStage::Enter(AdvGraphicObjectCharacter& actor) {
    Version();  // the dead leave
    if (_actors.empty()) ++_opening;
    Leave(actor);
    const auto right =
        std::ranges::find_if(_actors, [&](auto& other) { return other && other->Side() > actor.Side(); });
    _actors.insert(right, &actor);
    ++_version;
}

void ActorStage::Leave(AdvGraphicObjectCharacter& actor) {
    if (std::erase_if(_actors, [&](auto& other) { return other.Get() == &actor; })) ++_version;
}

int ActorStage::Version() {
    if (std::erase_if(_actors, [](auto& actor) { return !actor; })) ++_version;
    return _version;
}

AdvGraphicObjectCharacter* ActorStage::Find(std::string_view label) const {
    const auto found = std::ranges::find_if(_actors, [&](auto& actor) { return actor && actor->Label() == label; });
    return found == _actors.end() ? nullptr : found->Get();
}

Vec3 ActorStage::PlaceFor(const AdvGraphicObjectCharacter& actor, float aspect) const {
    const auto found = std::ranges::find_if(_actors, [&](auto& other) { return other.Get() == &actor; });
    if (found == _actors.end()) return actor.Place();
    const size_t count = _actors.size(), index = size_t(found - _actors.begin());
    constexpr float behind = 0.08f;  // who stands between two others
    // A layer's own place from the back to the front is a matter of millimetres, but for those that the sheet brings near.
    constexpr float step = 0.3f;
    const bool isNear = actor.Ahead() >= step, isBetween = count > 2 && index % 2 == 1 && !isNear;
    // Who is near looks larger and would be cut off at the side.
    constexpr float inwards = 0.3f;
    const float side = (float(index) - float(count - 1) / 2) * Spacing(count, aspect);
    if (isNear) return {side * (1 - inwards * actor.Ahead()), 0, -actor.Ahead()};
    return {side, 0, isBetween ? behind : 0};
}

StageView ActorStage::ViewOfAll(float aspect) const {
    if (_actors.empty()) return ViewOfPlace(aspect);
    float neck = 1.2f;
    for (const auto& actor : _actors)
        if (actor) neck = std::max(neck, actor->NeckHeight());
    return ViewOf(_actors.size(), neck, aspect);
}

StageView ActorStage::ViewOfPlace(float aspect) { return ViewOf(3, 1.3f, aspect); }

StageView ActorStage::ViewOf(size_t count, float neck, float aspect) {
    constexpr float least = 1.42f, shoulders = 0.48f, above = 0.34f, air = 0.12f;
    const float width = float(count - 1) * Spacing(count, aspect) + shoulders;
    StageView view;
    view.seen = std::max(least, width / aspect);
    // Many are seen from far away, down to their feet: those belong on the ground behind the text.
    constexpr float ground = 0.88f;
    const float top = neck + above, free = std::max(air, ground - top / view.seen);
    view.at = {0, top + free * view.seen - view.seen / 2, 0};
    constexpr float away = 2.5f;  // heights: nearer, and those at the sides look bent
    view.eye = view.at - Vec3(0, 0, away * view.seen);
    return view;
}

void ActorStage::LightFrom(const std::string& place) {
    if (place != std::exchange(_place, place)) _light = PlaceLight::Of(place);
}

}  // namespace game
