// Plays the music, effects and voices of the screens by name. Cue sheets are loaded when they are
// first needed.
#pragma once

#include <map>

#include "engine/core/Container.h"
#include "game/sound/CueSheetHandle.h"
#include "game/sound/PlayingSound.h"

namespace engine {
class Audio;
struct Cue;
class SoundSource;
}  // namespace engine

namespace game {

class ClientMaster;
class SoundAssetManager;

class SoundController {
  public:
    SoundController();
    ~SoundController();

    // Effects. A cue with a loop of its own sounds until it is stopped. A higher speed sounds higher.
    PlayingSound PlaySe(std::string_view cue, std::string_view sheet, float speed = 1) {
        return Play(cue, sheet, false, speed);
    }
    void StopSe(std::string_view cue, std::string_view sheet, int stopMode = StopMode::Release, bool onlyFirst = false);

    // A looping effect that several users share: it begins with the first one and ends with the last
    // one, or for all when forced.
    void PlayLoopSe(const std::string& cue, const std::string& sheet);
    void StopLoopSe(const std::string& cue, const std::string& sheet, int stopMode = StopMode::Release,
                    bool forced = false);
    // Whoever began them has gone.
    void StopAllSe(bool onlyLoops = false);

    // One music at a time. Of several requests only the newest plays; music that is asked for while it
    // plays goes on. The control value 0 wants it in the background: then its calm version plays, if it has
    // one, and at 1 the whole band. Empty names do nothing.
    void PlayBgm(std::string cue, std::string sheet, float controlValue);
    Task<> StopBgm();  // ends when it is silent
    // Lasts for all music to come: 0 mutes, 1 restores.
    Task<> SetBgmSourceVolume(float volume);

    // Voices by their ids in the table. The task ends with the voice, and so the callback is called;
    // an unknown id plays nothing.
    Task<> PlayVoice(std::string id, std::function<void()> onEnd = {});
    // The same in a slot of its own, where a new voice ends the one before. The callbacks of voices that
    // a newer request has overtaken before they began are not called.
    Task<> PlayVoiceSingle(std::string id, std::function<void()> onEnd = {});
    bool IsSingleVoiceStarting() const { return _singleRequests > 0; }
    bool IsVoicePlayingSingle(std::string_view id) const;
    Task<> StopAllVoice(bool forced = false);
    // Of the loudest voice that is heard now, for mouths.
    SoundLevel VoiceLevel() const;
    void PlayTitleVoice();

    Inject<Audio> audio;
    Inject<SoundAssetManager> assets;
    Inject<ClientMaster> clientMaster;

  private:
    PlayingSound Play(std::string_view cue, std::string_view sheet, bool isLooping, float speed = 1);
    const std::shared_ptr<PooledSound>& Rent(std::string_view cue, std::string_view sheet);
    Task<> LoadSe(std::shared_ptr<PooledSound> sound);
    static void Begin(PooledSound& sound, std::shared_ptr<const Cue> cue);

    Task<> ChangeBgm(std::string cue, std::string sheet, float controlValue, int request);
    void FitMusicToVoices();
    Task<> StepBackFor(PlayingSound voice);  // the music does, until it has ended
    Task<PlayingSound> BeginVoice(std::string id);
    Task<PlayingSound> BeginVoice(std::string sheet, std::function<bool(const Cue&)> isWanted);

    std::vector<std::shared_ptr<PooledSound>> _sounds;
    std::map<std::string, CueSheetHandle, std::less<>> _effectSheets;

    struct SharedLoop {
        int users = 0;
        PlayingSound sound;
    };
    std::map<std::pair<std::string, std::string>, SharedLoop> _loops;  // by sheet and cue

    Semaphore _musicLock{1};
    int _newestMusic = 0;
    float _musicVolume = 1;
    std::unique_ptr<SoundSource> _music, _fadingMusic;
    std::string _musicCue, _musicSheet;

    int _voiceStops = 0;  // voices that were asked for before the last one don't begin any more
    Semaphore _singleLock{1};
    int _singleRequests = 0;
    std::string _singleId;  // the newest one asked for
    int _newestSingle = 0;
    PlayingSound _singleVoice;
};

}  // namespace game
