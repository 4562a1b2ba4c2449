#include "game/menu/live/M03_01View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M03_01View::PlatformOnFocus(bool isLoad) {
    if (isLoad) RebuildList();
    else PlayPreview();
    return {};
}

void M03_01View::PlatformOnEnable() {
    OpenRow(0);
    _songs->SlideIn();
}

void M03_01View::RebuildList() {
    _opening.Kill();
    Songs().Music().LoadSelection();
    std::vector<MusicCellData> songs = Songs().BuildMusicCells();
    const bool hasSongs = !songs.empty();
    _emptyNode->SetActive(!hasSongs);
    _nowPlaying->SetActive(hasSongs);
    _buttonOK->SetInteractable(hasSongs);
    for (const auto& button : _levels) button->SetEnabled(hasSongs);

    const std::string& remembered = Songs().GetSelectedMusicId();
    const bool isThere = std::ranges::find(songs, remembered, &MusicCellData::musicId) != songs.end();
    const std::string chosen = isThere || !hasSongs ? remembered : songs.front().musicId;
    _songs.SetCellData(std::move(songs));
    SelectMusic(chosen);
}

MusicCellData* M03_01View::FindSelected() {
    const auto songs = _songs.GetData();
    const auto found = std::ranges::find(songs, true, &MusicCellData::isSelected);
    return found == songs.end() ? nullptr : &*found;
}

void M03_01View::SelectMusic(const std::string& musicId) {
    for (MusicCellData& song : _songs.GetData()) song.isSelected = song.musicId == musicId;
    if (FindSelected()) SelectGameLevel(Songs().Music().GetOpenLevel(musicId, Songs().GetSelectedGameLevel()));
    ShowSong();
    PlayPreview();
}

void M03_01View::SelectGameLevel(GameLevel level) {
    const MusicSelectService& music = Songs().Music();
    for (MusicCellData& song : _songs.GetData()) song.gameLevel = level;
    _songs.UpdateCellView();
    const std::string& musicId = FindSelected()->musicId;
    for (const auto& button : _levels) {
        const int index = GameUtility::GetGameLevelIndex(button->Level());
        button->Show(music.GetMasterUtility().GetMusicLevelNumber(musicId, index),
                     music.GetLockText(musicId, button->Level()));
        button->Select(level);
    }
    Songs().SaveSelection(musicId, level);
}

void M03_01View::ShowSong() {
    const MusicCellData* song = FindSelected();
    const auto assets = song ? _model->GetClientMaster().AssetMusic.Get(song->musicId) : nullptr;
    ShowPicture(assets ? assets->icon_l : "");
    if (!song) return;
    _title->SetText(song->title);
    _unit->SetText(song->unitName);
}

Task<> M03_01View::ShowPicture(std::string address) {
    _picture->SetAddress(address);
    _picture->SetAlpha(0);
    co_await Until([this] { return !_picture->IsLoading(); }, DestroyToken());
    TweenFade(_picture->GetObject(), 1, 0.3f);
}

void M03_01View::OpenRow(float seconds) {
    const auto songs = _songs.GetData();
    const MusicCellData* chosen = FindSelected();
    if (!chosen) return;
    const auto& cell = static_cast<const MusicCellView&>(_songs->Template(0));
    std::vector<float> from, to;
    for (const MusicCellData& song : songs) {
        from.push_back(song.cellSize);
        to.push_back(cell.GetSize(song));
    }
    const auto show = [this, songs, from, to, row = int(chosen - songs.data()),
                       start = _songs->ScrollPosition()](float share) {
        for (size_t i = 0; i < songs.size(); ++i) songs[i].cellSize = std::lerp(from[i], to[i], share);
        _songs->RefreshSizes();
        _songs->JumpToDataIndex(row, {.viewOffset = 0.5f, .cellOffset = 0.5f});
        _songs->SetScrollPosition(std::lerp(start, _songs->ScrollPosition(), share));
    };
    _opening.Kill();
    if (seconds <= 0) return show(1);
    _opening = TweenTo<float>(this, 0, 1, seconds, show).SetEase(Ease::OutCubic);
}

void M03_01View::PlayPreview() {
    if (const MusicCellData* song = FindSelected()) Songs().Music().PlayMusicPreview(song->musicId);
    else _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
}

// ---- Taps

void M03_01View::OnClickSong(const MusicCellData& song) {
    if (song.isSelected) return;
    SelectMusic(song.musicId);
    OpenRow(0.3f);
}

void M03_01View::OnClickLevel(GameLevel level) {
    if (_levels.at(size_t(level))->IsLocked()) return Songs().Music().ShowLevelLockedDialog(level);
    SelectGameLevel(level);
}

}  // namespace game
