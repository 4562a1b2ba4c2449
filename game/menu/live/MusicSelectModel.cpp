#include "game/menu/live/MusicSelectModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MusicSelectModel>(); });

void MusicSelectModel::SaveSelection(const std::string& musicId, GameLevel level) {
    _shared->Of<ChosenSong>().id = musicId;
    _shared->Of<ChosenSong>().level = level;
    _music->SaveSelection();
}

Task<bool> MusicSelectModel::OpenAsync(SceneId screen, const MusicCellData& song) {
    if (_music->SetLiveMusic(GetCurrentSceneId(), song.musicId, song.gameLevel)) {
        co_await NavigateAsync(screen);
        co_return true;
    }
    co_await ShowCommonDialogAsync("D03_01_31");
    co_return false;
}

}  // namespace game
