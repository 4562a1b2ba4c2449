// What all screens share: where the player is, the widgets that lie over every screen, and what one screen
// tells the next one before it opens it.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/GameUtility.h"
#include "game/SceneId.h"

namespace engine {
class Canvas;
}

namespace game {

class InputBlocker;
class MenuTitle;
class ScreenFade;
class SoundController;
class TextTable;
struct GachaDetailEntity;
struct LiveSessionRecord;

// From where the detail of a card was opened.
enum class CardDetailOrigin { Obtain, Library, GachaResult, Tutorial, OtherUser };

// Written by one screen, read by the next. The values here are those after a reset.
struct ScreenParameters {
    bool SkipHomeRefreshOnce = false;  // home skips its next request

    int SelectedDeckNo = 1;
    int SelectedDeckSlot = -1;
    std::vector<std::string> DeckCardIds;
    std::string SwapNewCardId;
    bool IncludeSupporter = false;   // in the power of a deck
    bool IncludeEventBonus = false;  // of the live's song

    std::string SelectedCardId;
    CardDetailOrigin DetailOrigin = CardDetailOrigin::Obtain;
    std::string SelectedCharacterId;
    int CardIconSlotIndex = 0;

    std::string SelectedScenarioId;
    std::string SelectedGachaId;
    std::shared_ptr<const GachaDetailEntity> SelectedGachaDetail;
    bool GachaSpecialPerformance = false;
    std::pair<std::string, std::string> SelectedRewardItem;  // id and kind of reward

    std::string SelectedPlayerId;
    std::string WebViewUrl;

    std::string SelectedMusicId, SelectedEventMusicId;
    GameLevel SelectedGameLevel = GameLevel::Level_1, SelectedEventGameLevel = GameLevel::Level_1;
    SceneId LiveOriginScene;  // where the result screens lead back to

    std::string TutorialKey;
    bool ResultRewardsPending = false;
    int TitleTab = 1;
    std::string SelectedTitleId;
    std::pair<std::string, int> SelectedExchangeProduct;  // id and step
    bool CharacterRankUpPlaying = false;
    std::vector<std::string> ShownHomeNewsIds;  // read on the present game day
    std::string SelectedEventId;
};

// Where the player is. Written by the navigation of ScreenPresenter alone.
struct NavigationState {
    std::map<int, SceneId> LayerScenes;                  // what each layer shows
    std::map<int, std::vector<SceneId>> LayerHistories;  // for Back, the newest last
    std::vector<int> LayerStack;                         // open layers, the front one last
    int PreviousLayer = 0;                               // in front before the last one was opened
    SceneId CurrentScene;                                // has the focus
};

struct StoryHandOver {
    std::string StoryId;  // the story started last
};

class ScreenContext : public NavigationState, public ScreenParameters {
  public:
    ScreenContext() {
        SelectedDeckNo = 0;  // nothing chosen yet
        TitleTab = 0;
    }

    bool IsTransitionLocked = false;  // no screen changes: during a soft reboot

    // ---- Over every screen; the root scene hands them over
    Ref<game::ScreenFade> ScreenFade;
    Ref<game::InputBlocker> InputBlocker;
    Ref<game::MenuTitle> MenuTitle;
    Inject<game::SoundController> SoundController;
    Inject<TextTable> StringTable;
    // A canvas that shall fade over the next screen, or in over the one before. Taken by the boot controller.
    Observable<Ref<Canvas>> FadeOutCanvas, FadeInCanvas;

    // ---- Kept for good
    StoryHandOver Story;
    Inject<LiveSessionRecord> LiveSession;
    Observable<bool> CardMenuOpen;
    bool CardMenuAnimate = false;  // the next opening or closing of the card menu

    // ---- Parameters with watchers, who are forgotten by a reset
    Observable<bool> HomeUiVisible;
    Observable<std::string> SelectedCharacterIdProperty;

    void ResetParameters();
    void Reset();
};

}  // namespace game
