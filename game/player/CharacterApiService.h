// What the player receives from an artist, and which voices have been heard.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

class CharacterApiService : public FeatureService {
  public:
    // The artist whose rank reward was received last.
    RecordPtr<Character> CharacterBefore, CharacterAfter;

    Task<bool> ReceiveRankRewardAsync(std::string characterId);
    // A voice isn't new any more. Nobody is told when it fails: the voice has been heard all the same.
    Task<bool> PlayCharacterVoiceAsync(std::string characterVoiceId);

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
