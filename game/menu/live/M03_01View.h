// The songs: one is chosen and heard, at one of its levels.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/live/GameLevelButton.h"
#include "game/menu/live/MusicCellView.h"
#include "game/menu/live/MusicSelectModel.h"

namespace game {

class M03_01View : public ScreenView<MusicSelectModel> {
  protected:
    virtual MusicSelectModel& Songs() const { return *_model; }

  private:
    EnhScrollerController<MusicCellView> _songs;
    std::vector<Ref<GameLevelButton>> _levels;
    Ref<Button> _buttonOK;
    Ref<Picture> _picture;
    Ref<Text> _title, _unit;
    Ref<Object> _nowPlaying, _emptyNode;
    FIELDS(M03_01View, (SceneView), _songs, _levels, _buttonOK, _picture, _title, _unit, _nowPlaying, _emptyNode)
    METHODS(M03_01View, SceneView, OnClickSong, OnClickReward, OnClickLevel, OnClickDecide, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;

    void RebuildList();
    void SelectMusic(const std::string& musicId);
    void SelectGameLevel(GameLevel level);
    void ShowSong();
    Task<> ShowPicture(std::string address);  // fades in when it has come
    // Opens the row of the chosen song, closes the others, and brings it to the middle.
    void OpenRow(float seconds);
    void PlayPreview();

    void OnClickSong(const MusicCellData& song);
    void OnClickReward(const MusicCellData& song) { Songs().ShowRewardsAsync(song); }
    void OnClickLevel(GameLevel level);
    void OnClickDecide() { Songs().ChooseSongAsync(*FindSelected()); }
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }

    MusicCellData* FindSelected();
    Tween _opening;
};

}  // namespace game
