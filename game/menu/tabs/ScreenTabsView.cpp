#include "game/menu/tabs/ScreenTabsView.h"

namespace game {

Task<> ScreenTabsView::Start() {
    _tabs->choice.SubscribeChanges(this, [this](const std::string& screen) {
        if (!_model->IsCurrentScene(SceneId(screen))) _model->NavigateAsync(SceneId(screen), _remembers, false);
    });
    return SceneView::Start();
}

Task<> ScreenTabsView::PlatformOnFocus(bool) {
    _tabs->Choose(_model->GetLayerSceneId().Name());
    return {};
}

}  // namespace game
