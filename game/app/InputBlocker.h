// Swallows every touch while any operation holds a block.
#pragma once

#include "engine/ui/Graphic.h"
#include "game/server/ScreenServices.h"

namespace game {

class InputBlocker : public Component {
  public:
    // Takes or gives back one block of that mode. The sign shows as long as anybody loads.
    void SetActive(bool active, InputBlockMode mode);
    bool IsActive() const { return _blockCount != 0; }
    void Initialize();

  private:
    void Wake() override { Initialize(); }
    Task<> HideLoadingSoon();

    Ref<Object> _blockerTop;  // lies over the screens
    Ref<Object> _loading;
    Ref<Graphic> _image;  // dims what lies behind
    FIELDS(InputBlocker, (), _blockerTop, _loading, _image)
    int _blockCount = 0, _loadingCount = 0;
};

}  // namespace game
