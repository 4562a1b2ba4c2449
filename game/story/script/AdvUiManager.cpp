#include "game/story/script/AdvUiManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvPage.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvUiManager>(); });

void AdvUiManager::Update() {
    if (_status == AdvUiStatus::Default && _isShowingMessageWindow) _page->UpdateText();
}

void AdvUiManager::Clear() {
    _isShowingMessageWindow = false;
    IsInputTrig = IsInputTrigCustom = false;
}

}  // namespace game
