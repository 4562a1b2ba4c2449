// How the reader likes to read: speeds, skipping, auto mode, volumes. What the reader may change is kept in the system
// save; skipping begins anew with each episode.
#pragma once

#include "engine/core/Event.h"
#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

enum class VoiceStopType {
    OnNextVoice,  // a voice goes on until it ends or another one speaks
    OnClick       // it stops when the reader goes on
};

struct AdvConfigSaveData {
    struct TaggedMasterVolume {
        std::string tag;
        float volume = 1;
    };

    bool isFullScreen = false, isMouseWheelSendMessage = true, isEffect = true;
    bool isSkipUnread = false;          // skipping passes pages that were never read, too
    bool isStopSkipInSelection = true;  // skipping ends where there is something to choose
    // From 0 to 1, the fastest.
    float messageSpeed = 0.5f, messageSpeedRead = 0.5f, autoBrPageSpeed = 0.5f;
    float messageWindowTransparency = 0.3f;
    float soundMasterVolume = 1, bgmVolume = 0.5f, seVolume = 0.5f, ambienceVolume = 0.5f, voiceVolume = 0.75f;
    VoiceStopType voiceStopType = VoiceStopType::OnNextVoice;
    bool isAutoBrPage = false;  // auto mode: pages turn by themselves
    bool hideMessageWindowOnPlayingVoice = false;
    std::vector<TaggedMasterVolume> taggedMasterVolumeList = {{"Others"}};

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);  // what the record doesn't have stays
};

class AdvConfig : public IAdvSaveParticipant {
  public:
    // ---- Settings of the game
    bool dontUseSystemSaveData = false;  // what was saved is not taken over
    bool dontSaveAuto = false;           // auto mode stays as it is when a record is applied,
    bool ignoreSoundVolume = false;      // and so do the volumes
    bool dontSaveFullScreen = true;      // and the window
    float sendCharWaitSecMax = 0.1f;     // seconds for each character at speed 0
    float autoPageWaitSecMax = 2.5f, autoPageWaitSecMin = 0;  // in auto mode behind a line, at speeds 0 and 1
    float autoPageVoiceWaitSec = 0.25f;                       // behind its voice
    float autoPageDisplaySecMin = 2.5f;                       // a line that is there stays at least so long
    bool useMessageSpeedRead = false;                         // pages that were read have a speed of their own
    float skipSpeed = 20;  // waits and effects are so much shorter while a page is skipped
    bool skipVoiceAndSe = false, dontSkipLoopVoiceAndSe = false;
    AdvConfigSaveData defaultData;

    // ---- What the reader changes. For volumes there are setters: somebody listens.
    AdvConfigSaveData& Current() { return _current; }
    const AdvConfigSaveData& Current() const { return _current; }
    void InitDefault() { ApplySaveData(defaultData, false); }
    void InitDefaultAll() { ApplySaveData(defaultData, true); }  // but for auto mode

    bool IsAutoBrPage() const { return _current.isAutoBrPage; }
    void ToggleAuto() { _current.isAutoBrPage = !_current.isAutoBrPage; }

    bool IsFullScreen() const;
    void SetFullScreen(bool isFull);
    void ToggleFullScreen() { SetFullScreen(!IsFullScreen()); }

    enum class Volume { Master, Bgm, Se, Ambience, Voice };
    float GetVolume(Volume volume) const { return _current.*Field(volume); }
    void SetVolume(Volume volume, float value);
    void SetTaggedMasterVolume(std::string_view tag, float volume);
    std::optional<float> TryGetTaggedMasterVolume(std::string_view tag) const;
    Event<const AdvConfig&> OnChangeVolume;

    // ---- Skipping
    bool IsSkip = false;  // the reader skips
    bool NoSkip = false;  // nobody can, for now
    bool CheckSkip(bool isPageRead) const { return !NoSkip && IsSkip && (_current.isSkipUnread || isPageRead); }
    void StopSkipInSelection() { IsSkip &= !_current.isStopSkipInSelection; }

    // ---- Seconds
    float GetTimeSendChar(bool isPageRead) const;
    float AutoPageWaitTime() const {
        return std::lerp(autoPageWaitSecMax, autoPageWaitSecMin, _current.autoBrPageSpeed);
    }

    float MessageWindowAlpha() const { return 1 - _current.messageWindowTransparency; }

    std::string SaveKey() const override { return "AdvConfig"; }
    void OnWrite(BinaryWriter& writer) override { _current.Write(writer); }
    void OnRead(BinaryReader& reader) override;

  private:
    static float AdvConfigSaveData::*Field(Volume volume);
    void ApplySaveData(const AdvConfigSaveData& data, bool keepsAuto);

    AdvConfigSaveData _current;
};

}  // namespace game
