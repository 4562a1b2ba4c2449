// The story engine's own messages, and the sign that it works at something. There is one of it while a story is open.
//
//   SystemUi::GetInstance()->OpenDialog("Begin anew?", {{"Yes", [this] { Restart(); }}, {"No"}});
//   SystemUi::GetInstance()->StartIndicator(this);     // until everybody who wanted it says StopIndicator
//   <Button click="OnOpenDialogExitGame"/>             in it: the question whether to leave the game. A row may ask it:
//                                                      SendMessageByName  SystemUi  OnOpenDialogExitGame
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/story/script/AdvUiManager.h"

namespace game {

struct DialogButtonData {
    std::string text;
    std::function<void()> onClick = {};
};

// A message with one to three buttons. The story waits. A tap closes it and then acts: the next one may follow at once.
class SystemUiDialog : public Component {
  public:
    void Open(std::string_view message, std::vector<DialogButtonData> buttons);
    size_t MostButtons() const { return _buttons.size(); }

  private:
    void Wake() override;
    void OnEnable() override { _ui->SetDialogOpen(true); }
    void OnDisable() override { _ui->SetDialogOpen(false); }
    void OnTap(size_t index);

    Ref<Text> _titleText;
    std::vector<Ref<Button>> _buttons;
    std::vector<Ref<Text>> _buttonTexts;
    FIELDS(SystemUiDialog, (), _titleText, _buttons, _buttonTexts)
    std::vector<DialogButtonData> _data;
    Inject<AdvUiManager> _ui;
};

class SystemUi : public Component {
  public:
    static SystemUi* GetInstance() { return _instance.Get(); }

    void OpenDialog(std::string_view message, std::vector<DialogButtonData> buttons);
    void OpenDialogYesNo(std::string_view message, std::function<void()> onYes, std::function<void()> onNo = {});

    void OnOpenDialogExitGame();

    // Who asks is told apart by address.
    void StartIndicator(const void* requester);
    void StopIndicator(const void* requester);

  private:
    void Wake() override;

    Ref<SystemUiDialog> _dialog;
    Ref<Object> _indicator;
    FIELDS(SystemUi, (), _dialog, _indicator)
    METHODS(SystemUi, Component, OnOpenDialogExitGame)
    static inline Ref<SystemUi> _instance;
    std::set<const void*> _requesters;
};

}  // namespace game
