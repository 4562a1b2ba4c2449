#include "game/app/SceneView.h"

#include "engine/core/World.h"

namespace game {

void SceneView::Author() {
    const auto canvases = GetObject().GetInChildren<Canvas>(true);
    if (!canvases.empty()) _canvas = canvases.front();
    _tweenControllers = TweenController::CollectFor(GetObject());
}

bool SceneView::ShowMenuTitle(bool isCovered) {
    MenuTitle* bar = _presenter->GetMenuTitle();
    if (_menuTitle.empty() || !bar) return false;
    bar->Show(_menuTitle, _menuSubtitle, _menuKind, _canvas ? _canvas->Order() : 0, !isCovered);
    return true;
}

Task<> SceneView::WaitUntilSeen() {
    const SceneId here(GetScene().Name());
    const auto isSeen = [this, &here] { return _presenter->IsCurrentScene(here) && _presenter->CanInput(); };
    co_await Until(isSeen, DestroyToken());
}

Task<> SceneView::OpenByItself(SceneId screen) {
    co_await WaitUntilSeen();
    co_await _presenter->TryNavigateAsync(screen);
}

void SceneView::PlatformPlayAnim(std::string_view name) {
    if (_fadeAnim && name == "Out1") return _presenter->SetFadeOutCanvas(_canvas);
    if (_fadeAnim && name == "In1" && _presenter->IsLayerRaised()) return _presenter->SetFadeInCanvas(_canvas);
    for (const Ref<TweenController>& controller : _tweenControllers)
        if (controller && controller->GetObject().IsActive()) controller->PlayAnim(name, true);
}

// As "In1" would leave it: the last "Out1" has made it invisible.
void SceneView::PlatformResetAnim() {
    for (const Ref<TweenController>& controller : _tweenControllers) {
        if (!controller || !controller->GetObject().IsActive()) continue;
        controller->PlayAnim("In1", true);
        controller->Complete("In1", false);
    }
}

}  // namespace game
