#include "game/story/sound/SoundManager.h"

#include "game/story/StoryInstaller.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<SoundManager>(); });

namespace {

auto IsLabel(std::string_view label) {
    return [label](const CueSoundAudio& sound) { return sound.Data().label == label; };
}
// Not of the log.
bool IsOfPage(const CueSoundAudio& voice) { return voice.Data().tag == SoundManager::TagVoice; }
auto IsSpeaker(std::string_view character) {
    return [character](const CueSoundAudio& sound) {
        return !character.empty() && sound.IsPlaying() && sound.Data().characterLabel == character;
    };
}

}  // namespace

SoundManager::SoundManager() {
    World::Current().At(Phase::Motion, this, [this] { Update(); });
}

void SoundManager::Update() {
    const float seconds = World::Current().time.Delta(_time->GetClock());
    if (CueSoundGroup* voices = FindGroup(IdVoice)) voices->Hold(_time->IsStill(), IsOfPage);
    const auto isHeard = [](auto& voice) { return voice.IsPlaying() && !voice.IsHeld(); };
    _duck.target = Find(IdVoice, isHeard) ? duckVolume : 1;
    const float duck = _duck.Step(seconds, duckFadeTime);
    for (const auto& group : _groups) {
        group->Update(seconds, [&](const SoundData& data) {
            const float volume = group->isDucked ? duck : 1;
            if (ignoreConfigMasterVolume) return volume;
            const auto tag = _taggedVolumes.find(data.tag);
            return volume * masterVolume * group->masterVolume * (tag == _taggedVolumes.end() ? 1 : tag->second);
        });
    }
}

// ---- Groups

CueSoundGroup* SoundManager::FindGroup(std::string_view name) const {
    const auto found = std::ranges::find(_groups, name, &CueSoundGroup::Name);
    return found == _groups.end() ? nullptr : found->get();
}

CueSoundGroup& SoundManager::Group(const std::string& name) {
    if (CueSoundGroup* group = FindGroup(name)) return *group;
    const bool isDucked = name == IdBgm || name == IdAmbience;
    return *_groups.emplace_back(std::make_unique<CueSoundGroup>(name, isDucked));
}

// ---- Play

void SoundManager::Play(const std::string& group, SoundData data, float fadeIn, float fadeOut) {
    std::unique_ptr<SoundSource> source = _system->CreateSource();
    if (!source) return;
    AssetFileReference file = _files->Load(*data.file);
    auto sound = std::make_unique<CueSoundAudio>(std::move(data), std::move(file), std::move(source), fadeIn);
    Group(group).Play(std::move(sound), fadeOut);
}

void SoundManager::PlayBgm(IAssetFile& file, float volume, bool isLoop, float fadeIn, float fadeOut) {
    Play(IdBgm, {&file, IdBgm, SoundPlayMode::NotPlaySame, volume, isLoop, IdBgm}, fadeIn, fadeOut);
}

void SoundManager::PlayAmbience(IAssetFile& file, float volume, bool isLoop, float fadeIn, float fadeOut) {
    Play(IdAmbience, {&file, IdAmbience, SoundPlayMode::NotPlaySame, volume, isLoop, IdAmbience}, fadeIn, fadeOut);
}

void SoundManager::PlaySe(IAssetFile& file, float volume, std::string label, SoundPlayMode mode, bool isLoop) {
    if (label.empty()) label = file.FileName();
    Play(IdSe, {&file, std::move(label), mode, volume, isLoop, IdSe}, 0, 0);
}

void SoundManager::PlayVoice(std::string characterLabel, IAssetFile& file, bool isAdded, std::string tag, float volume,
                             bool isLoop) {
    if (tag == TagVoice) CurrentVoiceCharacterLabel = characterLabel;
    const SoundPlayMode mode = isAdded ? SoundPlayMode::Add : SoundPlayMode::ReplayAll;
    Play(IdVoice, {&file, IdVoice, mode, volume, isLoop, std::move(tag), std::move(characterLabel)}, 0,
         DefaultVoiceFadeTime);
}

// ---- Stop

void SoundManager::Stop(std::string_view group, float fade, const CueSoundGroup::Test& test) {
    if (CueSoundGroup* found = FindGroup(group)) found->Stop(fade, test);
}

