#include "game/menu/live/M03_01View.h"

#include "engine/data/Format.h"
#include "game/sound/SoundController.h"

namespace game {

void MusicCellView::Wake() {
    for (size_t i = 0; i < _levels.size(); ++i)
        _levels[i]->Clicked.Subscribe(this, [this, i] { _model->StartLiveAsync(Data()->id, GameLevel(i)); });
}

void MusicCellView::UpdateCellView() {
    const MusicEntity& song = *Data();
    const auto assets = _model->GetClientMaster().AssetMusic.Get(song.id);
    _jacket->SetAddress(assets ? assets->icon_l : "");
    _name->SetText(_model->GetText(song.name));
    _unit->SetText(_model->GetMasterUtility().GetUnitName(song.unit_id));
    const auto best = _model->BestPlay(song.id);
    _best->SetText(best ? *Format("{0:#,0}", best->highScore) : "Not played yet");
    _rank->SetText(best ? best->bestRank : "");
    for (size_t i = 0; i < _levels.size(); ++i) {
        _levelNumbers[i]->SetText(std::to_string(_model->GetMasterUtility().GetMusicLevelNumber(song.id, int(i))));
        const bool isLocked = _model->IsLocked(song.id, GameLevel(i));
        _unlocked[i]->SetActive(!isLocked);
        _locks[i]->SetActive(isLocked);
    }
}

Task<> M03_01View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _songs.SetCellData(_model->Songs());
    return {};
}

void M03_01View::PlatformOnAnimInCompleted() { _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1); }

}  // namespace game
