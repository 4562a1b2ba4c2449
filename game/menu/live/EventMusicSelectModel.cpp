#include "game/menu/live/EventMusicSelectModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenSong.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<EventMusicSelectModel>(); });

std::vector<MusicCellData> EventMusicSelectModel::BuildMusicCells() const {
    std::vector<MusicCellData> cells = MusicSelectModel::BuildMusicCells();
    std::erase_if(cells, [](const MusicCellData& cell) { return cell.eventName.empty() && !cell.isNew; });
    return cells;
}

void EventMusicSelectModel::SaveSelection(const std::string& musicId, GameLevel level) {
    _shared->Of<ChosenEventSong>().id = musicId;
    _shared->Of<ChosenEventSong>().level = level;
    _music->SaveSelection();
}

Task<bool> EventMusicSelectModel::ChooseSongAsync(const MusicCellData& song) {
    if (song.eventCloseAt && *song.eventCloseAt <= GameUtility::GetNow()) {
        _executor->ShowErrorAndReturnToTitleAsync("D50_01_01");
        co_return false;
    }
    co_return co_await MusicSelectModel::ChooseSongAsync(song);
}

}  // namespace game