void SoundManager::StopVoiceIgnoreLoop(float fade) {
    Stop(IdVoice, fade, [](auto& voice) { return !voice.Data().isLoop; });
}

void SoundManager::StopCharacterVoice(std::string_view characterLabel, float fade) {
    Stop(IdVoice, fade, IsSpeaker(characterLabel));
}

void SoundManager::StopSe(std::string_view label, float fade) { Stop(IdSe, fade, IsLabel(label)); }

void SoundManager::StopRestoredSe(std::string_view label) {
    Stop(IdSe, DefaultFadeTime, [&](auto& sound) { return sound.Data().isRestored && sound.Data().label == label; });
}

void SoundManager::StopGroups(const std::vector<std::string>& groups, float fade) {
    for (const std::string& group : groups) Stop(group, fade);
}

void SoundManager::StopAllLoop(float fade) {
    for (const auto& group : _groups) group->Stop(fade, [](auto& sound) { return sound.Data().isLoop; });
}

void SoundManager::StopAll(float fade) {
    for (const auto& group : _groups) group->Stop(fade);
}

// ---- What plays

const CueSoundAudio* SoundManager::Find(std::string_view group, const CueSoundGroup::Test& test) const {
    const CueSoundGroup* found = FindGroup(group);
    return found ? found->Find(test) : nullptr;
}

bool SoundManager::IsPlaying(std::string_view group) const {
    return Find(group, [](auto& sound) { return sound.IsPlaying(); });
}

bool SoundManager::IsPlayingSe(std::string_view label) const {
    return Find(IdSe, [&](auto& sound) { return sound.IsPlaying() && sound.Data().label == label; });
}

bool SoundManager::IsPlayingCharacterVoice(std::string_view characterLabel) const {
    return Find(IdVoice, IsSpeaker(characterLabel));
}

bool SoundManager::IsPlayingVoice() const {
    return Find(IdVoice,
                [](auto& voice) { return voice.IsPlaying() && !voice.Data().isLoop && IsOfPage(voice); });
}

bool SoundManager::IsPlayingOtherVoice() const {
    return Find(IdVoice, [](auto& voice) { return voice.IsPlaying() && !IsOfPage(voice); });
}

bool SoundManager::IsEnding(std::string_view group, std::string_view label) const {
    const bool isAny = label.empty() || group == IdBgm || group == IdAmbience;
    return Find(group, [&](auto& sound) {
        const std::string& name = group == IdVoice ? sound.Data().characterLabel : sound.Data().label;
        return sound.IsEnding() && (isAny || name == label);
    });
}

SoundLevel SoundManager::VoiceLevel(std::string_view characterLabel) const {
    const CueSoundAudio* voice = Find(IdVoice, IsSpeaker(characterLabel));
    return voice ? voice->Level() : SoundLevel();
}

// ---- Saves

void SoundManager::OnWrite(BinaryWriter& writer) {
    writer.WriteInt(0);
    writer.WriteInt(int(_groups.size()));
    for (const auto& group : _groups) writer.WriteText(group->Name());
    for (const auto& group : _groups) writer.WriteBuffer([&] { group->Write(writer); });
}

void SoundManager::OnRead(BinaryReader& reader) {
    ReadVersion(reader);
    std::vector<std::string> names(reader.ReadCount());
    for (std::string& name : names) name = reader.ReadText();
    for (const std::string& name : names) reader.ReadBuffer([&] { ReadGroup(reader, name); });
}

void SoundManager::ReadGroup(BinaryReader& reader, const std::string& name) {
    if (ReadVersion(reader, 1) >= 1) Group(name).SetVolume(reader.ReadFloat(), 0);
    for (int labels = reader.ReadCount(); labels > 0; --labels) {
        const std::string label = reader.ReadText();
        reader.ReadBuffer([&] {
            ReadVersion(reader);
            for (int sounds = reader.ReadCount(); sounds > 0; --sounds) {
                if (!reader.ReadBool()) continue;
                reader.ReadBuffer([&] {
                    SoundData data = SoundData::Read(reader, *_files);
                    data.label = label;
                    data.tag = name;
                    data.isRestored = true;
                    if (data.file) Play(name, std::move(data), 0.1f, 0);
                });
            }
            reader.ReadText();  // the newest one: they begin in their order
        });
    }
}

}  // namespace game
