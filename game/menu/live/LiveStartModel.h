// Which songs there are, and the start of a live: asks the server, and writes down for the play what is played and
// with whom.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/screens/G91_02Model.h"
#include "game/player/SupporterApiService.h"

namespace game {

class LiveStartModel : public ScreenPresenter {
  public:
    Rows<MusicEntity> Songs() const { return GetMasterSubSystem().musics.GetByNowTime(); }
    RecordPtr<Music> BestPlay(const std::string& musicId) const;  // of all levels; none before the first
    bool IsLocked(const std::string& musicId, GameLevel level) const {
        return _player->IsMusicLevelLocked(musicId, level);
    }

    // Tells the server, and writes down what is played and with whom. False: the player has been told why not.
    Task<bool> PrepareLiveAsync(std::string musicId, GameLevel level);
    // Ends in the play. False: the player has been told why not.
    Task<bool> StartLiveAsync(std::string musicId, GameLevel level);

  private:
    void WriteSong(const MusicEntity& song, const MusicLevelEntity& row, GameLevel level);
    void WriteDeck();

    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
    Inject<SupporterApiService> _supporters;
    Inject<G91_02Model> _play;
};

}  // namespace game
