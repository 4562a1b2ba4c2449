#include "game/story/stage/effects/AdvTweenPlayer.h"

#include <numbers>

namespace game {

using enum AdvTweenType;

AdvTweenPlayer* AdvTweenPlayer::Play(Object& object, AdvTweenData data, std::function<void()> end) {
    if (data.Type() == Stop) StopAll(object);
    if (data.Type() == Stop || !data.ErrorMessage().empty()) {
        if (end) end();
        return nullptr;
    }
    const bool isShake = data.Type() >= ShakePosition;
    for (const auto components = object.Components(); auto& component : components)
        if (auto* other = dynamic_cast<AdvTweenPlayer*>(component.get()))
            if (isShake && other->_data.Type() == data.Type()) other->SkipToEnd();  // nothing trembles twice
    auto& player = object.Add<AdvTweenPlayer>();
    player._data = std::move(data);
    player._end = std::move(end);
    if (player._data.Number("delay").value_or(0) > 0) return &player;
    player._tracks = player.MakeTracks();
    if (player.IsLoop() || player.Duration() > 0) return &player;
    player.SkipToEnd();
    return nullptr;
}

void AdvTweenPlayer::StopAll(Object& object) {
    for (const auto components = object.Components(); auto& component : components)
        if (auto* player = dynamic_cast<AdvTweenPlayer*>(component.get())) player->Finish();
}

// ---- Where it goes

std::vector<AdvTweenPlayer::Track> AdvTweenPlayer::MakeTracks() const {
    const AdvTweenType type = _data.Type();
    std::vector<Track> tracks;
    if (type == ColorFrom || type == ColorTo) {
        const auto& color = _data.GetColor();
        const auto part = [&](const char* name, float Color::*of) {
            return color ? std::optional((*color).*of) : _data.Number(name);
        };
        const std::array parts{part("r", &Color::r), part("g", &Color::g), part("b", &Color::b),
                               _data.Number("alpha") ? _data.Number("alpha") : part("a", &Color::a)};
        for (size_t i = 0; i < parts.size(); ++i)
            if (parts[i]) tracks.push_back(MakeTrack(MovedValue::TweenColor, int(i), *parts[i]));
        return tracks;
    }
    const bool isPlace = (type >= MoveAdd && type <= PunchPosition) || type == ShakePosition;
    const bool isAngle = type == PunchRotation || type == ShakeRotation || (type >= RotateAdd && type <= RotateTo);
    const auto kind = isAngle           ? MovedValue::Angle
                      : !isPlace        ? MovedValue::Scale
                      : _data.IsLocal() ? MovedValue::Position
                                        : MovedValue::WorldPosition;
    constexpr std::array names{"x", "y", "z"};
    for (size_t i = 0; i < names.size(); ++i)
        if (const auto amount = _data.Number(names[i])) tracks.push_back(MakeTrack(kind, int(i), *amount));
    return tracks;
}

AdvTweenPlayer::Track AdvTweenPlayer::MakeTrack(MovedValue::Kind kind, int part, float amount) const {
    const MovedValue value(GetObject(), kind, part);
    const float now = value.Get(), way = amount - now;
    switch (_data.Type()) {
        case ColorFrom: case MoveFrom: case ScaleFrom: return {value, now, amount, -way};
        case ColorTo: case MoveTo: case ScaleTo: return {value, now, now, way};
        // The shorter way round.
        case RotateFrom: return {value, now, amount, std::remainder(-way, 360.0f)};
        case RotateTo: return {value, now, now, std::remainder(way, 360.0f)};
        case RotateBy: return {value, now, now, amount * 360};
        case ScaleBy: return {value, now, now, now * (amount - 1)};
        default: return {value, now, now, amount};
    }
}

// Of one round.
float AdvTweenPlayer::Duration() const {
    if (const auto time = _data.Number("time")) return std::max(*time, 0.0f);
    const float speed = _data.Number("speed").value_or(0);
    float longest = 0;
    for (const Track& track : _tracks) longest = std::max(longest, std::abs(track.way));
    return speed > 0 ? longest / speed : 1;
}

// ---- How it gets there

bool AdvTweenPlayer::Trembles() const {
    const AdvTweenType type = _data.Type();
    return _data.IsPunch() || type >= ShakePosition || (type >= PunchPosition && type <= PunchScale);
}

float AdvTweenPlayer::Curve(float share, int track) const {
    if (Trembles() && _data.Type() < ShakePosition)
        return 1.3f * std::exp(-5 * share) * std::sin(share * 6 * std::numbers::pi_v<float>);
    if (Trembles()) {
        // A hand, not a machine: two uneven swings for each direction, that die away if it isn't to go on.
        const float seconds = _elapsed, phase = 2.1f * float(track);
        const float swing = 0.65f * std::sin(seconds * 67 + phase) + 0.35f * std::sin(seconds * 109 + 2 * phase);
        return swing * (IsLoop() ? 1 : (1 - share) * (1 - share)) * std::min(seconds * 25, 1.0f);
    }
    const bool isSwaying = _data.LoopType() == AdvTweenLoopType::pingPong;
    return Eased(_data.GetEase().value_or(isSwaying ? Ease::InOutSine : Ease::OutQuad), share);
}

void AdvTweenPlayer::Advance(float seconds) {
    _elapsed += seconds;
    const float time = _elapsed - _data.Number("delay").value_or(0);
    if (time < 0) return;
    if (_tracks.empty()) _tracks = MakeTracks();
    const float round = std::max(Duration(), 0.001f);
    if (!IsLoop() && time >= round * float(_data.LoopCount())) {
        ApplyEnd();
        return Finish();
    }
    const float rounds = time / round, share = rounds - std::floor(rounds);
    const bool isBack = _data.LoopType() == AdvTweenLoopType::pingPong && int(rounds) % 2 == 1;
    for (size_t i = 0; i < _tracks.size(); ++i) {
        const Track& track = _tracks[i];
        const float way = track.way * Curve(isBack ? 1 - share : share, int(i));
        if (Trembles()) _trembling->Show(GetObject(), track.value, way);
        else track.value.Set(track.from + way);
    }
}

// What it leaves changed.
std::vector<AdvTweenPlayer::Track> AdvTweenPlayer::Ways() const {
    if (Trembles()) return {};
    return _tracks.empty() ? MakeTracks() : _tracks;
}

void AdvTweenPlayer::ApplyEnd() {
    const bool isBack = _data.LoopType() == AdvTweenLoopType::pingPong && _data.LoopCount() % 2 == 0;
    for (const Track& track : Ways()) track.value.Set(IsLoop() ? track.before : track.from + (isBack ? 0 : track.way));
}

std::vector<MovedValue> AdvTweenPlayer::Values() const {
    std::vector<MovedValue> values;
    for (const Track& track : Ways()) values.push_back(track.value);
    return values;
}

// ---- Saves

void AdvTweenPlayer::WriteSaveDataAll(Object& object, BinaryWriter& writer) {
    std::vector<const AdvTweenPlayer*> endless;
    for (auto& component : object.Components()) {
        const auto* player = dynamic_cast<const AdvTweenPlayer*>(component.get());
        if (player && player->IsLoop()) endless.push_back(player);
    }
    writer.WriteInt(int(endless.size()));
    for (const AdvTweenPlayer* player : endless) player->_data.Write(writer);
}

void AdvTweenPlayer::ReadSaveDataAll(Object& object, BinaryReader& reader) {
    for (int left = reader.ReadCount(4); left > 0; --left) Play(object, AdvTweenData::Read(reader));
}

}  // namespace game
