#include "engine/motion/Animator.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/motion/Tween.h"

namespace engine {

namespace {

std::optional<Vec4> ReadPart(Object& object, ClipProperty property) {
    const Transform& place = object.transform;
    switch (property) {
        case ClipProperty::move:
            return place.IsRect() ? Vec4(place.AnchoredPosition(), 0, 0) : Vec4(place.LocalPosition(), 0);
        case ClipProperty::scale: return Vec4(place.LocalScale(), 0);
        case ClipProperty::angle: return Vec4(place.Angle());
        case ClipProperty::size: return Vec4(place.SizeDelta(), 0, 0);
        case ClipProperty::active: return Vec4(float(object.IsActiveSelf()));
        case ClipProperty::alpha:
            if (const auto* fade = object.Get<Fadeable>()) return Vec4(fade->Alpha());
            break;
        case ClipProperty::color:
            if (const auto* tint = object.Get<Tintable>()) {
                const Color color = tint->GetColor();
                return Vec4(color.r, color.g, color.b, color.a);
            }
            break;
    }
    return {};
}

void WritePart(Object& object, ClipProperty property, Vec4 value) {
    Transform& place = object.transform;
    switch (property) {
        case ClipProperty::move:
            if (place.IsRect()) place.SetAnchoredPosition(Vec2(value));
            else place.SetLocalPosition(Vec3(value));
            break;
        case ClipProperty::scale: place.SetLocalScale(Vec3(Vec2(value), 1)); break;
        case ClipProperty::angle: place.SetAngle(value.x); break;
        case ClipProperty::size: place.SetSizeDelta(Vec2(value)); break;
        case ClipProperty::active: object.SetActive(value.x > 0.5f); break;
        case ClipProperty::alpha:
            if (auto* fade = object.Get<Fadeable>()) fade->SetAlpha(value.x);
            break;
        case ClipProperty::color:
            if (auto* tint = object.Get<Tintable>()) tint->SetColor({value.r, value.g, value.b, value.a});
            break;
    }
}

Object* FindBelow(Object& from, std::string_view path) {
    Object* found = &from;
    for (const std::string_view name : SplitText(path, "/"))
        if (found) found = found->Find(name);
    return found;
}

std::any ArgumentOf(const std::string& text) {
    if (text.empty()) return {};
    try {
        const auto parts = SplitText(text, ",");
        if (parts.size() > 1) {
            std::vector<float> numbers;
            ReadText(numbers, text);
            return numbers;
        }
        int number = 0;
        ReadText(number, text);
        return number;
    } catch (const std::runtime_error&) {
        return text;
    }
}

}  // namespace

void Animator::Author() {
    if (_clips.empty()) return;
    for (const ClipState& state : ClipSet::Load(_clips)->states)
        for (const ClipEvent& event : state.events)
            if (!GetObject().FindMethod(event.method))
                throw std::runtime_error(
                    Join("the clips '", _clips, "' call '", event.method, "', which no component there lists"));
}

void Animator::Wake() {
    if (!_clips.empty()) _set = ClipSet::Load(_clips);
    if (_set) _held.resize(_set->parts.size());
    World::Current().At(Phase::Motion, this, [this] {
        if (_set && IsActiveAndEnabled()) Advance(World::Current().time.delta * speed);
    });
}

void Animator::OnEnable() {
    if (!_play.empty()) Play(_play);
}

void Animator::OnDisable() {
    for (size_t part = 0; part < _held.size(); ++part) GiveBack(part);
    _state = nullptr;
    _fade = 0;
    _ended = true;
    _values.clear();
    ++_entries;
}

const std::string& Animator::StateName() const {
    static const std::string none;
    return _state ? _state->name : none;
}

void Animator::Play(std::string_view name, float seconds, float fade) {
    const ClipState* state = _set ? _set->Find(name) : nullptr;
    if (!state) return LogWarning("the clips '", _clips, "' have no state '", name, "'");
    _fade = _state ? fade : 0;
    Enter(*state, seconds, seconds);
}

void Animator::Enter(const ClipState& state, float from, float to) {
    Hold(state, _fade > 0 ? 0 : 1);
    _state = &state;
    _time = to;
    _ended = false;
    ++_entries;
    Show(0);
    RaiseSince(std::nextafter(from, -1.f));
}

void Animator::Hold(const ClipState& state, float share) {
    for (size_t part = 0; part < _held.size(); ++part) {
        Held& held = _held[part];
        if (std::ranges::find(state.tracks, part, &ClipTrack::part) == state.tracks.end()) {
            GiveBack(part, share);
            continue;
        }
        if (held.rest && held.object) continue;
        const auto& [path, property] = _set->parts[part];
        held.object = FindBelow(GetObject(), path);
        held.rest = held.object ? ReadPart(*held.object, property) : std::nullopt;
        if (!held.rest && !std::exchange(held.isMissing, true))
            LogWarning("the clips '", _clips, "' move '", path, "', which isn't there or can't do that");
    }
}

void Animator::GiveBack(size_t part, float share) {
    Held& held = _held[part];
    if (held.rest) Put(part, _set->parts[part].property == ClipProperty::move ? Vec4(0) : *held.rest, share);
    if (share == 1) held.rest.reset();
}

void Animator::Put(size_t part, Vec4 value, float share) {
    Held& held = _held[part];
    if (!held.rest || !held.object) return;
    const ClipProperty property = _set->parts[part].property;
    const bool isPlace = property == ClipProperty::move;
    if (share < 1 && property != ClipProperty::active) {
        Vec4 left = value - (isPlace ? held.away : ReadPart(*held.object, property).value_or(value));
        if (property == ClipProperty::angle) left = Vec4(std::remainder(left.x, 360.f));  // the short way round
        value -= left * (1 - share);
    }
    if (isPlace) Move(held, value);
    else WritePart(*held.object, property, value);
}

void Animator::Move(Held& held, Vec4 away) {
    const Vec4 place = *ReadPart(*held.object, ClipProperty::move);
    if (place != *held.rest + held.away) held.rest = place;
    held.away = away;
    WritePart(*held.object, ClipProperty::move, *held.rest + away);
}

void Animator::Advance(float seconds) {
    if (Leave(_time)) return;
    if (!IsPlaying()) {
        if (_fade > 0) Show(seconds);
        return;
    }
    const float before = _time;
    _time += seconds;
    Show(seconds);
    if (!RaiseSince(before) || Leave(before) || _time < _state->seconds) return;
    _time = _state->seconds;
    _ended = true;
    Ended();
}

void Animator::Show(float passed) {
    const float share = passed < _fade ? passed / _fade : 1;
    if (_fade > 0) Hold(*_state, share);
    _fade = std::max(_fade - passed, 0.f);
    for (const ClipTrack& track : _state->tracks) Put(track.part, track.At(_time), share);
}

bool Animator::RaiseSince(float time) {
    const unsigned entry = _entries;
    const float now = _time;
    for (const ClipEvent& event : _state->events) {
        if (event.time <= time || event.time > now) continue;
        Component* listener = GetObject().FindMethod(event.method);
        Guarded(event.method, [&] {
            if (!listener || !listener->Call(event.method, ArgumentOf(event.argument)))
                LogWarning("the clips '", _clips, "' call '", event.method, "(", event.argument,
                           ")', which nobody takes");
        });
        if (_entries != entry) return false;
    }
    return true;
}

bool Animator::Leave(float before) {
    if (_state)
        for (const ClipWay& way : _state->ways)
            if (way.time <= _time && Take(way)) {
                Enter(*_set->Find(way.state), 0, way.time > before ? _time - way.time : 0);
                return true;
            }
    for (const ClipWay& way : _set->ways)
        if (Take(way) && !IsIn(way.state)) {
            Enter(*_set->Find(way.state), 0, 0);
            return true;
        }
    return false;
}

bool Animator::Take(const ClipWay& way) {
    for (const ClipCondition& condition : way.conditions) {
        const auto value = _values.find(condition.name);
        if (((value == _values.end() ? 0 : value->second.number) == condition.value) != condition.isEqual) return false;
    }
    for (const ClipCondition& condition : way.conditions) {
        const auto value = _values.find(condition.name);
        if (value != _values.end() && value->second.isTrigger) _values.erase(value);
    }
    return true;
}

}  // namespace engine
