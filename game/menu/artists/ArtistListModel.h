// All artists with their ranks, and what waits at them.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/artists/ExpBoosts.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/player/BadgeApiService.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/CharacterListBuilder.h"

namespace game {

class ArtistListModel : public ScreenPresenter {
  public:
    Task<bool> LoadBadgesAsync() { return _badges->GetCharacterBadgesAsync(); }
    std::vector<CharacterUnitGroupData> BuildUnitGroups() const;
    std::vector<CharacterUnitTabData> BuildUnitTabs() const;

    float& ListPlace() const { return _shared->Of<ChosenArtist>().listPlace; }

  private:
    bool HasNews(const std::string& artistId) const;

    Inject<PlayerDataService> _player;
    Inject<BadgeApiService> _badges;
    Inject<CharacterListBuilder> _artists;
    Inject<ExpBoosts> _boosts;
};

}  // namespace game
