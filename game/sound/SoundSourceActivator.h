// Holds a screen's sound sources back until the screen is ready for them.
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class SoundSourceActivator : public Component {
  public:
    bool IsActivated = false;

    void Activate() {
        for (const Ref<Object>& source : _soundSources)
            if (source) source->SetActive(true);
        IsActivated = true;
    }

  private:
    std::vector<Ref<Object>> _soundSources;

    FIELDS(SoundSourceActivator, (), _soundSources)
};

}  // namespace game
