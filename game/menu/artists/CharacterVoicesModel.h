// What an artist says to the player, heard over silent music.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/player/CharacterApiService.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

struct VoiceCellData {
    std::string voiceId, title;
    bool isPlaying = false, isNew = false, isLocked = false;
};

class CharacterVoicesModel : public ScreenPresenter {
  public:
    std::vector<VoiceCellData> BuildRows() const;

    // Music is silent and voices are as loud as those of the menus, until the guard ends.
    ScopeGuard SilenceMusic();
    // The menu that opens above the voices lets them go on.
    bool IsOnlyCovered() const;
    // So that a tap is heard at once.
    Task<std::vector<CueSheetHandle>> LoadCueSheetsAsync(std::vector<VoiceCellData> voices) const;

    // Plays it, or tells how to come by it.
    void SelectVoice(VoiceCellData& voice);
    bool IsPlaying(const VoiceCellData& voice) const;

  private:
    std::string UnlockText(const CharacterVoiceEntity& voice) const;

    Inject<SelectedArtist> _artist;
    Inject<PlayerDataService> _player;
    Inject<CharacterApiService> _api;
    Inject<SoundAssetManager> _sounds;
};

}  // namespace game
