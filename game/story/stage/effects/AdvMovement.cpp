#include "game/story/stage/effects/AdvMovement.h"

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
    EndOlder<AdvMovement>();
    ApplyEnd();
    OnSkip();
    Finish();
}

void AdvMovement::TellEnd() {
    if (const auto end = std::exchange(_end, {})) end();
}

}  // namespace game
