// What the list of all songs shows, and where it leads.
#pragma once

#include "game/menu/live/MusicSelectService.h"
#include "game/menu/parts/ChosenSong.h"

namespace game {

class MusicSelectModel : public ScreenPresenter {
  public:
    virtual std::vector<MusicCellData> BuildMusicCells() const {
        return _music->BuildMusicCells(GetSelectedGameLevel());
    }
    MusicSelectService& Music() const { return *_music; }

    virtual const std::string& GetSelectedMusicId() const { return _shared->Of<ChosenSong>().id; }
    virtual GameLevel GetSelectedGameLevel() const { return _shared->Of<ChosenSong>().level; }
    virtual void SaveSelection(const std::string& musicId, GameLevel level);

    // On to the deck. False: the player has been told why not.
    virtual Task<bool> ChooseSongAsync(const MusicCellData& song) { return OpenAsync("M03_05", song); }
    Task<bool> ShowRewardsAsync(const MusicCellData& song) { return OpenAsync("M03_06", song); }

  protected:
    Inject<MusicSelectService> _music;

  private:
    Task<bool> OpenAsync(SceneId screen, const MusicCellData& song);
};

}  // namespace game
