#include "game/sound/SoundController.h"

#include "engine/core/Log.h"
#include "game/master/ClientMaster.h"
#include "game/sound/PooledSound.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

namespace {
constexpr double musicFadeSeconds = 0.5;

// How loud it still gets, compared to the whole: 1 at first, 0 at its end.
float RestOf(SoundSource& source) {
    const Sound* sound = source.GetSound();
    if (!sound || !source.IsActive()) return 0;
    constexpr double step = 1 / 60.;
    const double now = source.HeardSeconds();
    float loudest = 0, rest = 0;
    for (double time = 0; time < sound->Seconds(); time += step) {
        const float level = sound->LevelAt(time).loudness;
        loudest = std::max(loudest, level);
        if (time + step > now) rest = std::max(rest, level);
    }
    return loudest > 0 ? rest / loudest : 0;
}

// Ten cards that land in one frame would be a blast: equal sounds are quieter with each further one. Squared, so that
// what has nearly faded makes room, and quick notes stay even.
float VolumeAmongEquals(const std::vector<std::shared_ptr<PooledSound>>& sounds, const PooledSound& sound) {
    float others = 0;
    for (const auto& other : sounds) {
        if (other.get() == &sound || other->cue != sound.cue || other->sheet != sound.sheet) continue;
        const float rest = RestOf(other->source);
        others += rest * rest;
    }
    return 1 / ((1 + others) * (1 + others));
}

// Music steps back while anybody speaks.
float VolumeBesideVoices(const std::vector<std::shared_ptr<PooledSound>>& sounds) {
    return std::ranges::any_of(sounds, [](auto& sound) { return sound->isVoice && sound->IsBusy(); }) ? 0.5f : 1;
}

}  // namespace

SoundController::SoundController() = default;
SoundController::~SoundController() = default;

// ---- Effects ---------------------------------------------------------------------------------

const std::shared_ptr<PooledSound>& SoundController::Rent(std::string_view cue, std::string_view sheet) {
    auto idle = std::find_if(_sounds.begin(), _sounds.end(), [](auto& sound) { return !sound->IsBusy(); });
    if (idle == _sounds.end()) idle = _sounds.insert(_sounds.end(), std::make_shared<PooledSound>(*audio));
    PooledSound& sound = **idle;
    ++sound.playing;
    sound.cue = cue;
    sound.sheet = sheet;
    sound.isLooping = sound.isVoice = false;
    sound.source.SetVolume(1);
    sound.source.SetSpeed(1);
    return *idle;
}

void SoundController::Begin(PooledSound& sound, std::shared_ptr<const Cue> cue) {
    if (!cue) LogWarning("There is no cue ", sound.cue, " in the sheet ", sound.sheet);
    sound.source.SetCue(std::move(cue));
    if (sound.isLooping) sound.source.SetLoop(true);
    sound.source.Play();
}

PlayingSound SoundController::Play(std::string_view cue, std::string_view sheet, bool isLooping, float speed) {
    if (cue.empty() || sheet.empty()) return {};
    const std::shared_ptr<PooledSound> sound = Rent(cue, sheet);
    sound->source.SetSpeed(speed);
    sound->isLooping = isLooping;
    const auto loaded = _effectSheets.find(sheet);
    if (loaded != _effectSheets.end()) {
        sound->source.SetVolume(VolumeAmongEquals(_sounds, *sound));
        Begin(*sound, FindCue(loaded->second.Sheet(), cue));
    } else {
        LoadSe(sound);
    }
    return PlayingSound(sound);
}

Task<> SoundController::LoadSe(std::shared_ptr<PooledSound> sound) {
    const std::uint32_t playing = sound->playing;
    const std::string name = sound->sheet;
    sound->isLoading = true;
    CueSheetHandle sheet = co_await assets->LoadCueSheetAsync(name);
    if (sheet.IsLoaded()) _effectSheets[name] = sheet;
    if (sound->playing != playing || !sound->isLoading) co_return;  // stopped meanwhile
    sound->isLoading = false;
    if (!sheet.IsLoaded()) co_return;
    sound->source.SetVolume(VolumeAmongEquals(_sounds, *sound));
    Begin(*sound, FindCue(sheet.Sheet(), sound->cue));
}

void SoundController::StopSe(std::string_view cue, std::string_view sheet, int stopMode, bool onlyFirst) {
    for (auto& sound : _sounds) {
        if (!sound->IsBusy() || sound->isVoice || sound->cue != cue || sound->sheet != sheet) continue;
        sound->Stop(stopMode);
        if (onlyFirst) return;
    }
}

void SoundController::PlayLoopSe(const std::string& cue, const std::string& sheet) {
    SharedLoop& loop = _loops[{sheet, cue}];
    if (loop.users++ == 0) loop.sound = Play(cue, sheet, true);
}

void SoundController::StopLoopSe(const std::string& cue, const std::string& sheet, int stopMode, bool forced) {
    const auto loop = _loops.find({sheet, cue});
    if (loop == _loops.end()) return;
    if (--loop->second.users > 0 && !forced) return;
    loop->second.sound.Stop(forced ? int(StopMode::AtOnce) : stopMode);
    _loops.erase(loop);
}

void SoundController::StopAllSe(bool onlyLoops) {
    for (auto& sound : _sounds)
        if (sound->IsBusy() && !sound->isVoice && (!onlyLoops || sound->isLooping || sound->source.IsLoop()))
            sound->Stop(StopMode::Release);
    _loops.clear();
}

// ---- Music -----------------------------------------------------------------------------------

void SoundController::PlayBgm(std::string cue, std::string sheet, float controlValue) {
    if (cue.empty() || sheet.empty()) return;
    ChangeBgm(std::move(cue), std::move(sheet), controlValue, ++_newestMusic);
}

