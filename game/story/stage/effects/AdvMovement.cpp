#include "game/story/stage/effects/AdvMovement.h"

#include "engine/core/World.h"

namespace game {

void AdvMovement::Update() { Advance(_time->DeltaTime() * (IsLoop() ? 1 : _page->skippedSpeed)); }

void AdvMovement::ShowEnd() {
    for (const MovedValue& value : Values()) _now.push_back(value.Get());
    ApplyEnd();
}

void AdvMovement::ShowNow() {
    const auto values = Values();
    for (size_t i = 0; i < values.size(); ++i) values[i].Set(_now[i]);
    _now.clear();
}

void AdvMovement::SkipToEnd() {
    Begin();
    ApplyEnd();
    OnSkip();
    Finish();
}

void AdvMovement::SkipRestored() {
    std::vector<Ref<AdvMovement>> restored;  // one may end another
    for (AdvMovement* movement : World::Current().FindAll<AdvMovement>(true))
        if (movement->isRestored) restored.push_back(movement);
    for (const Ref<AdvMovement>& movement : restored)
        if (movement) movement->SkipToEnd();
}

// A clip is over with the first of its values.
template <class Test>
void AdvMovement::LoseIf(const Test& test) {
    const Ref<AdvMovement> self(this);
    for (const MovedValue& value : Values())
        if (self && test(value)) Lose(value);
}

void AdvMovement::Release(Object& object, const std::vector<MovedValue>& values, const AdvMovement* newer) {
    for (const auto components = object.Components(); auto& component : components) {
        if (component.get() == newer) break;
        if (auto* older = dynamic_cast<AdvMovement*>(component.get()))
            older->LoseIf([&](const MovedValue& value) { return std::ranges::find(values, value) != values.end(); });
    }
}

void AdvMovement::Release(const Component& component) {
    for (const auto components = component.GetObject().Components(); auto& other : components)
        if (auto* movement = dynamic_cast<AdvMovement*>(other.get()))
            movement->LoseIf([&](const MovedValue& value) { return value.IsFieldOf(component); });
}

void AdvMovement::Place(Object& object, Vec3 position, Vec3 angles, Vec3 scale) {
    std::vector<MovedValue> all;
    for (const auto kind : {MovedValue::Position, MovedValue::Angle, MovedValue::Scale})
        for (const int part : {0, 1, 2}) all.emplace_back(object, kind, part);
    Release(object, all);
    object.transform.SetLocalPosition(position);
    object.transform.SetLocalAngles(angles);
    object.transform.SetLocalScale(scale);
}

std::vector<MovedValue> AdvMovement::Followed() const {
    std::vector<MovedValue> mine = Values(), newer;
    const auto& all = GetObject().Components();
    for (auto at = std::ranges::find(all, this, &std::shared_ptr<Component>::get) + 1; at != all.end(); ++at)
        if (const auto* movement = dynamic_cast<const AdvMovement*>(at->get()))
            std::ranges::copy(movement->Values(), std::back_inserter(newer));
    std::erase_if(mine, [&](const MovedValue& value) { return std::ranges::find(newer, value) == newer.end(); });
    return mine;
}

void AdvMovement::TellEnd() {
    if (const auto end = std::exchange(_end, {})) end();
}

}  // namespace game
