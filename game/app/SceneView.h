// Base of every screen's view: what is told to a screen when it comes, goes and gets the attention.
//
// A change of screens calls, in this order: PlatformOnFocus of the new one, still unseen (fill lists and texts
// here); PlatformOnUnfocus of the old one; PlatformOnEnable; "In1" and "Out1"; half a second later
// PlatformOnAnimOutCompleted of the old and PlatformOnAnimInCompleted of the new one.
#pragma once

#include "engine/ui/Canvas.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenPresenter.h"
#include "game/app/TweenController.h"

namespace game {

class SceneView : public Component {
  public:
    // isLoad: it has just been entered. False when it is shown already and gets the focus again.
    virtual Task<> PlatformOnFocus(bool /*isLoad*/) { return {}; }
    virtual void PlatformOnUnfocus() {}
    virtual void PlatformOnEnable() {}
    virtual void PlatformOnAnimInCompleted() {}
    virtual void PlatformOnAnimOutCompleted() {}
    // Puts its title into the bar that all menus share, after each PlatformOnFocus. False when it has none: the bar
    // then belongs to the next screen below, which is told that it is covered.
    virtual bool ShowMenuTitle(bool isCovered);
    // Instead of "In1" when the screen is entered without animation.
    virtual void PlatformResetAnim();

    // A fade view hands its canvas over to be faded as a whole when it leaves or opens a layer.
    void PlatformPlayAnim(std::string_view name);

  protected:
    // The player looks at this screen, and nothing moves.
    Task<> WaitUntilSeen();
    // For what opens by itself, such as a guide: not before this screen is seen. It goes on also without that one.
    Task<> OpenByItself(SceneId screen);

    void Author() override;
    // The first screen becomes the current one by this. A view with a start of its own begins with it.
    Task<> Start() override { return _presenter->InitializeAsync(); }

  private:
    std::string _menuTitle, _menuSubtitle;  // keys of texts; <Screen> has attributes for all three
    TitleSpriteKind _menuKind = TitleSpriteKind::Common;
    bool _fadeAnim = false;
    Ref<Canvas> _canvas;
    std::vector<Ref<TweenController>> _tweenControllers;
    FIELDS(SceneView, (), _menuTitle, _menuSubtitle, _menuKind, _fadeAnim, _canvas, _tweenControllers)

    Inject<ScreenPresenter> _presenter;
};

// A view with the model of its screen.
template <class Model = ScreenPresenter>
class ScreenView : public SceneView {
  protected:
    Inject<Model> _model;
};

}  // namespace game
