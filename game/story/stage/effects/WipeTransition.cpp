#include "game/story/stage/effects/WipeTransition.h"

#include "engine/core/World.h"

namespace game {

void WipeTransition::Wake() { _values.Reset(); }

void WipeTransition::Build(Mesh& mesh) {
    mesh.AddQuad(GetObject().transform.Rect(), {{0, 0}, {1, 1}}, {.color = GetColor(), .fill = Fill::Picture});
}

void WipeTransition::Update() {
    if (_pattern) _pattern->Update(_values, World::Current().time.delta);
}

// Whoever waits for it goes on.
void WipeTransition::Finish() {
    while (_running.IsActive()) Tween(_running).Complete();  // one may begin the next
}

void WipeTransition::End() {
    if (const auto end = std::exchange(_end, {})) end();
}

void WipeTransition::StartWipe(const WipeLook& look, float seconds, std::function<void()> end) {
    Finish();
    const bool wasCovered = std::exchange(_isCovering, true);
    _look = look;
    _pattern = IAdvWipePattern::Create(look.name, look.option);
    _values.Reset();
    _pattern->Setup(_values);
    _values.unitColor.Set({look.unitColor.r, look.unitColor.g, look.unitColor.b, 1});
    _values.dotColor.Set({look.dotColor.r, look.dotColor.g, look.dotColor.b, 1});

    Material material("Wipe");
    material.Enable(_pattern->MaterialName());
    _values.GiveTo(material);
    SetMaterial(std::make_shared<const Material>(std::move(material)));

    _end = std::move(end);
    if (wasCovered) seconds = 0;  // nothing shines through between two wipes
    _running = _pattern->WipeIn(*this, _values, seconds).OnComplete([this] { End(); });
    if (seconds <= 0) Finish();
}

void WipeTransition::StopWipe(float seconds, float waitTime, std::function<void()> end) {
    if (_isCovering && _running.IsActive()) {  // first it covers all; another one may wait for that, too
        _uncovered = [before = std::move(_uncovered), end = std::move(end)] {
            if (before) before();
            if (end) end();
        };
        _running.OnComplete([this, seconds, waitTime] {
            End();
            StopWipe(seconds, waitTime, std::exchange(_uncovered, {}));
        });
        return;
    }
    Finish();
    _end = std::move(end);
    if (!std::exchange(_isCovering, false)) return End();
    const auto uncover = [this, seconds] {
        _running = _pattern->WipeOut(*this, _values, seconds).OnComplete([this] {
            Hide();
            End();
        });
    };
    if (waitTime <= 0) uncover();
    else _running = StartTween(this, waitTime, {}, {}).OnComplete(uncover);
}

void WipeTransition::Hide() {
    _pattern = nullptr;
    _values.Reset();
    MarkChanged();
}

}  // namespace game
