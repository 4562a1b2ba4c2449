// The songs that can be played now, as rows of a list; the song that was chosen last; and what is heard of it.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/EventBonusService.h"

namespace game {

// A song at the level that its list shows.
struct MusicCellData {
    std::string musicId, title, unitId, unitName;
    bool isNew = false;
    std::string eventName, eventPeriod;  // of the open event that it belongs to
    std::optional<DateTime> eventCloseAt;

    GameLevel gameLevel = GameLevel::Level_1;
    // ---- Filled by UpdateMusicCell, for the few songs that are seen
    int level = 0;  // the number that players know
    int highScore = 0, maxCombo = 0;
    std::string rank;  // the best one; empty before the first clear
    bool isFullCombo = false, isPerfect = false;
    int rewardCount = 0;  // of the song's eight: four for ranks, four for combos at this level
    // ----
    bool isSelected = false;
    float cellSize = 0;  // 0: its template's
};

class MusicSelectService : public ScreenPresenter {
  public:
    static constexpr int rewardsOfSong = 8;

    std::vector<MusicCellData> BuildMusicCells(GameLevel level) const;
    // A row without a song for an unknown one.
    MusicCellData BuildSingleMusicCell(std::string_view musicId, GameLevel level) const;
    void UpdateMusicCell(MusicCellData& cell, GameLevel level) const;

    // The hardest one that the player has opened, up to the one that is wanted.
    GameLevel GetOpenLevel(std::string_view musicId, GameLevel wanted) const;
    // What opens a level; empty when it is open.
    std::string GetLockText(std::string_view musicId, GameLevel level) const;
    void ShowLevelLockedDialog(GameLevel level);

    void PlayMusicPreview(std::string_view musicId) const;
    // Writes down which song is played next. False when it can't be played.
    bool SetLiveMusic(const SceneId& returnScene, std::string_view musicId, GameLevel level);

    // What was chosen last, also in an earlier run; of all songs, and apart from it of those of the events.
    void LoadSelection();
    void SaveSelection() const;

  private:
    MusicCellData BuildMusicCell(const MusicEntity& music, const Rows<EventEntity>& openEvents) const;

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<EventBonusService> _bonuses;
};

}  // namespace game
