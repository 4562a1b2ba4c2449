#include "game/play/view/Concert.h"

namespace game {

namespace {

constexpr Color night = Color::Hex(0x0A0922);
constexpr Box screen{{-336, 54}, {336, 390}};  // within the stage's picture
constexpr Box lit{{-760, 0}, {760, 760}};      // where the lamps' beams reach
constexpr float beamUnit = 4;                  // a pixel of their picture, in units of the stage
constexpr float lampY = 630;
constexpr std::array<float, 9> lamps = {-600, -450, -300, -150, 0, 150, 300, 450, 600};

// Always the same for the same number, 0 to 1.
float Chance(int number) {
    const float wild = std::sin(float(number) * 12.9898f) * 43758.547f;
    return wild - std::floor(wild);
}

void AddFade(Mesh& mesh, Box area, const Color& lower, const Color& upper) {
    const auto corners = mesh.AddQuad(area, {}, {});
    corners[0].color = corners[1].color = lower;
    corners[2].color = corners[3].color = upper;
}

}  // namespace

void Concert::Load() {
    _stage = Pictures::Load("pictures/play/stage");
    _beam = Pictures::Load("pictures/fx/beam");
    _beamPicture = std::make_shared<SmallDrawing>(lit.Size() / beamUnit, lit);
    _allBeams = std::make_shared<engine::Sprite>(_beamPicture);
    _glow = Pictures::Load("pictures/fx/glow");
    _pool = Pictures::Load("pictures/fx/pool");
    _stick = Pictures::Load("pictures/fx/glow_stick");
    _fan = Pictures::Load("pictures/play/fan");
    _jumpingFan = Pictures::Load("pictures/play/fan_jumping");
}

Color Concert::LampColor(size_t lamp, const Mood& mood) const {
    return Blend(night, Blend(_look.colors[lamp % _look.colors.size()], mood.skill, mood.skill.a * 0.8f), mood.light);
}

void Concert::DrawSky(Painter& painter, Vec2 window, float floor) {
    AddFade(painter.Plain(), {{0, floor}, window}, Blend(night, _look.colors[0], 0.28f), night);
}

void Concert::DrawStage(Painter& painter, const Mood& mood, float musicSeconds, float reach) {
    const float power = 0.3f + 0.25f * mood.energy + 0.15f * mood.flash;
    painter.Sprite(_glow, {{-1100, -500}, {1100, 1000}}, LampColor(1, mood).WithAlpha(power), 1);
    DrawStands(painter, mood, reach);
    painter.Sprite(_stage, {{-720, 0}, {720, 700}}, Blend(Color::Hex(0x9A94C8), Color(), mood.flash * 0.6f));
    DrawLamps(painter, mood);
    DrawBeams(painter, mood);
    DrawScreen(painter, mood, musicSeconds);
    performers.Draw(painter, mood);
}

void Concert::DrawScreen(Painter& painter, const Mood& mood, float musicSeconds) {
    if (Mesh* quads = _picture ? painter.With(_picture) : nullptr) {
        const float behind = performers.AreThere() ? 0.45f : 0.7f;
        const float light = (behind + 0.15f * mood.flash + 0.15f * mood.cheer) * mood.light;
        quads->AddSpriteCut(screen, *_picture, {light, light, light}, 12);
    }
    constexpr float gap = 10;
    const float step = (screen.Size().x - 40) / SongLook::Bars;
    for (size_t bar = 0; bar < SongLook::Bars; ++bar) {
        const float high = 6 + 130 * _look.Level(bar, musicSeconds);
        const Vec2 foot = screen.min + Vec2(20 + step * float(bar) + gap / 2, 10);
        const Color color = LampColor(bar * 3 / SongLook::Bars, mood);
        painter.Plain().AddBox({foot, foot + Vec2(step - gap, high)},
                               {.color = Blend(color, Color(), 0.5f), .lower = color.WithAlpha(0.3f), .radius = 6});
    }
}

// Every third one flashes on a beat. The combo brings them up.
void Concert::DrawLamps(Painter& painter, const Mood& mood) {
    for (size_t i = 0; i < lamps.size(); ++i) {
        const bool isOnBeat = (int(mood.beat) + int(i)) % 3 == 0;
        const float power = 0.25f + 0.3f * mood.energy + (isOnBeat ? 0.45f * mood.flash : 0);
        const float size = 170 * (1 + 0.3f * mood.flash);
        if (Mesh* quads = painter.With(_glow))
            quads->AddTurned({lamps[i], lampY, 0}, Vec2(size), 0, *_glow, LampColor(i, mood).WithAlpha(power), 1);
    }
}

// Each lamp swings at its own pace. One by one at their size, the beams would cost more than all else of the stage.
void Concert::DrawBeams(Painter& painter, const Mood& mood) {
    if (_beam->IsLoading()) return;
    _beams.Clear();
    const float power = 0.12f + 0.18f * mood.energy + 0.1f * mood.flash + 0.3f * mood.cheer;
    for (size_t i = 0; i < lamps.size(); ++i) {
        const float side = float(i) / 4 - 1;  // -1 left, 1 right
        const float swing =
            -side * 0.5f + (0.16f + 0.2f * mood.energy) * std::sin(mood.beat * 0.7854f + float(i) * 1.3f);
        constexpr Vec2 size(300, 980);
        const Vec2 middle = Vec2(lamps[i], lampY) - Vec2(-std::sin(swing), std::cos(swing)) * size.y * 0.5f;
        _beams.AddTurned({middle, 0}, size, swing, *_beam, LampColor(i, mood).WithAlpha(std::min(power, 0.8f)), 1);
    }
    _beamPicture->Show(_beams, _beam->texture);
    painter.Sprite(_allBeams, lit, Color(), 1);
}

// Wide windows show who sits beside the stage.
void Concert::DrawStands(Painter& painter, const Mood& mood, float reach) {
    constexpr float nearest = 760, step = 34;
    for (int row = 5; reach > nearest && row >= 0; --row) {
        const float foot = 20 + float(row) * 62;
        for (const float side : {-1.f, 1.f}) {
            const float from = side * (nearest + float(row) * 20), to = side * (reach + 100);
            AddFade(painter.Plain(), {{std::min(from, to), foot - 40}, {std::max(from, to), foot + 34}},
                    Blend(night, _look.colors[2], 0.04f), Blend(night, _look.colors[0], 0.2f));
        }
        for (int seat = 0; nearest + float(seat) * step < reach; ++seat)
            for (const int side : {-1, 1}) {
                const int number = (row * 100 + seat) * side;
                const float x = float(side) * (nearest + float(row) * 20 + (float(seat) + Chance(number)) * step);
                const float sway = 0.3f * std::sin(3.1416f * mood.beat + Chance(number + 7) * 0.8f);
                if (Mesh* quads = painter.With(_stick))
                    quads->AddTurned({x, foot + 38 + Chance(number + 3) * 14, 0}, {17, 50}, sway, *_stick,
                                     _look.colors[size_t(std::abs(number)) % 3].WithAlpha(0.75f), 0.7f);
            }
    }
}

void Concert::DrawFloor(Painter& painter, const Mood& mood) {
    constexpr float wide = 60;
    AddFade(painter.Plain(), {{-wide, -6}, {wide, 5}}, night, Blend(night, _look.colors[1], 0.05f));
    AddFade(painter.Plain(), {{-wide, 5}, {wide, Road::Length}}, Blend(night, _look.colors[1], 0.05f),
            Blend(night, _look.colors[0], 0.34f + 0.1f * mood.flash));
    // The lamps' light on the ground wanders with them. It stays behind the first rows, whose feet nobody drew.
    for (size_t i = 0; i < 6; ++i) {
        const float side = i % 2 ? 1 : -1;
        const Vec2 middle(2 + side * (5.2f + std::sin(mood.beat * 0.7854f + float(i)) * 1.6f), 7 + float(i) * 2.2f);
        constexpr Vec2 half(2.4f, 2.6f);
        painter.Sprite(_pool, {middle - half, middle + half},
                       LampColor(i, mood).WithAlpha(0.12f + 0.2f * mood.energy + 0.15f * mood.flash), 1);
    }
}

void Concert::GatherCrowd(const Road& road) {
    if (_crowdReach == road.Reach(0)) return;
    _crowdReach = road.Reach(0);
    _crowd.clear();
    int number = 0;
    for (const float row : {18.8f, 16.8f, 14.8f, 12.8f, 10.9f, 9.1f, 7.4f, 5.8f, 4.3f, 2.9f, 1.6f}) {
        const float last = road.Reach(row) + 0.6f;
        for (float x = 2.75f; x < last; x += 0.98f)
            for (const float side : {-1.f, 1.f}) {
                ++number;
                const Vec2 place(2 + side * (x + Chance(number) * 0.35f), row + (Chance(number + 1) - 0.5f) * 0.9f);
                _crowd.push_back({place, Chance(number + 2) * 0.16f, number * 7 % 12});
            }
    }
}

void Concert::DrawCrowd(Painter& painter, const Mood& mood, const Road& road) {
    GatherCrowd(road);
    const float leap = 0.05f + 0.12f * mood.energy + 0.25f * mood.cheer;
    for (const Fan& fan : _crowd) {
        const float beat = mood.beat - fan.late;
        const float high = leap * std::abs(std::sin(3.1416f * beat)) - 0.25f;
        const bool isJumping = fan.look % 3 == 0;
        constexpr Vec2 size(1.12f, 1.8f);
        // The light stays with the road: who stands far beside it stands in the dark.
        const Color color = Blend(_look.colors[size_t(fan.look) % _look.colors.size()], night,
                                  std::clamp(std::abs(fan.place.x - 2) / 36, 0.f, 0.7f));
        painter.Upright(isJumping ? _jumpingFan : _fan, {fan.place.x, fan.place.y, high}, size,
                        Blend(color, Color::Hex(0x8A84B8), 0.5f));
        const float sway = 0.32f * std::sin(3.1416f * beat);
        const Vec3 hand(fan.place.x + 0.275f * size.x, fan.place.y, high + 0.88f * size.y);
        painter.Held(_stick, hand, {0.3f, 0.9f}, sway, color, 0.6f);
    }
}

}  // namespace game
