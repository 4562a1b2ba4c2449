#include "game/sound/SoundController.h"

#include "engine/core/Log.h"

namespace game {

namespace {
constexpr double MusicFadeSeconds = 0.5;
}

// ---- Effects ---------------------------------------------------------------------------------

const std::shared_ptr<PooledSound>& SoundController::Rent(std::string_view cue, std::string_view sheet) {
    auto idle = std::find_if(sounds.begin(), sounds.end(), [](auto& sound) { return !sound->IsBusy(); });
    if (idle == sounds.end()) idle = sounds.insert(sounds.end(), std::make_shared<PooledSound>(*audio));
    PooledSound& sound = **idle;
    ++sound.playing;
    sound.cue = cue;
    sound.sheet = sheet;
    sound.isLooping = sound.isVoice = false;
    return *idle;
}

void SoundController::Begin(PooledSound& sound, std::shared_ptr<const Cue> cue) {
    if (!cue) LogWarning("There is no cue ", sound.cue, " in the sheet ", sound.sheet);
    sound.source.SetCue(std::move(cue));
    if (sound.isLooping) sound.source.SetLoop(true);
    sound.source.SetVolume(1);
    sound.source.Play();
}

PlayingSound SoundController::Play(std::string_view cue, std::string_view sheet, bool isLooping) {
    if (cue.empty() || sheet.empty()) return {};
    const std::shared_ptr<PooledSound> sound = Rent(cue, sheet);
    sound->isLooping = isLooping;
    const auto loaded = effectSheets.find(sheet);
    if (loaded != effectSheets.end()) Begin(*sound, FindCue(loaded->second.Sheet(), cue));
    else LoadSe(sound);
    return PlayingSound(sound);
}

Task<> SoundController::LoadSe(std::shared_ptr<PooledSound> sound) {
    const std::uint32_t playing = sound->playing;
    const std::string name = sound->sheet;
    sound->isLoading = true;
    CueSheetHandle sheet = co_await assets->LoadCueSheetAsync(name);
    if (sheet.IsLoaded()) effectSheets[name] = sheet;
    if (sound->playing != playing || !sound->isLoading) co_return;  // stopped meanwhile
    sound->isLoading = false;
    if (sheet.IsLoaded()) Begin(*sound, FindCue(sheet.Sheet(), sound->cue));
}

void SoundController::StopSe(std::string_view cue, std::string_view sheet, int stopMode, bool onlyFirst) {
    for (auto& sound : sounds) {
        if (!sound->IsBusy() || sound->isVoice || sound->cue != cue || sound->sheet != sheet) continue;
        sound->Stop(stopMode);
        if (onlyFirst) return;
    }
}

void SoundController::PlayLoopSe(const std::string& cue, const std::string& sheet) {
    SharedLoop& loop = loops[{sheet, cue}];
    if (loop.users++ == 0) loop.sound = Play(cue, sheet, true);
}

void SoundController::StopLoopSe(const std::string& cue, const std::string& sheet, int stopMode, bool forced) {
    const auto loop = loops.find({sheet, cue});
    if (loop == loops.end()) return;
    if (--loop->second.users > 0 && !forced) return;
    loop->second.sound.Stop(forced ? int(StopMode::AtOnce) : stopMode);
    loops.erase(loop);
}

// ---- Music -----------------------------------------------------------------------------------

void SoundController::PlayBgm(std::string cue, std::string sheet, float controlValue) {
    if (cue.empty() || sheet.empty()) return;
    ChangeBgm(std::move(cue), std::move(sheet), controlValue, ++newestMusic);
}

Task<> SoundController::ChangeBgm(std::string cue, std::string sheet, float controlValue, int request) {
    const ScopeGuard turn = co_await musicLock.Enter();
    if (request != newestMusic) co_return;
    if (music && music->IsActive() && musicCue == cue && musicSheet == sheet) {
        music->SetControl(controlValue);
        co_return;
    }

    const CueSheetHandle loaded = co_await assets->LoadCueSheetAsync(sheet);
    if (request != newestMusic || !loaded.IsLoaded()) co_return;
    auto found = FindCue(loaded.Sheet(), cue);
    if (!found) {
        LogWarning("There is no music ", cue, " in the sheet ", sheet);
        co_return;
    }

    std::swap(music, fadingMusic);
    if (fadingMusic) fadingMusic->Stop(MusicFadeSeconds);
    if (!music) music = std::make_unique<SoundSource>(*audio);
    musicCue = std::move(cue);
    musicSheet = std::move(sheet);
    music->SetCue(std::move(found));
    music->SetLoop(true);
    music->SetControl(controlValue);
    music->SetVolume(0);
    music->Play();
    music->SetVolume(musicVolume, MusicFadeSeconds);
}

Task<> SoundController::StopBgm() {
    ++newestMusic;
    const ScopeGuard turn = co_await musicLock.Enter();
    if (!music) co_return;
    music->Stop(MusicFadeSeconds);
    co_await Until([this] { return !music->IsActive(); });
}

Task<> SoundController::SetBgmSourceVolume(float volume) {
    const ScopeGuard turn = co_await musicLock.Enter();
    musicVolume = volume;
    if (music) music->SetVolume(volume, 0.2);
}

// ---- Voices ----------------------------------------------------------------------------------

Task<PlayingSound> SoundController::BeginVoice(std::string sheet, std::function<bool(const Cue&)> isWanted) {
    const int stops = voiceStops;
    const CueSheetHandle loaded = co_await assets->LoadCueSheetAsync(sheet);
    if (stops != voiceStops || !loaded.IsLoaded()) co_return PlayingSound();
    for (const Cue& cue : loaded.Sheet()->cues) {
        if (!isWanted(cue)) continue;
        const std::shared_ptr<PooledSound> sound = Rent(cue.name, sheet);
        sound->isVoice = true;
        Begin(*sound, {loaded.Sheet(), &cue});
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
    const int request = ++newestSingle;
    singleId = id;
    PlayingSound voice;
    {
        ++singleRequests;
        const ScopeGuard started([this] { --singleRequests; });
        const ScopeGuard turn = co_await singleLock.Enter();
        if (request != newestSingle) co_return;
        singleVoice.Stop();
        voice = co_await BeginVoice(id);
        singleVoice = voice;
    }
    co_await Until([&voice] { return !voice.IsPlaying(); });
    voice.Stop(StopMode::AtOnce);
    if (onEnd) onEnd();
}

bool SoundController::IsVoicePlayingSingle(std::string_view id) const {
    return id == singleId && (IsSingleVoiceStarting() || singleVoice.IsPlaying());
}

Task<> SoundController::StopAllVoice(bool forced) {
    ++voiceStops;
    for (auto& sound : sounds)
        if (sound->isVoice) sound->Stop(forced ? int(StopMode::AtOnce) : StopMode::Release);
    co_await Until([this] {
        return std::none_of(sounds.begin(), sounds.end(),
                            [](auto& sound) { return sound->isVoice && sound->IsBusy(); });
    });
}

void SoundController::PlayTitleVoice() {
    BeginVoice("vo_title", [](const Cue& cue) { return cue.name == "vo_title"; });
}

}  // namespace game
