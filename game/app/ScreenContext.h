// Where the player is, and the widgets that lie over every screen. What one screen tells another is in SharedValues.h.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/SceneId.h"

namespace engine {
class Canvas;
}

namespace game {

class InputBlocker;
class MenuTitle;
class ScreenFade;
class SoundController;
class TextTable;

// Where the player is. Written by ScreenNavigator alone.
struct NavigationState {
    std::map<int, SceneId> LayerScenes;                  // what each layer shows
    std::map<int, std::vector<SceneId>> LayerHistories;  // for Back, the newest last
    std::vector<int> LayerStack;                         // open layers, the front one last
    int PreviousLayer = 0;                               // in front before the last one was opened
    SceneId CurrentScene;                                // has the focus
};

class ScreenContext : public NavigationState {
  public:
    bool IsTransitionLocked = false;  // no screen changes: during a soft reboot

    // ---- Over every screen; the root scene hands them over
    Ref<game::ScreenFade> ScreenFade;
    Ref<game::InputBlocker> InputBlocker;
    Ref<game::MenuTitle> MenuTitle;
    Inject<game::SoundController> SoundController;
    Inject<TextTable> StringTable;
    // A canvas that shall fade over the next screen, or in over the one before. Taken by the boot controller.
    Observable<Ref<Canvas>> FadeOutCanvas, FadeInCanvas;

    // ---- Kept for good
    Observable<bool> CardMenuOpen;
    bool CardMenuAnimate = false;  // the next opening or closing of the card menu

    void Reset();
};

}  // namespace game
