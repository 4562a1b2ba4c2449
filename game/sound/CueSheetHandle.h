// One share in a loaded cue sheet. The sheet is unloaded when its last share has been released and
// nothing of it sounds any more.
#pragma once

#include <memory>

#include "engine/core/Task.h"
#include "game/Game.h"

namespace engine {
struct CueSheet;
}

namespace game {

class CueSheetHandle {
  public:
    CueSheetHandle() = default;
    explicit CueSheetHandle(std::shared_ptr<const CueSheet> sheet) : _sheet(std::move(sheet)) {}

    bool IsLoaded() const { return _sheet != nullptr; }
    const std::shared_ptr<const CueSheet>& Sheet() const { return _sheet; }

    Task<> ReleaseAsync() {
        _sheet = nullptr;
        return {};
    }

  private:
    std::shared_ptr<const CueSheet> _sheet;
};

}  // namespace game
