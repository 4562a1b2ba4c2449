// What an object looks like when its movements are over: that is what a save keeps.
//
//   const EndValues end(GetObject());      // until the end of this block
//   writer.WriteRectTransform(object.transform);
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

// A component that changes its object for a while. An endless one ends where it began.
class IAdvMovement {
  public:
    virtual ~IAdvMovement() = default;
    virtual void ShowEnd() = 0;  // and then
    virtual void ShowNow() = 0;  // goes on as if nothing had been
    virtual void SkipToEnd() = 0;
};

class EndValues {
  public:
    // Of one's movements, or only of those that began before this one.
    explicit EndValues(Object& object, const IAdvMovement* newer = nullptr) : _movements(Of(object, newer)) {
        for (IAdvMovement* movement : _movements) movement->ShowEnd();
    }
    ~EndValues() {
        for (size_t i = _movements.size(); i-- > 0;) _movements[i]->ShowNow();
    }
    EndValues(const EndValues&) = delete;

    // For good: whoever waits for them goes on.
    static void Finish(Object& object) {
        for (auto components = object.Components(); auto& component : components)
            if (auto* movement = dynamic_cast<IAdvMovement*>(component.get())) movement->SkipToEnd();
    }

  private:
    static std::vector<IAdvMovement*> Of(Object& object, const IAdvMovement* newer) {
        std::vector<IAdvMovement*> movements;
        for (auto& component : object.Components()) {
            auto* movement = dynamic_cast<IAdvMovement*>(component.get());
            if (movement && movement == newer) break;
            if (movement) movements.push_back(movement);
        }
        return movements;
    }
    std::vector<IAdvMovement*> _movements;
};

}  // namespace game
