#include "game/story/sound/CueSoundGroup.h"

namespace game {

float SmoothValue::Step(float seconds, float smoothSeconds) {
    const float distance = _current - target;
    if (smoothSeconds <= 0 || std::abs(distance) < 0.001f) {
        _speed = 0;
        return _current = target;
    }
    // A critically damped spring.
    const float omega = 2 / smoothSeconds, x = omega * seconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float pull = (_speed + omega * distance) * seconds;
    _speed = (_speed - omega * pull) * decay;
    _current = target + (distance + pull) * decay;
    if ((_current - target) * distance <= 0) _current = target, _speed = 0;  // never beyond
    return _current;
}

void CueSoundGroup::Play(std::unique_ptr<CueSoundAudio> sound, float fadeOut) {
    const SoundData& data = sound->Data();
    const auto isSame = [&](const CueSoundAudio& other) {
        if (other.Data().label != data.label || other.Data().file != data.file || !other.IsPlaying()) return false;
        if (data.playMode == SoundPlayMode::NotPlaySame) return true;
        // Those who join a voice may all speak with the same recording.
        const bool isSameSpeaker = other.Data().characterLabel == data.characterLabel;
        return data.playMode == SoundPlayMode::Add && other.isNew && isSameSpeaker;
    };
    if (Find(isSame)) return;

    if (data.playMode != SoundPlayMode::Add) {
        for (const auto& other : _sounds) {
            const bool isAdded = other->Data().playMode == SoundPlayMode::Add;
            if (other->Data().label != data.label || (isAdded && data.playMode != SoundPlayMode::ReplayAll)) continue;
            if (other->IsHeld()) continue;
            other->Stop(other->isReplaced ? 0 : fadeOut);
            other->isReplaced = true;
        }
    }
    _sounds.push_back(std::move(sound));
}

void CueSoundGroup::Stop(float fade, const Test& test) {
    for (const auto& sound : _sounds)
        if (test(*sound)) sound->Stop(fade);
}

void CueSoundGroup::Hold(bool isHeld, const Test& test) {
    for (const auto& sound : _sounds)
        if (test(*sound)) sound->Hold(isHeld);
}

const CueSoundAudio* CueSoundGroup::Find(const Test& test) const {
    const auto found = std::ranges::find_if(_sounds, [&](auto& sound) { return test(*sound); });
    return found == _sounds.end() ? nullptr : found->get();
}

void CueSoundGroup::Update(float seconds, const std::function<float(const SoundData&)>& factor) {
    const float volume = _volume.Step(seconds, _volumeFade);
    std::erase_if(_sounds, [&](const auto& sound) { return !sound->Update(seconds, volume * factor(sound->Data())); });
}

void CueSoundGroup::SetVolume(float volume, float fade) {
    _volume.target = volume;
    _volumeFade = fade;
}

void CueSoundGroup::Write(BinaryWriter& writer) const {
    std::map<std::string, std::vector<const CueSoundAudio*>> labels;
    for (const auto& sound : _sounds) labels[sound->Data().label].push_back(sound.get());

    writer.WriteInt(1);
    writer.WriteFloat(Volume());
    writer.WriteInt(int(labels.size()));
    for (const auto& [label, sounds] : labels) {
        writer.WriteText(label);
        writer.WriteBuffer([&] {
            writer.WriteInt(0);
            writer.WriteInt(int(sounds.size()));
            for (const CueSoundAudio* sound : sounds) {
                const bool isSaved = !sound->IsEnding();  // what ends by itself has been heard
                writer.WriteBool(isSaved);
                if (isSaved) writer.WriteBuffer([&] { sound->Data().Write(writer); });
            }
            writer.WriteText(sounds.back()->Data().file->FileName());
        });
    }
}

}  // namespace game
