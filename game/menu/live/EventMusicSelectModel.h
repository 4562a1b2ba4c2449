// The songs of the events that are on, and new ones.
#pragma once

#include "game/menu/live/MusicSelectModel.h"
#include "game/menu/parts/ChosenSong.h"

namespace game {

class EventMusicSelectModel : public MusicSelectModel {
  public:
    std::vector<MusicCellData> BuildMusicCells() const override;
    const std::string& GetSelectedMusicId() const override { return _shared->Of<ChosenEventSong>().id; }
    GameLevel GetSelectedGameLevel() const override { return _shared->Of<ChosenEventSong>().level; }
    void SaveSelection(const std::string& musicId, GameLevel level) override;
    Task<bool> ChooseSongAsync(const MusicCellData& song) override;

  private:
    Inject<ApiCallExecutor> _executor;
};

}  // namespace game
