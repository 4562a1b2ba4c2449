#include "engine/motion/Animator.h"

#include <map>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Json.h"

namespace engine {

std::shared_ptr<const ClipSet> ClipSet::Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const ClipSet>> loaded;
    std::shared_ptr<const ClipSet>& set = loaded[name];
    if (set) return set;
    const std::string file = "clips/" + name + ".json";
    set = std::make_shared<ClipSet>();
    Guarded("reading a clip", [&] {
        const auto text = ReadAsset(file);
        if (!text) throw std::runtime_error(file + " is missing");
        set = std::make_shared<ClipSet>(ReadJson<ClipSet>(*text, file));
    });
    return set;
}

void Animator::Wake() {
    if (!_clips.empty()) _set = ClipSet::Load(_clips);
    World::Current().At(Phase::Motion, this, [this] {
        if (IsPlaying() && IsActiveAndEnabled()) Advance(World::Current().time.delta * speed);
    });
}

void Animator::OnEnable() {
    if (!_play.empty()) Play(_play);
}

const std::string& Animator::StateName() const {
    static const std::string none;
    return _state ? _state->name : none;
}

void Animator::Play(std::string_view name, float start) {
    if (!_set) return;
    const auto found = std::ranges::find(_set->states, name, &ClipState::name);
    if (found == _set->states.end()) return LogWarning("the clips '", _clips, "' have no state '", name, "'");

    if (_state != &*found) {
        _state = &*found;
        _targets.clear();
        for (const ClipTrack& track : _state->tracks) {
            Object* target = &GetObject();
            for (size_t at = 0; target && at < track.path.size();) {
                const size_t end = std::min(track.path.find('/', at), track.path.size());
                target = target->Find(std::string_view(track.path).substr(at, end - at));
                at = end + 1;
            }
            if (!target) LogWarning("the clips '", _clips, "' move '", track.path, "', which isn't there");
            else _targets.push_back({&track, target, target->Get<Fadeable>(), target->Get<Tintable>()});
        }
    }
    _time = start * _state->seconds;
    _ended = false;
    Show();
    RaiseSince(-1);
}

void Animator::Stop() { _ended = true; }

void Animator::Advance(float seconds) {
    const float before = _time;
    _time += seconds;
    if (_time < _state->seconds) {
        Show();
        RaiseSince(before);
        return;
    }
    const float rest = _time - _state->seconds;
    _time = _state->seconds;
    Show();
    if (!RaiseSince(before)) return;
    if (_state->loop && _state->seconds > 0) {
        _time = std::fmod(rest, _state->seconds);
        Show();
        RaiseSince(-1);
    } else if (!_state->next.empty()) {
        Play(_state->next);
    } else {
        _ended = true;
        Ended();
    }
}

namespace {
// Up to four numbers of a track at a time.
Vec4 ValueAt(const ClipTrack& track, float time) {
    const auto value = [](const std::vector<float>& key) {
        Vec4 numbers(0);
        for (size_t i = 1; i < key.size() && i < 5; ++i) numbers[int(i) - 1] = key[i];
        if (key.size() == 2) numbers.y = numbers.x;  // one number scales both ways
        return numbers;
    };
    const auto& keys = track.keys;
    size_t next = 0;
    while (next < keys.size() && keys[next][0] <= time) ++next;
    if (next == 0) return value(keys.front());
    if (next == keys.size()) return value(keys.back());
    const float span = keys[next][0] - keys[next - 1][0];
    return glm::mix(value(keys[next - 1]), value(keys[next]), Eased(track.ease, (time - keys[next - 1][0]) / span));
}
}  // namespace

void Animator::Show() {
    for (const Target& target : _targets) {
        Object* object = target.object.Get();
        if (!object || target.track->keys.empty()) continue;
        const Vec4 value = ValueAt(*target.track, _time);
        Transform& place = object->transform;
        switch (target.track->property) {
            case ClipProperty::position:
                if (place.IsRect()) place.SetAnchoredPosition(Vec2(value));
                else place.SetLocalPosition(Vec3(value));
                break;
            case ClipProperty::scale: place.SetLocalScale(Vec3(Vec2(value), 1)); break;
            case ClipProperty::angle: place.SetAngle(value.x); break;
            case ClipProperty::size: place.SetSizeDelta(Vec2(value)); break;
            case ClipProperty::alpha:
                if (target.fade) target.fade->SetAlpha(value.x);
                break;
            case ClipProperty::color:
                if (target.tint) target.tint->SetColor({value.r, value.g, value.b, value.a});
                break;
            case ClipProperty::active: object->SetActive(value.x > 0.5f); break;
        }
    }
}

bool Animator::RaiseSince(float time) {
    const ClipState* state = _state;
    const float now = _time;
    for (const ClipEvent& event : state->events) {
        if (event.time <= time || event.time > now) continue;
        GetObject().Send(event.method, event.argument.empty() ? std::any() : std::any(event.argument));
        if (_state != state || _time != now || _ended) return false;
    }
    return true;
}

}  // namespace engine
