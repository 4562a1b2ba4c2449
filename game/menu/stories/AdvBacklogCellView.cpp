#include "game/menu/stories/AdvBacklogCellView.h"

namespace game {

void AdvBacklogCellView::UpdateCellView() {
    const AdvBacklogData& log = *Data().backlog;
    const std::string name = log.MainCharacterNameText();
    _logText->SetText(log.Text());
    _nameText->SetText(name);
    _characterRoot->SetActive(!name.empty());
    const auto assets = _model->GetClientMaster().AssetCharacter.Get(Data().artistId);
    _anonymousIcon->SetActive(!assets);
    _sign->SetIcon(name.empty() ? "desktop_windows" : "format_quote");  // what nobody says stands on a screen
    _characterIcon->GetObject().SetActive(bool(assets));
    if (assets) _characterIcon->SetAddress(assets->icon_s);
    _voiceButton->SetActive(!Data().voicePaths.empty());
    _playOn->SetActive(Data().isPlaying);
    _playOff->SetActive(!Data().isPlaying);
}

}  // namespace game
