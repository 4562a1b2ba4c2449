// What the reader's interface is told and asked: is the window to be shown, is the log open, was there a tap. It has no
// looks: whoever shows a part of it listens to OnChange and asks here.
//
//   _ui->OnChange.Subscribe(this, [this] { OnChangeUi(); });
//
//   tap anywhere beside buttons       OnPointerDown()
//   log, its button and "back"        SetStatus(AdvUiStatus::Backlog), SetStatus(AdvUiStatus::Default)
//   "hide everything" and back        MightHideMessageWindow(), MightShowMessageWindow()
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/settings/AdvConfig.h"

namespace game {

class AdvPage;
class AdvSelectionManager;

enum class AdvUiStatus {
    Default,           // windows and choices
    Backlog,           // the log
    HideMessageWindow  // nothing until the next tap; the text stands still
};

class AdvUiManager : public IAdvSaveParticipant {
  public:
    Event<> OnChange;  // of anything below

    // ---- What is there
    void Open();
    void Close();
    AdvUiStatus Status() const { return _status; }
    bool IsOpen(AdvUiStatus status) const { return _isOpen && _status == status; }
    void SetStatus(AdvUiStatus status);

    // Lines show the window, pages end without it.
    bool IsShowingMessageWindow() const { return _isShowingMessageWindow && !_isHidden; }
    void ShowMessageWindow() { Change(_isShowingMessageWindow, true); }
    void HideMessageWindow() { Change(_isShowingMessageWindow, false); }
    // How far its upper edge stands below the highest place: short texts need less of it. What is beside it follows.
    float MessageWindowInset() const { return _messageWindowInset; }
    void SetMessageWindowInset(float units) { Change(_messageWindowInset, units); }
    // Something to read or to choose; the button of the menu is there meanwhile, unless a row hides it.
    bool IsShowingUI() const;
    bool IsShowingMenuButton() const { return !_isHideMenuButton && IsShowingUI(); }
    void ShowMenuButton() { Change(_isHideMenuButton, false); }
    void HideMenuButton() { Change(_isHideMenuButton, true); }
    // The menu, or a question that it asks.
    bool IsMenuOpen() const { return _isMenuOpen; }
    void SetMenuOpen(bool isOpen) { Change(_isMenuOpen, isOpen); }
    // A question of the story engine's own: it takes all taps.
    void SetDialogOpen(bool isOpen) { Change(_isDialogOpen, isOpen); }

    // The story waits while the reader looks elsewhere. In auto mode it goes on behind the log.
    bool IsStill() const {
        return _isMenuOpen || _isDialogOpen || (IsOpen(AdvUiStatus::Backlog) && !_config->IsAutoBrPage());
    }

    // The reader looks at the picture alone. The text goes on underneath, and the window comes back as it should be then.
    void MightHideMessageWindow() { Change(_isHidden, true); }
    void MightShowMessageWindow() { Change(_isHidden, false); }
    bool IsHidden() const { return _isHidden; }

    // ---- Taps. Both flags last one frame.
    void OnPointerDown();
    bool IsInputTrig = false;        // a tap
    bool IsInputTrigCustom = false;  // what the game's own interface reports

    void Update();  // before the threads run, in every frame
    void Clear();

    std::string SaveKey() const override { return "UiManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    template <class T>
    void Change(T& value, T to) {
        if (std::exchange(value, to) != to) OnChange();
    }

    Inject<AdvPage> _page;
    Inject<AdvConfig> _config;
    Inject<AdvSelectionManager> _selections;
    AdvUiStatus _status = AdvUiStatus::Default;
    bool _isOpen = false, _isShowingMessageWindow = false, _isHideMenuButton = false, _isHidden = false;
    bool _isMenuOpen = false, _isDialogOpen = false;
    float _messageWindowInset = 0;
};

}  // namespace game
