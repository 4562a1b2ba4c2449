// The start of a live: asks the server, and writes down for the play what is played and with whom.
#pragma once

#include "game/menu/live/MusicSelectService.h"
#include "game/play/screens/G91_02Model.h"
#include "game/player/SupporterApiService.h"

namespace game {

class LiveStartModel : public ScreenPresenter {
  public:
    // Tells the server, and writes down what is played and with whom. False: the player has been told why not.
    Task<bool> PrepareLiveAsync(std::string musicId, GameLevel level);
    // Ends in the play. False: the player has been told why not.
    Task<bool> StartLiveAsync(SceneId returnScene, std::string musicId, GameLevel level);

  private:
    void WriteDeck();

    Inject<MusicSelectService> _music;
    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
    Inject<SupporterApiService> _supporters;
    Inject<G91_02Model> _play;
};

}  // namespace game
