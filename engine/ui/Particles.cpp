#include "engine/ui/Particles.h"

#include <numbers>

#include "engine/core/World.h"

namespace engine {

namespace {
constexpr float radians = std::numbers::pi_v<float> / 180;
uint32_t lastSeed = 1;
}  // namespace

float Particles::Random() {
    _seed = _seed * 1664525u + 1013904223u;
    return float(_seed >> 8) / float(1 << 24);
}

void Particles::Wake() {
    _seed = lastSeed += 0x9E3779B9u;
    if (!_sprite.address.empty()) _picture = Pictures::Load(_sprite.address);
    _flying.reserve(size_t(Most()));
}

void Particles::OnEnable() {
    if (_plays) Play();
}

void Particles::Play() {
    _time = _due = 0;
    _emits = true;
    _paused = false;
    for (int i = 0; i < _burst; ++i) Emit();
    constexpr float step = 1 / 20.f;
    for (float left = _ahead; left > 0; left -= step) Advance(step);
    MarkChanged();
}

float Particles::Share() const {
    constexpr float most = 10;  // a damaged save can make anything as wide as it likes
    return _across > 0 ? std::clamp(GetObject().transform.Size().x / _across, 0.f, most) : 1;
}

void Particles::Stop() { _emits = false; }

void Particles::Clear() {
    _flying.clear();
    _emits = false;
    _paused = true;
    MarkChanged();
}

bool Particles::HasStopped() const { return _flying.empty() && !_emits; }

void Particles::Emit() {
    if (int(_flying.size()) >= Most()) return;
    const float angle = (_direction + (Random() - 0.5f) * _spread) * radians;
    const Box area = GetObject().transform.Rect();
    const Vec2 place = _fromEdge ? area.min + area.Size() * Vec2(Random(), Random()) : area.Center();
    const Color color = _colors.empty() ? GetColor() : _colors[size_t(Random() * float(_colors.size()))];
    _flying.push_back({place, Vec2(std::cos(angle), std::sin(angle)) * Between(_speed), 0, std::max(Between(_life), 0.01f),
                       _turns == Vec2(0) ? 0 : Random() * 360, Between(_turns), Between(_tumbles), 0.7f + 0.6f * Random(), color});
}

void Particles::Update() {
    if (_paused || HasStopped()) return;
    Advance(World::Current().time.delta);
    MarkChanged();
}

void Particles::Advance(float seconds) {
    const float kept = std::exp(-_drag * seconds);
    for (Particle& each : _flying) {
        each.age += seconds;
        each.velocity = each.velocity * kept + _gravity * seconds;
        each.place += each.velocity * seconds;
        each.angle += each.turn * seconds;
    }
    std::erase_if(_flying, [](const Particle& each) { return each.age >= each.life; });
    if (_emits) {
        _time += seconds;
        for (_due += _rate * Share() * seconds; _due >= 1; _due -= 1) Emit();
        if (_rate <= 0 || (_seconds > 0 && _time >= _seconds)) _emits = false;
    }
}

// Always the same number of triangles, so that the canvas need not be put together anew every frame.
void Particles::Build(Mesh& mesh) {
    if (_picture && _picture->IsLoading()) return;
    for (int i = 0, most = Most(); i < most; ++i) {
        const bool flies = i < int(_flying.size());
        const Particle none{};
        const Particle& each = flies ? _flying[size_t(i)] : none;
        const float share = flies ? each.age / each.life : 0;
        const float size = flies ? (_size.x + (_size.y - _size.x) * share) * each.scale : 0;
        const float alpha = std::min(1.f, (1 - share) / std::max(_fade, 0.001f));
        const Color color = each.color.WithAlpha(flies ? each.color.a * alpha : 0);
        const size_t first = mesh.vertices.size();
        const float seen = std::max(std::abs(std::cos(each.tumble * each.age * radians)), 0.1f);
        const Vec2 half = Vec2(size * (_stretch > 0 ? _stretch : seen), size) * 0.5f;
        const Box box{each.place - half, each.place + half};
        if (_picture) mesh.AddSprite(box, *_picture, color);
        else mesh.AddBox(box, {.color = color, .lower = {}, .radius = size / 2 * _round, .softness = size * _softness, .glow = _glow});
        const float angle = _stretch > 0 ? std::atan2(each.velocity.y, each.velocity.x) : each.angle * radians;
        if (angle == 0) continue;
        const float sine = std::sin(angle), cosine = std::cos(angle);
        for (size_t k = first; k < mesh.vertices.size(); ++k) {
            const Vec2 way = Vec2(mesh.vertices[k].position) - each.place;
            mesh.vertices[k].position = Vec3(each.place + Vec2(way.x * cosine - way.y * sine, way.x * sine + way.y * cosine), 0);
        }
    }
}

}  // namespace engine
