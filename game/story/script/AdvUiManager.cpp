#include "game/story/script/AdvUiManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvPage.h"
#include "game/story/script/AdvSelectionManager.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvUiManager>(); });

void AdvUiManager::Open() {
    _status = AdvUiStatus::Default;
    _isOpen = true;
    OnChange();
}

void AdvUiManager::Close() { Change(_isOpen, false); }

void AdvUiManager::SetStatus(AdvUiStatus status) {
    if (status != AdvUiStatus::Default) _config->IsSkip = false;
    Change(_status, status);
}

bool AdvUiManager::IsShowingUI() const { return IsShowingMessageWindow() || _selections->IsShowing(); }

void AdvUiManager::OnPointerDown() {
    if (_isDialogOpen) return;
    if (_status == AdvUiStatus::HideMessageWindow) return SetStatus(AdvUiStatus::Default);
    if (_status != AdvUiStatus::Default) return;
    if (_config->IsSkip) {
        _config->IsSkip = false;
        return;
    }
    IsInputTrig = true;
    _page->InputSendMessage();
}

void AdvUiManager::Update() {
    if (_status != AdvUiStatus::HideMessageWindow) _page->UpdateText();
}

void AdvUiManager::Clear() {
    _isShowingMessageWindow = _isHideMenuButton = _isHidden = _isMenuOpen = false;
    IsInputTrig = IsInputTrigCustom = false;
    OnChange();
}

void AdvUiManager::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);  // version
    writer.WriteBool(_isHideMenuButton);
    writer.WriteBool(_isShowingMessageWindow);
}

void AdvUiManager::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    _isHideMenuButton = reader.ReadBool();
    _isShowingMessageWindow = reader.ReadBool();
    OnChange();
}

}  // namespace game
