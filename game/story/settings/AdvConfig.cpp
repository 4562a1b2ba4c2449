#include "game/story/settings/AdvConfig.h"

#include "engine/render/Screen.h"
#include "game/story/StoryInstaller.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvConfig>(); });

// ---- The record

void AdvConfigSaveData::Write(BinaryWriter& writer) const {
    writer.WriteInt(1);  // version
    for (const bool flag : {isFullScreen, isMouseWheelSendMessage, isEffect, isSkipUnread, isStopSkipInSelection})
        writer.WriteBool(flag);
    for (const float value : {messageSpeed, autoBrPageSpeed, messageWindowTransparency, soundMasterVolume, bgmVolume,
                              seVolume, ambienceVolume, voiceVolume})
        writer.WriteFloat(value);
    writer.WriteInt(int32_t(voiceStopType));
    writer.WriteInt(0);  // flags that nobody has used yet
    writer.WriteBool(isAutoBrPage);
    writer.WriteFloat(messageSpeedRead);
    writer.WriteBool(hideMessageWindowOnPlayingVoice);
    writer.WriteInt(int32_t(taggedMasterVolumeList.size()));
    for (const auto& [tag, volume] : taggedMasterVolumeList) {
        writer.WriteText(tag);
        writer.WriteFloat(volume);
    }
}

void AdvConfigSaveData::Read(BinaryReader& reader) {
    const int version = ReadVersion(reader, 1);
    for (bool* flag : {&isFullScreen, &isMouseWheelSendMessage, &isEffect, &isSkipUnread, &isStopSkipInSelection})
        *flag = reader.ReadBool();
    for (float* value : {&messageSpeed, &autoBrPageSpeed, &messageWindowTransparency, &soundMasterVolume, &bgmVolume,
                         &seVolume, &ambienceVolume, &voiceVolume})
        *value = std::clamp(reader.ReadFloat(), 0.f, 1.f);
    voiceStopType = reader.ReadInt() == int32_t(VoiceStopType::OnClick) ? VoiceStopType::OnClick : VoiceStopType::OnNextVoice;
    for (int32_t unused = reader.ReadCount(); unused > 0; --unused) reader.ReadBool();
    isAutoBrPage = reader.ReadBool();
    if (version == 0) return;
    messageSpeedRead = std::clamp(reader.ReadFloat(), 0.f, 1.f);
    hideMessageWindowOnPlayingVoice = reader.ReadBool();
    constexpr size_t least = 5;  // bytes of an entry without a name
    taggedMasterVolumeList.assign(size_t(reader.ReadCount(least)), {});
    for (auto& [tag, volume] : taggedMasterVolumeList) {
        tag = reader.ReadText();
        volume = reader.ReadFloat();
    }
}

void AdvConfig::OnRead(BinaryReader& reader) {
    AdvConfigSaveData read;
    if (dontUseSystemSaveData) read = defaultData;
    else read.Read(reader);
    ApplySaveData(read, false);
}

void AdvConfig::ApplySaveData(const AdvConfigSaveData& data, bool keepsAuto) {
    const AdvConfigSaveData old = std::exchange(_current, data);
    if (keepsAuto || dontSaveAuto) _current.isAutoBrPage = old.isAutoBrPage;
    if (ignoreSoundVolume)
        for (const Volume volume : {Volume::Master, Volume::Bgm, Volume::Se, Volume::Ambience, Volume::Voice})
            _current.*Field(volume) = old.*Field(volume);
    SetFullScreen(IsFullScreen());
    OnChangeVolume(*this);
}

bool AdvConfig::IsFullScreen() const {
    const Screen* screen = Screen::Current();
    return dontSaveFullScreen && screen ? screen->IsFullScreen() : _current.isFullScreen;
}

void AdvConfig::SetFullScreen(bool isFull) {
    _current.isFullScreen = isFull;
    if (Screen* screen = Screen::Current()) screen->SetFullScreen(isFull);
}

// ---- Volumes

float AdvConfigSaveData::*AdvConfig::Field(Volume volume) {
    switch (volume) {
        case Volume::Master: return &AdvConfigSaveData::soundMasterVolume;
        case Volume::Bgm: return &AdvConfigSaveData::bgmVolume;
        case Volume::Se: return &AdvConfigSaveData::seVolume;
        case Volume::Ambience: return &AdvConfigSaveData::ambienceVolume;
        case Volume::Voice: break;
    }
    return &AdvConfigSaveData::voiceVolume;
}

void AdvConfig::SetVolume(Volume volume, float value) {
    _current.*Field(volume) = value;
    OnChangeVolume(*this);
}

void AdvConfig::SetTaggedMasterVolume(std::string_view tag, float volume) {
    auto& list = _current.taggedMasterVolumeList;
    const auto found = std::ranges::find(list, tag, &AdvConfigSaveData::TaggedMasterVolume::tag);
    if (found != list.end()) found->volume = volume;
    else list.push_back({std::string(tag), volume});
    OnChangeVolume(*this);
}

std::optional<float> AdvConfig::TryGetTaggedMasterVolume(std::string_view tag) const {
    const auto& list = _current.taggedMasterVolumeList;
    const auto found = std::ranges::find(list, tag, &AdvConfigSaveData::TaggedMasterVolume::tag);
    if (found == list.end()) return {};
    return found->volume;
}

float AdvConfig::GetTimeSendChar(bool isPageRead) const {
    const float speed = isPageRead && useMessageSpeedRead ? _current.messageSpeedRead : _current.messageSpeed;
    return (1 - speed) * sendCharWaitSecMax;
}

}  // namespace game
