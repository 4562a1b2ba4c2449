#include "game/menu/debug/G90_01View.h"

#include <charconv>

#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "game/sound/BeatSync.h"
#include "game/sound/SoundController.h"

namespace game {

ENUM_NAMES(MusicPlayerState, Unknown, Stop, Prep, Playing, Pause, PlayEnd, Error)

Task<> G90_01View::Start() {
    co_await SceneView::Start();
    FollowVolumes();
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
    _wasVibrationEnabled = std::exchange(_vibration->IsEnabled, true);
    _bgmList = co_await _test->LoadSongsAsync();
    std::vector<std::string> names;
    for (const MusicAsset& song : _bgmList) names.push_back(song.cueName);
    _dropdownBGMList->SetOptions(std::move(names));
    _soundSourceActivator->Activate();
}

void G90_01View::OnDestroy() {
    if (_wasVibrationEnabled) _vibration->IsEnabled = *_wasVibrationEnabled;
    _sounds->ApplyCategoryVolume(SoundCategory::LIVE_MUSIC, 1);
}

// The music's counts for this screen alone: players have no such setting.
void G90_01View::FollowVolumes() {
    _sliderSystemSE->SetValue(_sounds->GetCategoryVolume(SoundCategory::SYSTEM_SE));
    _sliderSystemSE->value.Subscribe(this, [this](float volume) {
        _sounds->SetCategoryVolume(SoundCategory::SYSTEM_SE, volume);
        _model->PlayTap();
    });
    _sliderInGameBGM->SetValue(_sounds->GetCategoryVolume(SoundCategory::LIVE_MUSIC));
    _sliderInGameBGM->value.SubscribeChanges(
        this, [this](float volume) { _sounds->ApplyCategoryVolume(SoundCategory::LIVE_MUSIC, volume); });
}

// ---- The song

Task<> G90_01View::OnClickPlay() {
    if (!_soundSourceActivator->IsActivated || _bgmList.empty()) co_return;
    _musicPlayerBGM->Stop();
    _model->GetSoundController()->StopBgm();  // two songs have no beat
    _song = _bgmList.at(size_t(_dropdownBGMList->value.Get()));
    if (co_await _musicPlayerBGM->Initialize(_song)) _musicPlayerBGM->Play();
}

void G90_01View::OnClickPause() {
    const MusicPlayerState state = _musicPlayerBGM->GetPlayerState();
    if (state == MusicPlayerState::Pause) _musicPlayerBGM->Resume();
    if (state == MusicPlayerState::Playing) _musicPlayerBGM->Pause();
}

void G90_01View::OnClickStop() { _musicPlayerBGM->Stop(); }

void G90_01View::OnClickReturn() {
    _musicPlayerBGM->Stop();
    ToolView::OnClickReturn();
}

// ---- The phone

static std::optional<int> ReadNumber(const InputField& field) {
    const std::string text = field.GetText();
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

void G90_01View::OnClickVibrate() {
    const auto count = ReadNumber(*_inputVibrateCount), interval = ReadNumber(*_inputVibrateInterval);
    if (count && interval) _test->StartPulses(*count, *interval);
}

// ---- What it says

void G90_01View::Update() {
    _musicPlayerBGM->UpdateMusicTime();
    ShowClock();
    ShowSoundSystem();
    _test->Tick(World::Current().time.delta);
    _textPulses->SetText(*Format("Pulses left : {0}", _test->RemainingPulses()));
}

void G90_01View::ShowClock() {
    const MusicClock& clock = _musicPlayerBGM->clock;
    const float beat = clock.currentBeat, inBar = clock.tempoMap.GetBeatInMeasure(beat);
    MusicPlayerState state = _musicPlayerBGM->GetPlayerState();
    _textPlayerState->SetText(*Format("State : {0}", EnumNames(&state)[size_t(state)].name));
    _textBgmPlayerTimeInfo->SetText(
        *Format("Time [{0}ms]({1:F5}sec)", clock.GetRawMilliseconds(), clock.GetSeconds()));
    _textBgmProgressInfo->SetText(*Format("Bar [{0}:{1}:{2:F7}]", int(clock.tempoMap.BeatToMeasure(beat)), int(inBar),
                                          inBar - std::trunc(inBar)));
    _textBgmPlayerBeatInfo->SetText(*Format("BeatCount : [{0:F7}]", beat));
    const std::string tempo =
        clock.tempoMap.IsEmpty() ? "" : *Format("{0:F2}", clock.tempoMap.GetTempoAt(clock.GetSeconds()));
    _textBgmPlayerSampleInfo->SetText(*Format("Rate : {0} | BPM : {1}", _musicPlayerBGM->GetSamplingRate(), tempo));
}

void G90_01View::ShowSoundSystem() {
    const BeatSync sync = BeatSync::At(_song, _musicPlayerBGM->GetReportedSeconds());
    const unsigned beats = sync.barCount * sync.beatsPerBar + sync.beatCount;
    _textBgmInfo->SetText(
        *Format("BPM : {0} | Beat[{1}/4] | Offset : {2}", sync.tempo, sync.beatsPerBar, sync.offset));
    _textBgmBeatProgress->SetText(
        *Format("Bar [{0}:{1}:{2:F7}]", sync.barCount, sync.beatCount, sync.beatProgress));
    _textBgmBeatCount->SetText(*Format("BeatCount : [{0:F7}]", double(beats) + sync.beatProgress));
    _textBar->SetText(std::to_string(sync.barCount + 1));
    _beats->Show(int(sync.beatCount), int(std::max(sync.beatsPerBar, 4u)));
}

}  // namespace game
