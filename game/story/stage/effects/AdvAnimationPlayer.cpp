#include "game/story/stage/effects/AdvAnimationPlayer.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvAnimationSetting.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {

// What a property of the sheet moves: all sides for the size.
std::vector<MovedValue> FindValues(Object& object, const AdvAnimationCurve& curve) {
    using enum AdvAnimationProperty;
    const auto parts = [&](MovedValue::Kind kind, std::initializer_list<int> numbers) {
        std::vector<MovedValue> values;
        for (const int part : numbers) values.emplace_back(object, kind, part);
        return values;
    };
    switch (curve.property) {
        case X: return parts(MovedValue::Position, {0});
        case Y: return parts(MovedValue::Position, {1});
        case Z: return parts(MovedValue::Position, {2});
        case Scale: return parts(MovedValue::Scale, {0, 1, 2});
        case ScaleX: return parts(MovedValue::Scale, {0});
        case ScaleY: return parts(MovedValue::Scale, {1});
        case ScaleZ: return parts(MovedValue::Scale, {2});
        case Angle: case AngleZ: return parts(MovedValue::Angle, {2});
        case AngleX: return parts(MovedValue::Angle, {0});
        case AngleY: return parts(MovedValue::Angle, {1});
        case R: return parts(MovedValue::AnimationColor, {0});
        case G: return parts(MovedValue::AnimationColor, {1});
        case B: return parts(MovedValue::AnimationColor, {2});
        case Alpha: return parts(MovedValue::AnimationColor, {3});
        default: break;
    }
    if (const auto value = MovedValue::Find(object, curve.component, curve.field)) return {*value};
    AppLog::Error(object.name, " has no number ", curve.component, ".", curve.field, " to move");
    return {};
}

}  // namespace

AdvAnimationPlayer& AdvAnimationPlayer::Play(Object& object, const AdvAnimationData& clip, std::function<void()> end) {
    auto& player = object.Add<AdvAnimationPlayer>();
    player._clip = &clip;
    player._end = std::move(end);
    for (const AdvAnimationCurve& curve : clip.Curves())
        for (const MovedValue& value : FindValues(object, curve)) player._tracks.push_back({value, &curve});
    {
        const EndValues ends(object, &player);
        for (const Track& track : player._tracks) player._before.push_back(track.value.Get());
    }
    Release(object, player.Values(), &player);
    player.Show(0);
    return player;
}

void AdvAnimationPlayer::Show(float time) const {
    for (const auto& [value, curve] : _tracks) value.Set(curve->At(time));
}

void AdvAnimationPlayer::Advance(float seconds) {
    _elapsed += seconds;
    Show(_clip->TimeAt(_elapsed));
    ChangePatterns(_elapsed);
    if (!IsLoop() && _elapsed >= _clip->Length()) Finish();
}

void AdvAnimationPlayer::ChangePatterns(float until) {
    const auto& events = _clip->Events();
    while (!events.empty() && (IsLoop() || _changes < events.size())) {
        const AdvAnimationEvent& event = events[_changes % events.size()];
        if (event.time + float(_changes / events.size()) * std::max(_clip->Length(), 0.01f) > until) break;
        ++_changes;
        GetObject().Send(event.isAnimation ? "ChangePatternAnimation" : "ChangePattern", event.pattern);
    }
}

void AdvAnimationPlayer::OnSkip() { ChangePatterns(std::max(_elapsed, _clip->Length())); }

void AdvAnimationPlayer::ApplyEnd() {
    if (!IsLoop()) return Show(_clip->Length());
    for (size_t i = 0; i < _tracks.size(); ++i) _tracks[i].value.Set(_before[i]);
}

std::vector<MovedValue> AdvAnimationPlayer::Values() const {
    std::vector<MovedValue> values;
    for (const Track& track : _tracks) values.push_back(track.value);
    return values;
}

// ---- Saves

void AdvAnimationPlayer::WriteSaveDataAll(Object& object, BinaryWriter& writer) {
    std::vector<const AdvAnimationPlayer*> saved;
    for (auto& component : object.Components()) {
        const auto* player = dynamic_cast<const AdvAnimationPlayer*>(component.get());
        if (player && player->EnableSave && player->Followed().empty()) saved.push_back(player);
    }
    writer.WriteInt(int(saved.size()));
    for (const AdvAnimationPlayer* player : saved) {
        writer.WriteInt(0);  // version
        writer.WriteText(player->_clip->Name());
        writer.WriteFloat(1);  // its speed
        writer.WriteFloat(std::fmod(player->_elapsed, 2 * std::max(player->_clip->Length(), 0.01f)));  // there and back
    }
}

void AdvAnimationPlayer::ReadSaveDataAll(Object& object, BinaryReader& reader, const AdvAnimationSetting& animations) {
    for (int left = reader.ReadCount(16); left > 0; --left) {
        ReadVersion(reader);
        const std::string name = reader.ReadText();
        reader.ReadFloat();
        const float time = reader.ReadFloat();
        const AdvAnimationData* clip = animations.FindData(name);
        if (!clip) AppLog::Error(name, " is not found in Animation sheet");
        if (!clip) continue;
        AdvAnimationPlayer& player = Play(object, *clip);
        player.EnableSave = player.isRestored = true;
        player._elapsed = time;
    }
}

}  // namespace game
