#include "game/play/view/PlayStage.h"

#include "engine/core/Object.h"
#include "engine/ui/Ui.h"

namespace game {

namespace {

constexpr Vec2 backgroundSize{1440, 2400};
constexpr float lampY = 2400 - 256;  // of the lamps in the background picture
constexpr std::array<float, 9> lampXs = {160, 300, 440, 580, 720, 860, 1000, 1140, 1280};
constexpr std::array<Color, 3> lampColors = {Color::Hex(0x27C4F4), Color::Hex(0xA98BFF), Color::Hex(0xFF6FA0)};

}  // namespace

void PlayStage::Wake() {
    if (Ui::Exists())
        Ui::Current().DrawGround.Subscribe(this, [this] {
            if (IsActiveAndEnabled()) Draw(Ui::Current().WindowSize());
        });
    _play = GetInParent<InGameController>();
    _effects = Get<LaneEffects>();
    _notes = Get<NoteDisplays>();
    _background = Pictures::Load("pictures/background/live");
    _beam = Pictures::Load("pictures/fx/beam");
    _glow = Pictures::Load("pictures/fx/glow");
}

void PlayStage::Draw(Vec2 window) {
    _road.Fit(window);
    _play->Input().SetupOnScreenParameter(_road.TouchGeometry());

    _ground.Begin();
    DrawBackground(window);
    DrawLamps();
    _ground.Draw(View::Flat({{0, 0}, window}));

    _onRoad.Begin();
    _effects->DrawLanes(_onRoad, _road);
    _notes->Draw(_onRoad, _road, _play->Parameter()._isConnectingNotes);
    _effects->DrawHits(_onRoad);
    _onRoad.Draw(_road.GetView());

    _words.Begin();
    _effects->DrawWords(_words, _road);
    _words.Draw(View::Flat({{0, 0}, window}));
}

// The picture keeps the design's size in its middle; larger windows stretch it.
void PlayStage::DrawBackground(Vec2 window) {
    const float scale = std::max({_road.Scale(), window.x / backgroundSize.x, window.y / backgroundSize.y});
    const Vec2 half = backgroundSize * scale / 2.f;
    _painted = {window / 2.f - half, window / 2.f + half};
    _ground.Sprite(_background, _painted, Color());
}

// Each lamp swings at its own pace; all of them flash on the beat.
void PlayStage::DrawLamps() {
    const float beat = std::max(_play->CurrentBeats(), 0.f);
    const float flash = std::exp(-3.5f * std::fmod(beat, 1.f));
    const float scale = _painted.Size().x / backgroundSize.x;
    for (size_t i = 0; i < lampXs.size(); ++i) {
        const Vec2 lamp = _painted.min + Vec2(lampXs[i], lampY) * scale;
        const bool isOnBeat = (int(beat) + int(i)) % 3 == 0;
        const float power = 0.25f + 0.55f * (isOnBeat ? flash : 0);
        const Color& color = lampColors[i % lampColors.size()];
        if (Mesh* quads = _ground.With(_glow))
            quads->AddTurned({lamp, 0}, Vec2(260 * scale * (1 + 0.3f * flash)), 0, *_glow, color.WithAlpha(power), 1);
    }
    for (size_t i = 0; i < lampXs.size(); i += 2) {
        const Vec2 lamp = _painted.min + Vec2(lampXs[i], lampY) * scale;
        const float side = float(i) / 4 - 1;  // -1 left, 1 right
        const float swing = -side * 0.45f + 0.22f * std::sin(beat * 0.7854f + float(i));
        const Vec2 size = Vec2(420, 1250) * scale;
        const Vec2 middle = lamp - Vec2(-std::sin(swing), std::cos(swing)) * size.y * 0.5f;
        if (Mesh* quads = _ground.With(_beam))
            quads->AddTurned({middle, 0}, size, swing, *_beam,
                             lampColors[i % lampColors.size()].WithAlpha(0.3f + 0.35f * flash), 1);
    }
}

}  // namespace game
