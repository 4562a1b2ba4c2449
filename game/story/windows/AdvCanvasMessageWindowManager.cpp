#include "game/story/windows/AdvCanvasMessageWindowManager.h"

#include "game/AppLog.h"

namespace game {

void AdvCanvasMessageWindowManager::Wake() { _windows->SetUiMessageWindowManager(*this); }

const NamedList<IAdvUiMessageWindow*>& AdvCanvasMessageWindowManager::AllWindows() {
    if (_all.Size() > 0) return _all;
    for (const Ref<Object>& object : _messageWindowList) {
        if (auto* view = object->Get<IAdvUiMessageWindow>()) RegisterWindow(*view);
        else AppLog::Error(object->name + " is not MessageWindow");
    }
    for (auto* view : GetObject().GetInChildren<IAdvUiMessageWindow>(true)) RegisterWindow(*view);
    return _all;
}

void AdvCanvasMessageWindowManager::RegisterWindow(IAdvUiMessageWindow& view) {
    const std::string& name = view.SceneObject().name;
    IAdvUiMessageWindow** known = _all.Find(name);
    if (!known) _all.Add(name, &view);
    else if (*known != &view) AppLog::Error(name + " is already exists in windows");
}

}  // namespace game
