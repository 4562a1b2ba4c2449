// Above all message windows of a scene: makes them known to the story, and shows them as long as nothing else is open.
//
//   <Object add="AdvCanvasMessageWindowManager">
//     <MessageWindow name="MessageWindow"/>
//     <MessageWindow name="Phone" active="false"/>      comes when a row asks for it
//   </Object>
#pragma once

#include "engine/ui/CanvasItem.h"
#include "game/story/script/AdvEngine.h"

namespace game {

class AdvCanvasMessageWindowManager : public Component, public IAdvUiMessageWindowManager {
  public:
    Object& SceneObject() override { return GetObject(); }
    const NamedList<IAdvUiMessageWindow*>& AllWindows() override;

  private:
    void Wake() override;
    void RegisterWindow(IAdvUiMessageWindow& view);

    std::vector<Ref<Object>> _messageWindowList;  // those that lie elsewhere; they come first
    FIELDS(AdvCanvasMessageWindowManager, (), _messageWindowList)

    Inject<AdvMessageWindowManager> _windows;
    NamedList<IAdvUiMessageWindow*> _all;
};

}  // namespace game
