// What one screen tells another before it opens it, and how the player has left a screen; what has to outlast the game has
// a key in PlayerPrefsKeys.h. Each topic has a struct of its own, which is there when it is first asked for:
//
//   _shared->Of<ChosenCard>().id = cardId;
#pragma once

#include <memory>
#include <unordered_map>

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

class SharedValues {
  public:
    template <class T>
    T& Of() {
        std::shared_ptr<void>& values = _topics[&engine::detail::classTag<T>];
        if (!values) values = std::make_shared<T>();
        return *static_cast<T*>(values.get());
    }
    // For another player: all are as new, and nobody watches them any more.
    void Reset() { _topics.clear(); }

  private:
    std::unordered_map<const void*, std::shared_ptr<void>> _topics;
};

}  // namespace game
