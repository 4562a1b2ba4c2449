// What a message window looks like, for who keeps its text: AdvMessageWindowManager. The views are in
// game/story/windows.
#pragma once

#include "engine/core/Object.h"
#include "game/story/sheets/NamedList.h"

namespace game {

class AdvMessageWindow;

class IAdvUiMessageWindow {
  public:
    virtual ~IAdvUiMessageWindow() = default;
    // Its name is the window's. Windows that are active in the scene are there when a story begins.
    virtual Object& SceneObject() = 0;
    virtual void OnInit() {}  // once, before anything else
    virtual void OnReset() = 0;
    virtual void OnChangeCurrent(bool isCurrent) = 0;  // lines appear in it
    virtual void OnChangeActive(bool isActive) = 0;
    virtual void OnTextChanged(const AdvMessageWindow& window) = 0;
};

// All windows of a scene.
class IAdvUiMessageWindowManager {
  public:
    virtual ~IAdvUiMessageWindowManager() = default;
    virtual Object& SceneObject() = 0;
    virtual const NamedList<IAdvUiMessageWindow*>& AllWindows() = 0;
};

}  // namespace game
