// The artist with whom a new player begins: who there is, what each is like, and the card that comes along.
#pragma once

#include "game/menu/parts/CharacterListBuilder.h"
#include "game/menu/parts/ProfileCell.h"
#include "game/menu/start/StartModel.h"
#include "game/player/TutorialApiService.h"

namespace game {

class FavoriteCharacterModel : public StartModel {
  public:
    std::vector<CharacterUnitGroupData> BuildUnitGroups() const;
    std::vector<CharacterUnitTabData> BuildUnitTabs() const;

    void SelectCharacter(const std::string& id);
    void SelectPreviousCharacter() { StepCharacter(-1); }
    void SelectNextCharacter() { StepCharacter(1); }

    // ---- The chosen one
    std::string CharacterId() const { return _context->SelectedCharacterId; }
    RowPtr<CharacterEntity> Character() const { return _master->characters.GetById(CharacterId()); }
    std::vector<std::string> UnitIds() const;
    std::string TutorialCardId() const;
    void PlayUnitBgm() const;
    // For the screens that show the card.
    void PrepareForCard();

    // Asks, and takes the card. False: not this one.
    Task<bool> ChooseAsync();
    // Shows the card and leads home.
    Task<> GoHomeWithCardAsync();

  private:
    void StepCharacter(int step);

    Inject<CharacterListBuilder> _artists;
    Inject<TutorialApiService> _api;
};

}  // namespace game
