// The artist that the player has chosen. All screens about artists share the choice.
#pragma once

#include "game/app/SharedValues.h"
#include "game/player/PlayerDataService.h"

namespace game {

class CharacterListBuilder;

struct ChosenArtist {
    Observable<std::string> id;
    float listPlace = 0;  // to which the list of all is scrolled
};

class SelectedArtist {
  public:
    const std::string& Id() const { return Choice().Get(); }
    RowPtr<CharacterEntity> Row() const { return _master->characters.GetById(Id()); }
    // What the player has reached together with the artist.
    RecordPtr<Character> Record() const { return _player->FindCharacter(Id()); }
    std::vector<std::string> UnitIds() const;

    void Choose(const std::string& id);
    // On through all artists, round and round.
    void Step(int step);
    Observable<std::string>& Choice() const { return _shared->Of<ChosenArtist>().id; }

  private:
    Inject<SharedValues> _shared;
    Inject<MasterSubSystem> _master;
    Inject<PlayerDataService> _player;
    Inject<CharacterListBuilder> _artists;
};

}  // namespace game
