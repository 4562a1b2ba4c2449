#include "game/menu/live/MusicSelectService.h"

#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/menu/parts/ChosenSong.h"
#include "game/play/LiveSessionRecord.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<MusicSelectService>(); });

// ---- Rows

std::vector<MusicCellData> MusicSelectService::BuildMusicCells(GameLevel level) const {
    // A date that can't be read hides no song.
    const auto isClosed = [now = GameUtility::GetNow()](const auto& song) {
        const auto open = GameUtility::TryParseDate(song->open_at), close = GameUtility::TryParseDate(song->close_at);
        return (open && now < *open) || (close && *close < now);
    };
    auto songs = _master->musics.GetAll();
    std::erase_if(songs, isClosed);
    std::ranges::sort(songs, {}, [](const auto& song) { return song->sort; });
    const auto events = _master->events.GetByNowTime();
    std::vector<MusicCellData> cells;
    for (const auto& song : songs) cells.emplace_back(BuildMusicCell(*song, events)).gameLevel = level;
    return cells;
}

MusicCellData MusicSelectService::BuildSingleMusicCell(std::string_view musicId, GameLevel level) const {
    const auto song = _master->musics.GetById(musicId);
    if (!song) return {};
    MusicCellData cell = BuildMusicCell(*song, _master->events.GetByNowTime());
    UpdateMusicCell(cell, level);
    cell.isSelected = true;
    return cell;
}

MusicCellData MusicSelectService::BuildMusicCell(const MusicEntity& music, const Rows<EventEntity>& openEvents) const {
    MusicCellData cell{.musicId = music.id,
                       .title = GetText(music.name),
                       .unitId = music.unit_id,
                       .unitName = _masterUtility->GetUnitName(music.unit_id)};
    const auto newUntil = GameUtility::TryParseDate(music.new_at);
    cell.isNew = newUntil && GameUtility::GetNow() < *newUntil;
    for (const auto& event : openEvents) {
        if (!_bonuses->IsScoreChallengeMusic(music.id, {event}) &&
            !_bonuses->IsTotalScoreRankingMusic(music.id, {event}))
            continue;
        const auto dateText = [](const std::optional<DateTime>& date) {
            return date ? GameUtility::FormatDateTime(date->ToLocal()) : "";
        };
        cell.eventName = GetText(event->name);
        cell.eventCloseAt = GameUtility::TryParseDate(event->close_at);
        cell.eventPeriod =
            GetText("UI_TEXT_M03_01_31",
                    TextArguments{dateText(GameUtility::TryParseDate(event->open_at)), dateText(cell.eventCloseAt)});
    }
    return cell;
}

void MusicSelectService::UpdateMusicCell(MusicCellData& cell, GameLevel level) const {
    const auto record = _player->FindMusicRecord(cell.musicId, level);
    const Music best = record ? *record : Music();
    cell.gameLevel = level;
    cell.level = _masterUtility->GetMusicLevelNumber(cell.musicId, GameUtility::GetGameLevelIndex(level));
    cell.highScore = best.highScore;
    cell.maxCombo = best.maxCombo;
    cell.rank = best.clearedCount > 0 ? best.bestRank : "";
    cell.isFullCombo = best.fullComboCount > 0;
    cell.isPerfect = best.perfectCount > 0;
    cell.rewardCount = _player->GetBestRank(cell.musicId) + _player->GetComboRank(cell.musicId, level);
}

// ---- Levels

GameLevel MusicSelectService::GetOpenLevel(std::string_view musicId, GameLevel wanted) const {
    while (wanted != GameLevel::Level_1 && _player->IsMusicLevelLocked(musicId, wanted))
        wanted = GameUtility::GetEasierLevel(wanted);
    return wanted;
}

std::string MusicSelectService::GetLockText(std::string_view musicId, GameLevel level) const {
    if (!_player->IsMusicLevelLocked(musicId, level)) return "";
    const auto row = _master->musicLevels.GetByLevel(musicId, GameUtility::GetGameLevelName(level));
    const int easier = GameUtility::GetGameLevelIndex(GameUtility::GetEasierLevel(level));
    return GetText("UI_TEXT_M03_01_32", TextArguments{row->unlock_score, _masterUtility->GetMusicLevelName(easier)});
}

void MusicSelectService::ShowLevelLockedDialog(GameLevel level) {
    if (level == GameLevel::Level_3) ShowCommonDialogAsync("D03_01_01");
    if (level == GameLevel::Level_4) ShowCommonDialogAsync("D03_01_02");
}

// ---- The chosen song

void MusicSelectService::PlayMusicPreview(std::string_view musicId) const {
    const auto assets = _clientMaster->AssetMusic.Get(musicId);
    if (assets) GetSoundController()->PlayBgm(assets->preview_cuename, assets->preview_cuesheet, 0);
}

bool MusicSelectService::SetLiveMusic(const SceneId& returnScene, std::string_view musicId, GameLevel level) {
    LiveSessionRecord& record = *_liveSession;
    if (!record.ChooseSong(*_master, *_clientMaster, *_masterUtility, musicId, level)) return false;
    record.returnScene = returnScene;
    const auto best = _player->FindMusicRecord(musicId, level);
    record.highScore = best ? best->highScore : 0;
    return true;
}

void MusicSelectService::LoadSelection() {
    using Keys = PlayerPrefsKeys;
    const auto load = [](std::string& musicId, Keys::Key idKey, GameLevel& level, Keys::Key levelKey) {
        level = GameUtility::GetGameLevelAt(Keys::GetInt(levelKey));
        if (musicId.empty()) musicId = Keys::GetString(idKey);  // else chosen in this run
    };
    load(_shared->Of<ChosenSong>().id, Keys::MENU_SELECTED_MUSIC_ID, _shared->Of<ChosenSong>().level,
         Keys::MENU_SELECTED_GAME_LEVEL);
    load(_shared->Of<ChosenEventSong>().id, Keys::MENU_SELECTED_EVENT_MUSIC_ID, _shared->Of<ChosenEventSong>().level,
         Keys::MENU_SELECTED_EVENT_GAME_LEVEL);
}

void MusicSelectService::SaveSelection() const {
    using Keys = PlayerPrefsKeys;
    Keys::SetInt(Keys::MENU_SELECTED_GAME_LEVEL, GameUtility::GetGameLevelIndex(_shared->Of<ChosenSong>().level));
    Keys::SetInt(Keys::MENU_SELECTED_EVENT_GAME_LEVEL,
                 GameUtility::GetGameLevelIndex(_shared->Of<ChosenEventSong>().level));
    Keys::SetString(Keys::MENU_SELECTED_MUSIC_ID, _shared->Of<ChosenSong>().id);
    Keys::SetString(Keys::MENU_SELECTED_EVENT_MUSIC_ID, _shared->Of<ChosenEventSong>().id, true);
}

}  // namespace game
