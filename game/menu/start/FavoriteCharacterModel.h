// The artist with whom a new player begins: who there is, what each is like, and the card that comes along.
#pragma once

#include "game/menu/parts/SelectedArtist.h"
#include "game/menu/start/StartModel.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

class FavoriteCharacterModel : public StartModel {
  public:
    std::vector<CharacterUnitGroupData> BuildUnitGroups() const;
    std::vector<CharacterUnitTabData> BuildUnitTabs() const;

    // ---- The chosen one
    std::string TutorialCardId() const;
    void PlayUnitBgm() const;
    // For the screens that show the card.
    void PrepareForCard();

    // Asks, and takes the card. False: not this one.
    Task<bool> ChooseAsync();

  private:
    Inject<CharacterListBuilder> _artists;
    Inject<SelectedArtist> _artist;
};

}  // namespace game
