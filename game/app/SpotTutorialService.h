// Guides: a few pages that explain a screen at the first visit. A screen asks for its own in its scene file:
//
//   <Screen view="M07_02View" ... guide="T07_02_01">
//
// or in code, at each focus, when something else has to come first:
//
//   Inject<SpotTutorialService> _guides;
//   _guides->ShowSpotTutorialIfNeeded("T03_03_01");
//
// Their texts are rows of assets/data/Master_AssetTutorial.json, their pictures lie in assets/guides.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/PlayerDataService.h"

namespace game {

// The pages that were opened last.
struct OpenGuide {
    std::string key;
};

class SpotTutorialService : public Tracked {
  public:
    // Never within the first run, and once on each device.
    bool ShouldShowSpotTutorial(std::string_view id) const;
    // Who has just read one wants to go on: the next screen's guide comes at a later visit, unless its table says
    // `at_once`.
    bool IsDue(std::string_view id) const;
    // As soon as the player looks at the screen that has the focus now. False: seen already, or the player has gone on.
    Task<bool> ShowSpotTutorialIfNeeded(std::string id);
    // Seen or not.
    Task<> ShowTutorialPages(std::string id) { return Open(std::move(id), "M60_05"); }
    Task<> ShowTutorialMovies(std::string id) { return Open(std::move(id), "M60_06"); }
    // It has the focus, nothing moves and no dialog lies above it.
    bool IsLookedAt(const SceneId& screen) const;

    static bool IsSeen(std::string_view id);
    // The pages that were opened last: they count as seen once they are closed on the last one.
    void MarkSpotTutorialSeen();
    void MarkAllSeen();

  private:
    Task<> Open(std::string id, SceneId screen);
    void MarkSeen(const std::vector<std::string>& ids);

    Inject<ScreenPresenter> _presenter;
    Inject<SharedValues> _shared;
    Inject<ClientMaster> _clientMaster;
    Inject<PlayerDataService> _player;
    double _quietUntil = 0;
};

}  // namespace game
