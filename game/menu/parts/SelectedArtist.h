// The artist that the player has chosen. All screens about artists share the choice.
#pragma once

#include "game/app/ScreenContext.h"
#include "game/player/PlayerDataService.h"

namespace game {

class CharacterListBuilder;

class SelectedArtist {
  public:
    const std::string& Id() const { return _context->SelectedCharacterId; }
    RowPtr<CharacterEntity> Row() const { return _master->characters.GetById(Id()); }
    // What the player has reached together with the artist.
    RecordPtr<Character> Record() const { return _player->FindCharacter(Id()); }
    std::vector<std::string> UnitIds() const;

    void Choose(const std::string& id);
    // On through all artists, round and round.
    void Step(int step);
    Observable<std::string>& Choice() { return _context->SelectedCharacterIdProperty; }

  private:
    Inject<ScreenContext> _context;
    Inject<MasterSubSystem> _master;
    Inject<PlayerDataService> _player;
    Inject<CharacterListBuilder> _artists;
};

}  // namespace game
