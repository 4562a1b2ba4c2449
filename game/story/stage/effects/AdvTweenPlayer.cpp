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
    // Nothing trembles twice. A row doesn't know what it began before a load.
    const auto isSame = [&](const AdvTweenPlayer& other) {
        if (data.Type() >= ShakePosition) return other._data.Type() == data.Type();
        return other.isRestored && other.Trembles() && other._data == data;
    };
    for (const auto components = object.Components(); auto& component : components)
        if (auto* other = dynamic_cast<AdvTweenPlayer*>(component.get()))
            if (isSame(*other)) other->SkipToEnd();
    auto& player = object.Add<AdvTweenPlayer>();
    player._data = std::move(data);
    player._end = std::move(end);
    player.EnableSave = true;
    if (player._data.Number("delay").value_or(0) > 0) return &player;
    player.Begin();
    if (player.IsLoop() || player._round > 0) return &player;
    player.SkipToEnd();
    return nullptr;
}

void AdvTweenPlayer::StopAll(Object& object) {
    for (const auto components = object.Components(); auto& component : components)
        if (auto* player = dynamic_cast<AdvTweenPlayer*>(component.get())) player->Finish();
}

// ---- Where it goes

static bool IsAngle(AdvTweenType type) {
    return type == PunchRotation || type == ShakeRotation || (type >= RotateAdd && type <= RotateTo);
}

// The same angle, on the shorter way round.
static float Near(float goal, float angle) { return goal - std::remainder(goal - angle, 360.0f); }

// It takes over from older ones: from where they are, but it counts from where they were to go.
void AdvTweenPlayer::Begin() {
    if (!_tracks.empty()) return;
    {
        const EndValues ends(GetObject(), this);
        _tracks = MakeTracks();
    }
    const AdvTweenType type = _data.Type();
    const bool jumps = type == ColorFrom || type == MoveFrom || type == RotateFrom || type == ScaleFrom;
    for (Track& track : _tracks) {
        if (!jumps && !Trembles()) track.start = track.value.Get();
        if (IsAngle(type)) track.start = Near(type == RotateTo ? track.to : track.from, track.start);
    }
    _round = Duration();
    Release(GetObject(), Values(), this);
    for (const Track& track : Ways()) track.value.Set(track.start);
}

std::vector<AdvTweenPlayer::Track> AdvTweenPlayer::MakeTracks() const {
    const AdvTweenType type = _data.Type();
    std::vector<Track> tracks;
    const bool isPlace = (type >= MoveAdd && type <= PunchPosition) || type == ShakePosition;
    const auto kind = _data.IsColor()   ? MovedValue::TweenColor
                      : IsAngle(type)   ? MovedValue::Angle
                      : !isPlace        ? MovedValue::Scale
                      : _data.IsLocal() ? MovedValue::Position
                                        : MovedValue::WorldPosition;
    for (int part = 0; part < 4; ++part)
        if (const auto amount = _data.Part(part)) tracks.push_back(MakeTrack(kind, part, *amount));
    return tracks;
}

AdvTweenPlayer::Track AdvTweenPlayer::MakeTrack(MovedValue::Kind kind, int part, float amount) const {
    const MovedValue value(GetObject(), kind, part);
    const float now = value.Get();
    switch (_data.Type()) {
        case ColorFrom: case MoveFrom: case ScaleFrom: return {value, now, amount, now};
        case ColorTo: case MoveTo: case ScaleTo: return {value, now, now, amount};
        case RotateFrom: return {value, now, Near(now, amount), now};
        case RotateTo: return {value, now, Near(amount, now), amount};
        case RotateBy: return {value, now, now, now + amount * 360};
        case ScaleBy: return {value, now, now, now * amount};
        default: return {value, now, now, now + amount};
    }
}

// Of one round.
float AdvTweenPlayer::Duration() const {
    if (const auto time = _data.Number("time")) return std::max(*time, 0.0f);
    const float speed = _data.Number("speed").value_or(0);
    float longest = 0;
    for (const Track& track : _tracks)
        longest = std::max(longest, std::abs(track.to - (_data.LoopCount() == 1 ? track.start : track.from)));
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
    Begin();
    const float round = std::max(_round, 0.001f);
    if (!IsLoop() && time >= round * float(_data.LoopCount())) {
        ApplyEnd();
        return Finish();
    }
    const float rounds = time / round, share = rounds - std::floor(rounds);
    const bool isBack = _data.LoopType() == AdvTweenLoopType::pingPong && int(rounds) % 2 == 1;
    for (size_t i = 0; i < _tracks.size(); ++i) {
        const Track& track = _tracks[i];
        const float from = rounds < 1 ? track.start : track.from;
        const float way = (track.to - from) * Curve(isBack ? 1 - share : share, int(i));
        if (Trembles()) _trembling->Show(GetObject(), track.value, way);
        else track.value.Set(from + way);
    }
}

// What it leaves changed.
std::vector<AdvTweenPlayer::Track> AdvTweenPlayer::Ways() const {
    if (Trembles()) return {};
    return _tracks.empty() ? MakeTracks() : _tracks;
}

void AdvTweenPlayer::ApplyEnd() {
    const bool isBack = _data.LoopType() == AdvTweenLoopType::pingPong && _data.LoopCount() % 2 == 0;
    for (const Track& track : Ways()) track.value.Set(IsLoop() ? track.before : isBack ? track.from : track.to);
}

std::vector<MovedValue> AdvTweenPlayer::Values() const {
    std::vector<MovedValue> values;
    for (const Track& track : Ways()) values.push_back(track.value);
    return values;
}

void AdvTweenPlayer::Lose(const MovedValue& value) {
    _data.Drop(value.Part());
    std::erase_if(_tracks, [&](const Track& track) { return track.value == value; });
    if (Ways().empty()) Finish();
}

// ---- Saves

void AdvTweenPlayer::WriteSaveDataAll(Object& object, BinaryWriter& writer) {
    std::vector<AdvTweenData> endless;
    for (auto& component : object.Components()) {
        const auto* player = dynamic_cast<const AdvTweenPlayer*>(component.get());
        if (!player || !player->IsLoop() || !player->EnableSave) continue;
        const auto followed = player->Followed();
        if (!followed.empty() && followed.size() == player->Values().size()) continue;
        endless.push_back(player->_data);
        for (const MovedValue& value : followed) endless.back().Drop(value.Part());
    }
    writer.WriteInt(int(endless.size()));
    for (const AdvTweenData& data : endless) data.Write(writer);
}

void AdvTweenPlayer::ReadSaveDataAll(Object& object, BinaryReader& reader) {
    std::vector<AdvTweenPlayer*> restored;
    for (int left = reader.ReadCount(4); left > 0; --left) restored.push_back(Play(object, AdvTweenData::Read(reader)));
    for (AdvTweenPlayer* player : restored)
        if (player) player->isRestored = true;
}

}  // namespace game
