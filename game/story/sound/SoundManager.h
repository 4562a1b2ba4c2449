// The story's voices, music and noises. A sound belongs to one of four groups, which have volumes of their own; music
// and ambience step back while somebody speaks.
//
//   sound.PlayBgm(file);                              // fades over from the music before; the same one goes on
//   sound.PlayVoice("Koharu", file);                  // ends the voices before
//   sound.PlayVoice("Noa", otherFile, true);          // speaks beside them
//   mouth.Speak(sound.VoiceLevel("Koharu").loudness);
//
// A file that isn't there yet is loaded, and its sound begins then. From a voice's name to its file:
//
//   settings.Files().GetFileCreateIfMissing(settings.BootSetting().VoicePathForCurrentLanguage("01_01_012"))
//
// Times are seconds. In a silent staging every sound is over at once.
#pragma once

#include "engine/audio/SoundLevels.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/sound/SoundData.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"  // silent for now

namespace game {

class SoundManager : public IAdvSaveParticipant {
  public:
    static constexpr const char *IdBgm = "Bgm", *IdAmbience = "Ambience", *IdVoice = "Voice", *IdSe = "Se";
    static constexpr const char *TagVoice = "Voice", *TagBacklogVoice = "BacklogVoice";
    static constexpr float DefaultFadeTime = 0.2f, DefaultVoiceFadeTime = 0.05f;

    void PlayBgm(IAssetFile& file, float volume = 1, bool isLoop = true, float fadeIn = 0,
                 float fadeOut = DefaultFadeTime) {}
    void PlayAmbience(IAssetFile& file, float volume = 1, bool isLoop = false, float fadeIn = 0,
                      float fadeOut = DefaultFadeTime) {}
    // Found again by its label; an empty one becomes the file's name.
    void PlaySe(IAssetFile& file, float volume = 1, std::string label = "", SoundPlayMode mode = SoundPlayMode::Add,
                bool isLoop = false) {}
    // The log replays voices with TagBacklogVoice: they hold nobody up, and the page remembers who spoke last.
    void PlayVoice(std::string characterLabel, IAssetFile& file, bool isAdded = false, std::string tag = TagVoice,
                   float volume = 1, bool isLoop = false) {}

    void StopBgm(float fade = DefaultFadeTime) {}
    void StopAmbience(float fade = DefaultFadeTime) {}
    void StopVoice(float fade = DefaultVoiceFadeTime) {}            // of everybody
    void StopVoiceIgnoreLoop(float fade = DefaultVoiceFadeTime) {}  // loops go on
    void StopCharacterVoice(std::string_view characterLabel, float fade = DefaultVoiceFadeTime) {}
    void StopSe(const std::string& label, float fade) {}
    void StopSeAll(float fade) {}
    void StopGroups(const std::vector<std::string>& groups, float fade = DefaultFadeTime) {}
    void StopAllLoop(float fade = DefaultFadeTime) {}
    void StopAll(float fade = DefaultFadeTime) {}

    // What fades out doesn't play any more.
    bool IsPlayingBgm() const { return false; }
    bool IsPlayingAmbience() const { return false; }
    bool IsPlayingSe() const { return false; }
    bool IsPlayingSe(const std::string& label) const { return false; }
    bool IsPlayingCharacterVoice(std::string_view characterLabel) const { return false; }
    // A voice of the page, whoever speaks. Loops don't count: auto mode and the waiting mark wait for it.
    bool IsPlayingVoice() const { return false; }
    bool IsPlayingOtherVoice() const { return false; }  // the log replays one
    // How it sounds now, for a mouth: nothing while it is silent.
    SoundLevel VoiceLevel(std::string_view characterLabel) const { return {}; }

    // Who spoke last; the page empties it when it goes on.
    std::string CurrentVoiceCharacterLabel;

    // ---- Volumes, 0 to 1
    void SetGroupVolume(const std::string& group, float volume, float fade) {}  // by the story, saved with it
    float GetGroupVolume(const std::string& group) const { return 1; }
    void SetMasterVolume(const std::string& group, float volume) {}  // by the reader
    float GetMasterVolume(const std::string& group) const { return 1; }
    void SetTaggedMasterVolume(const std::string& tag, float volume) {}
    float masterVolume = 1;

    bool IsLoading() const { return false; }

    std::string SaveKey() const override { return "SoundManager"; }
    void OnWrite(BinaryWriter&) override {}
    void OnRead(BinaryReader&) override {}
};

}  // namespace game

#pragma GCC diagnostic pop
