// The story's voices, music and noises. A sound belongs to one of four groups, which have volumes of their own; music
// and ambience step back while somebody speaks.
//
//   sound.PlayBgm(file);                              // fades over from the music before; the same one goes on
//   sound.PlayVoice("Koharu", file);                  // ends the voices before
//   sound.PlayVoice("Noa", otherFile, true);          // speaks beside them
//   _artist->Speak([this] { return _sound->VoiceLevel(_label); });
//
// While the story stands still, its voices wait; those of the log are heard.
//
// A file that isn't there yet is loaded, and its sound begins then. From a voice's name to its file:
//
//   settings.Files().GetFileCreateIfMissing(settings.BootSetting().VoicePathForCurrentLanguage("01_01_012"))
//
// Times are seconds. In a silent staging every sound is over at once.
#pragma once

#include "engine/core/Container.h"
#include "game/story/AdvTime.h"
#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/sound/CueSoundForPavek.h"
#include "game/story/sound/CueSoundGroup.h"

namespace game {

class SoundManager : public IAdvSaveParticipant, public Tracked {
  public:
    static constexpr const char *IdBgm = "Bgm", *IdAmbience = "Ambience", *IdVoice = "Voice", *IdSe = "Se";
    static constexpr const char *TagVoice = "Voice", *TagBacklogVoice = "BacklogVoice";
    static constexpr float DefaultFadeTime = 0.2f, DefaultVoiceFadeTime = 0.05f;

    SoundManager();

    void PlayBgm(IAssetFile& file, float volume = 1, bool isLoop = true, float fadeIn = 0,
                 float fadeOut = DefaultFadeTime);
    void PlayAmbience(IAssetFile& file, float volume = 1, bool isLoop = false, float fadeIn = 0,
                      float fadeOut = DefaultFadeTime);
    // Found again by its label; an empty one becomes the file's name.
    void PlaySe(IAssetFile& file, float volume = 1, std::string label = "", SoundPlayMode mode = SoundPlayMode::Add,
                bool isLoop = false);
    // The log replays voices with TagBacklogVoice: they hold nobody up, and the page remembers who spoke last.
    void PlayVoice(std::string characterLabel, IAssetFile& file, bool isAdded = false, std::string tag = TagVoice,
                   float volume = 1, bool isLoop = false);

    void StopBgm(float fade = DefaultFadeTime) { StopGroups({IdBgm}, fade); }
    void StopAmbience(float fade = DefaultFadeTime) { StopGroups({IdAmbience}, fade); }
    void StopVoice(float fade = DefaultVoiceFadeTime) { StopGroups({IdVoice}, fade); }  // of everybody
    void StopVoiceIgnoreLoop(float fade = DefaultVoiceFadeTime);                        // loops go on
    void StopCharacterVoice(std::string_view characterLabel, float fade = DefaultVoiceFadeTime);
    void StopSe(std::string_view label, float fade);
    void StopRestoredSe(std::string_view label);  // that a load has brought back
    void StopSeAll(float fade) { StopGroups({IdSe}, fade); }
    void StopGroups(const std::vector<std::string>& groups, float fade = DefaultFadeTime);
    void StopAllLoop(float fade = DefaultFadeTime);
    void StopAll(float fade = DefaultFadeTime);

    // What fades out doesn't play any more.
    bool IsPlayingBgm() const { return IsPlaying(IdBgm); }
    bool IsPlayingAmbience() const { return IsPlaying(IdAmbience); }
    bool IsPlayingSe() const { return IsPlaying(IdSe); }
    bool IsPlayingSe(std::string_view label) const;
    bool IsPlayingCharacterVoice(std::string_view characterLabel) const;
    // A voice of the page, whoever speaks: auto mode and the waiting mark wait for it. Loops don't count.
    bool IsPlayingVoice() const;
    bool IsPlayingOtherVoice() const;  // the log replays one
    // Something in the group that will end: it doesn't go round, or it fades out. The label may be empty; of voices it
    // is the speaker's, and of music and ambience any will do.
    bool IsEnding(std::string_view group, std::string_view label) const;
    // How it sounds now, for a mouth: nothing while it is silent.
    SoundLevel VoiceLevel(std::string_view characterLabel) const;

    // Who spoke last; the page empties it when it goes on.
    std::string CurrentVoiceCharacterLabel;

    // ---- Volumes, 0 to 1
    // By the story, and saved with it.
    void SetGroupVolume(const std::string& group, float volume, float fade) { Group(group).SetVolume(volume, fade); }
    float GetGroupVolume(const std::string& group) { return Group(group).Volume(); }
    // By the reader, as the story's config has them. Left out: the game's own settings hold for stories, too.
    bool ignoreConfigMasterVolume = true;
    void SetMasterVolume(const std::string& group, float volume) { Group(group).masterVolume = volume; }
    float GetMasterVolume(const std::string& group) { return Group(group).masterVolume; }
    void SetTaggedMasterVolume(const std::string& tag, float volume) { _taggedVolumes[tag] = volume; }
    float masterVolume = 1;
    float duckVolume = 0.5f, duckFadeTime = 0.1f;  // of music and ambience while somebody speaks

    bool IsLoading() const { return false; }  // sounds begin when they are there

    std::string SaveKey() const override { return "SoundManager"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    void Update();
    CueSoundGroup* FindGroup(std::string_view name) const;
    CueSoundGroup& Group(const std::string& name);
    void Play(const std::string& group, SoundData data, float fadeIn, float fadeOut);
    void Stop(std::string_view group, float fade, const CueSoundGroup::Test& test = CueSoundGroup::All);
    const CueSoundAudio* Find(std::string_view group, const CueSoundGroup::Test& test) const;
    bool IsPlaying(std::string_view group) const;
    void ReadGroup(BinaryReader& reader, const std::string& name);

    Inject<AdvTime> _time;
    Inject<AssetFileManager> _files;
    Inject<CueSoundForPavek> _system;
    std::vector<std::unique_ptr<CueSoundGroup>> _groups;  // in the order of their first use
    SmoothValue _duck;
    std::map<std::string, float, std::less<>> _taggedVolumes;
};

}  // namespace game
