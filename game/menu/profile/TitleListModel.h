// Titles to wear. Each of the profile's three places takes one.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/TitleApiService.h"

namespace game {

struct TitleCellData {
    std::string titleId;  // empty: wear none
    int slot = 0;         // that wears it now
    bool isSelected = false, isLocked = false, isNew = false;
};

// The place of the profile that takes the title.
struct TitlePlaceChoice {
    int number = 1;
};

class TitleListModel : public ScreenPresenter {
  public:
    // For the place that the profile has named. When the server doesn't answer the titles known so far are there.
    Task<> LoadAsync();

    std::string GetSlotText() const;
    const std::string& GetCurrent() const { return _current; }
    const std::string& GetChosen() const { return _chosen; }
    // Some titles, and all of events, are a secret until they are earned.
    std::vector<TitleCellData> BuildCells(bool ofEvents, bool ownedOnly) const;
    void Choose(const std::string& titleId) { _chosen = titleId; }
    Task<bool> SaveAsync();

    // Puts a title in one of the places, or none. Who wore it elsewhere gets the old one of this place there.
    static void PutOn(ProfileParam& profile, int slot, const std::string& titleId);

  private:
    Inject<TitleApiService> _titles;
    Inject<PlayerDataService> _player;
    std::string _current, _chosen;  // empty: none
};

}  // namespace game
