// How far a player has come with each artist. Only to look at.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/FriendApiService.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

class ArtistRanksModel : public ScreenPresenter {
  public:
    // Artists whom the player hasn't met aren't listed, nor units without any.
    std::vector<CharacterUnitGroupData> BuildUnitGroups(bool ofOther) const;

  private:
    Inject<PlayerDataService> _player;
    Inject<FriendApiService> _friends;
    Inject<CharacterListBuilder> _artists;
};

}  // namespace game
