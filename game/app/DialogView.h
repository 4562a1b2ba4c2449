// One message box on the screen.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/app/EscapeKeySystem.h"
#include "game/app/TweenController.h"

namespace game {

class SoundController;

struct DialogText {
    std::string message, button1, button2, title;  // an empty title or second button isn't shown
};

class DialogView : public Component {
  public:
    // type: the button that the back key presses, 1 or 2; any other: none.
    void Initialize(int type, const DialogText& text, bool enabledBackgroundClick, std::function<void(int)> onResult);
    void PlayAnim(std::string_view name);

  private:
    METHODS(DialogView, Component, OnClickBackground, OnClickButton1, OnClickButton2)
    void OnClickBackground();
    void OnClickButton1() { Press(1, "se_buttontap01"); }
    void OnClickButton2() { Press(2, "se_buttontap02"); }
    void Press(int button, std::string_view sound);
    Task<> Close(int result);
    Routine Unlock();
    void Author() override { _tweenControllers = TweenController::CollectFor(GetObject()); }

    Ref<Text> _textTitle, _textMessage, _textButton1, _textButton2;
    Ref<Button> _button1, _button2;
    Ref<Object> _goButton2;
    Ref<CanvasGroup> _canvasGroup;  // buttons react once it is fully there
    std::vector<Ref<TweenController>> _tweenControllers;
    FIELDS(DialogView, (), _textTitle, _textMessage, _textButton1, _textButton2, _button1, _button2, _goButton2,
           _canvasGroup, _tweenControllers)

    Inject<SoundController> _sound;
    Inject<EscapeKeySystem> _escapeKeys;
    int _result = -1;  // until answered; 0 is a tap on the background
    bool _enabledBackgroundClick = false;
    std::function<void(int)> _onResult;
    Ref<Button> _backKeyButton;
};

}  // namespace game