Task<> SoundController::ChangeBgm(std::string cue, std::string sheet, float controlValue, int request) {
    const ScopeGuard turn = co_await _musicLock.Enter();
    if (request != _newestMusic) co_return;
    const CueSheetHandle loaded = co_await assets->LoadCueSheetAsync(sheet);
    if (request != _newestMusic || !loaded.IsLoaded()) co_return;
    auto found = FindCue(loaded.Sheet(), cue);
    if (!found) {
        LogWarning("There is no music ", cue, " in the sheet ", sheet);
        co_return;
    }
    if (const auto calm = FindCue(loaded.Sheet(), found->calm); calm && controlValue < 0.5f) found = calm;

    // Both versions of a music have the same bars, so one goes on where the other is.
    const bool goesOn = _music && _music->IsActive() && _musicCue == cue && _musicSheet == sheet;
    if (goesOn && _music->GetSound() == found->sound.get()) co_return;
    const double start = goesOn ? _music->HeardSeconds() : 0;

    std::swap(_music, _fadingMusic);
    if (_fadingMusic) _fadingMusic->Stop(musicFadeSeconds);
    if (!_music) _music = std::make_unique<SoundSource>(*audio);
    _musicCue = std::move(cue);
    _musicSheet = std::move(sheet);
    _music->SetCue(std::move(found));
    _music->SetLoop(true);
    _music->SetVolume(0);
    _music->Play(start);
    _music->SetVolume(_musicVolume * VolumeBesideVoices(_sounds), musicFadeSeconds);
}

Task<> SoundController::StopBgm() {
    ++_newestMusic;
    const ScopeGuard turn = co_await _musicLock.Enter();
    if (!_music) co_return;
    _music->Stop(musicFadeSeconds);
    co_await Until([this] { return !_music->IsActive(); });
}

Task<> SoundController::SetBgmSourceVolume(float volume) {
    const ScopeGuard turn = co_await _musicLock.Enter();
    _musicVolume = volume;
    FitMusicToVoices();
}

void SoundController::FitMusicToVoices() {
    if (_music) _music->SetVolume(_musicVolume * VolumeBesideVoices(_sounds), 0.2);
}

Task<> SoundController::StepBackFor(PlayingSound voice) {
    FitMusicToVoices();
    co_await Until([&voice] { return !voice.IsPlaying(); });
    FitMusicToVoices();
}

// ---- Voices ----------------------------------------------------------------------------------

Task<PlayingSound> SoundController::BeginVoice(std::string sheet, std::function<bool(const Cue&)> isWanted) {
    const int stops = _voiceStops;
    const CueSheetHandle loaded = co_await assets->LoadCueSheetAsync(sheet);
    if (stops != _voiceStops || !loaded.IsLoaded()) co_return PlayingSound();
    for (const Cue& cue : loaded.Sheet()->cues) {
        if (!isWanted(cue)) continue;
        const std::shared_ptr<PooledSound> sound = Rent(cue.name, sheet);
        sound->isVoice = true;
        Begin(*sound, {loaded.Sheet(), &cue});
        StepBackFor(PlayingSound(sound));
        co_return PlayingSound(sound);
    }
    LogWarning("A voice is missing in the sheet ", sheet);
    co_return PlayingSound();
}

Task<PlayingSound> SoundController::BeginVoice(std::string id) {
    const auto voice = clientMaster->AssetVoice.Get(id);
    if (!voice) co_return PlayingSound();
    const Task<PlayingSound> beginning =
        BeginVoice(voice->cuesheet, [voice](const Cue& cue) { return cue.id == voice->cue_id; });
    co_return co_await beginning;
}

Task<> SoundController::PlayVoice(std::string id, std::function<void()> onEnd) {
    PlayingSound voice = co_await BeginVoice(std::move(id));
    co_await Until([&voice] { return !voice.IsPlaying(); });
    voice.Stop(StopMode::AtOnce);  // its sheet isn't needed any more
    if (onEnd) onEnd();
}

Task<> SoundController::PlayVoiceSingle(std::string id, std::function<void()> onEnd) {
    if (id.empty()) co_return;
    const int request = ++_newestSingle;
    _singleId = id;
    PlayingSound voice;
    {
        ++_singleRequests;
        const ScopeGuard started([this] { --_singleRequests; });
        const ScopeGuard turn = co_await _singleLock.Enter();
        if (request != _newestSingle) co_return;
        _singleVoice.Stop();
        voice = co_await BeginVoice(id);
        _singleVoice = voice;
    }
    co_await Until([&voice] { return !voice.IsPlaying(); });
    voice.Stop(StopMode::AtOnce);
    if (onEnd) onEnd();
}

SoundLevel SoundController::VoiceLevel() const {
    SoundLevel loudest;
    for (auto& sound : _sounds)
        if (sound->isVoice && sound->source.IsActive())
            if (const SoundLevel level = sound->source.Level(); level.loudness > loudest.loudness) loudest = level;
    return loudest;
}

bool SoundController::IsVoicePlayingSingle(std::string_view id) const {
    return id == _singleId && (IsSingleVoiceStarting() || _singleVoice.IsPlaying());
}

Task<> SoundController::StopAllVoice(bool forced) {
    ++_voiceStops;
    for (auto& sound : _sounds)
        if (sound->isVoice) sound->Stop(forced ? int(StopMode::AtOnce) : StopMode::Release);
    co_await Until([this] {
        return std::none_of(_sounds.begin(), _sounds.end(),
                            [](auto& sound) { return sound->isVoice && sound->IsBusy(); });
    });
}

void SoundController::PlayTitleVoice() {
    BeginVoice("vo_title", [](const Cue& cue) { return cue.name == "vo_title"; });
}

}  // namespace game
