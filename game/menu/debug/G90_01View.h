// The beat test: the music clock that notes are judged by beside the beat where the sound system is. The phone's
// vibration is tried here, too.
#pragma once

#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "game/menu/debug/ToolView.h"
#include "game/menu/debug/VibrationTestModel.h"
#include "game/menu/parts/PageDots.h"
#include "game/sound/SoundAssetManager.h"
#include "game/sound/SoundSourceActivator.h"
#include "game/sound/StreamedMusicPlayer.h"

namespace game {

class G90_01View : public ToolView {
    Ref<SoundSourceActivator> _soundSourceActivator;
    Ref<StreamedMusicPlayer> _musicPlayerBGM;
    Ref<Slider> _sliderSystemSE, _sliderInGameBGM;
    Ref<Dropdown> _dropdownBGMList;
    Ref<PageDots> _beats;
    Ref<Text> _textBar, _textPlayerState, _textBgmPlayerTimeInfo, _textBgmProgressInfo, _textBgmPlayerBeatInfo,
        _textBgmPlayerSampleInfo, _textBgmInfo, _textBgmBeatProgress, _textBgmBeatCount, _textPulses;
    Ref<InputField> _inputVibrateCount, _inputVibrateInterval;
    FIELDS(G90_01View, (ToolView), _soundSourceActivator, _musicPlayerBGM, _sliderSystemSE, _sliderInGameBGM,
           _dropdownBGMList, _beats, _textBar, _textPlayerState, _textBgmPlayerTimeInfo, _textBgmProgressInfo,
           _textBgmPlayerBeatInfo, _textBgmPlayerSampleInfo, _textBgmInfo, _textBgmBeatProgress, _textBgmBeatCount,
           _textPulses, _inputVibrateCount, _inputVibrateInterval)
    METHODS(G90_01View, ToolView, OnClickPlay, OnClickPause, OnClickStop, OnClickVibrate)

    Task<> Start() override;
    void Update() override;
    void OnDestroy() override;
    void FollowVolumes();
    void ShowClock();
    void ShowSoundSystem();

    Task<> OnClickPlay();
    void OnClickPause();
    void OnClickStop();
    void OnClickVibrate();
    void OnClickReturn() override;

    Inject<VibrationTestModel> _test;
    Inject<SoundAssetManager> _sounds;
    Inject<VibrationService> _vibration;
    std::vector<MusicAsset> _bgmList;
    MusicAsset _song;  // that plays
    std::optional<bool> _wasVibrationEnabled;  // the player's own setting
};

}  // namespace game
