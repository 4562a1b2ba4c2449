#include "game/play/view/LaneEffects.h"

#include "engine/core/World.h"
#include "engine/motion/Ease.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

namespace {

constexpr float hitSeconds = 0.2f;
constexpr float wordSeconds = 0.4f;
constexpr float touchSeconds = 0.22f;
constexpr float missSeconds = 0.45f;

constexpr std::string_view Cue(NotePart part, NoteJudgement judgement) {
    if (part == NotePart::HoldTick) return judgement == NoteJudgement::Perfect ? "se_hold_tick" : "";
    constexpr std::array<std::string_view, 5> taps = {"se_tap_perfect", "se_tap_great", "se_tap_good", "se_tap_bad",
                                                      ""};
    constexpr std::array<std::string_view, 5> flicks = {"se_flick_perfect", "se_flick_great", "se_flick_good",
                                                        "se_flick_bad", ""};
    if (part == NotePart::HoldEnd && judgement < NoteJudgement::Bad) return "se_hold_end";
    return (part == NotePart::Flick ? flicks : taps)[size_t(judgement)];
}

Vec2 PlaceOfNumbers(const Road& road) { return road.ToWindow({float(StageData::LaneNum) / 2, 6.6f, 0}); }

}  // namespace

void LaneEffects::Wake() {
    _play = GetInParent<InGameController>();
    Get<InputManager>()->OnLaneTouched.Subscribe(this, [this](int lane) {
        if (_play->State() == InGameState::Play) _touched[size_t(lane)] = _seconds;
    });
    _play->OnCountDownEvent.Subscribe(this, [this](int seconds) { _countDown = seconds; });
    _hits.reserve(64);
    _holds.reserve(16);
    _edge.reserve(3);
    _light = Pictures::Load("pictures/play/lane_light");
    _floor = Pictures::Load("pictures/play/lane");
    _target = Pictures::Load("pictures/play/target");
    _targetLit = Pictures::Load("pictures/play/target_lit");
    _glow = Pictures::Load("pictures/fx/glow");
    _ring = Pictures::Load("pictures/fx/ring");
    _spark = Pictures::Load("pictures/fx/spark");
    _burst = Pictures::Load("pictures/fx/burst");
}

Task<> LaneEffects::Initialize() {
    _cueSheet = co_await _soundAssets->LoadCueSheetAsync("se_ingame", true);
    _vibration->IsEnabled = _play->Parameter().GetVibrationEnabled();
}

void LaneEffects::Update() {
    if (_isPaused) return;
    _seconds += World::Current().time.delta;
    SoundHolds(std::ranges::any_of(_holds, [&](const HoldNote* hold) { return hold->IsHeld(_play->Clock()); }));
}

void LaneEffects::SoundHolds(bool isOn) {
    if (!isOn) _holdSound.Stop();
    else if (!_holdSound.IsPlaying()) _holdSound = _sound->PlaySe("se_hold_loop", "se_ingame");
}

void LaneEffects::Pause() {
    _isPaused = true;
    _words = {};
    SoundHolds(false);
}

void LaneEffects::Resume() { _isPaused = false; }

void LaneEffects::CreateEmptyTapEffect() { Play("se_tap_empty"); }

void LaneEffects::Watch(NoteBase& note) {
    if (_play->State() == InGameState::OptionPreview) return;  // whoever only looks on there misses nothing
    note.Judged.Add<&LaneEffects::OnJudged>(this);
    note.Finished.Add<&LaneEffects::OnFinished>(this);
}

void LaneEffects::OnJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing) {
    const NotePart part = note.Part();
    const size_t lane = std::min(size_t(note.Lane().Center()), Lanes - 1);
    if (part == NotePart::HoldBegin) _holds.push_back(note.AsHoldNote());
    if (part != NotePart::HoldTick || judgement == NoteJudgement::Miss) _words[lane] = {_seconds, judgement, timing};
    if (judgement == NoteJudgement::Miss) _missed[lane] = _seconds;
    else ShowHit(note, judgement);
}

void LaneEffects::ShowHit(const NoteBase& note, NoteJudgement judgement) {
    const std::string_view cue = Cue(note.Part(), judgement);
    // Notes hit together sound once: the same sound twice is only too loud.
    const bool sounds = std::ranges::any_of(
        _hits, [&](const Hit& hit) { return hit.start == _seconds && Cue(hit.part, hit.judgement) == cue; });
    if (!cue.empty() && !sounds) Play(cue);
    std::erase_if(_hits, [&](const Hit& hit) { return Since(hit.start, hitSeconds) <= 0; });
    _hits.push_back({_seconds, note.Lane().Center(), judgement, note.Part()});
    _vibration->Vibrate(VibrationKind::Tap);
}

// ---- Drawing

void LaneEffects::DrawLanes(Painter& painter, const Road& road, const Mood& mood) {
    for (size_t lane = 0; lane < Lanes; ++lane)
        painter.Sprite(_floor, {{lane, -3}, {lane + 1, road.Length}}, Color(1, 1, 1, 0.95f));
    DrawEdges(painter, mood);
    for (size_t lane = 0; lane < Lanes; ++lane) {
        const auto shine = [&](const Color& color, float length) {
            if (color.a > 0) painter.Sprite(_light, {{lane, 0}, {lane + 1, road.Length * length}}, color, 0.8f);
        };
        const float touch = Since(_touched[lane], touchSeconds), miss = Since(_missed[lane], missSeconds);
        shine(mood.skill.WithAlpha(mood.skill.a * (0.07f + 0.06f * mood.flash)), 1);
        shine(Color::Hex(0x59C8FF, touch * 0.38f), 0.45f);
        shine(Color::Hex(0xFF2F5E, miss * 0.6f), 0.3f);
        const Box place{{float(lane) - 0.02f, -0.3f}, {float(lane) + 1.02f, 0.3f}};
        painter.Sprite(_target, place, miss > 0 ? Color(1, 1 - miss * 0.6f, 1 - miss * 0.5f) : Color());
        if (touch > 0) painter.Sprite(_targetLit, place, Color(1, 1, 1, touch), 0.3f);
    }
}

// Lights along both sides: they beat with the song, take the skill's colour, and send a wave up for a great combo.
void LaneEffects::DrawEdges(Painter& painter, const Mood& mood) {
    const Color color = Blend(Color::Hex(0x8AA0FF), mood.skill, mood.skill.a);
    const auto strip = [&](float x, float half, float softness, const Color& light) {
        const Vec3 near(x, -3, 0), far(x, Road::Length, 0), side(half, 0, 0);
        _edge = {{near - side, near + side, light}, {far - side, far + side, light}};
        painter.Plain().AddBand(_edge, softness, 1);
    };
    for (const float side : {-1.f, 1.f}) {
        const float x = float(Lanes) / 2 + side * (float(Lanes) / 2 + 0.018f);  // covers the lanes' jagged rim
        strip(x, 0.022f, 0, color.WithAlpha(0.9f));
        strip(x, 0.16f, 1, color.WithAlpha(0.2f + 0.25f * mood.energy * mood.flash + 0.4f * mood.skill.a));
        if (mood.cheer > 0) DrawWave(painter, x + side * 0.2f, mood.cheer);
    }
}

void LaneEffects::DrawWave(Painter& painter, float x, float cheer) {
    constexpr float length = 10;
    const Color light = Color::Hex(0xFFE9A8, std::min(1.f, cheer * 2));
    const float front = (1 - cheer) * (Road::Length + length);
    _edge.clear();
    for (const auto& [behind, power] : {std::pair(length, 0.f), {length * 0.3f, 1.f}, {0.f, 0.f}}) {
        const float way = std::clamp(front - behind, -3.f, Road::Length);
        _edge.push_back({{x - 0.18f, way, 0}, {x + 0.18f, way, 0}, light.WithAlpha(light.a * power)});
    }
    painter.Plain().AddBand(_edge, 1, 1);
}

void LaneEffects::DrawHits(Painter& painter) {
    for (const Hit& hit : _hits) {
        const float rest = Since(hit.start, hitSeconds), age = 1 - rest;
        if (rest <= 0) continue;
        const float size = hit.part == NotePart::HoldTick ? 0.6f : 1;
        const Color color = RoadText::Colors[hit.judgement].WithAlpha(rest);
        const float reach = size * (0.3f + Eased(Ease::OutCubic, age) * 0.25f);
        painter.Sprite(_ring, {{hit.x - reach, -reach * 0.7f}, {hit.x + reach, reach * 0.7f}}, color, 1);
        painter.Sprite(_glow, {{hit.x - 0.55f * size, -0.5f * size}, {hit.x + 0.55f * size, 0.5f * size}}, color, 1);
        // A flick leaves upwards.
        if (hit.part == NotePart::Flick)
            painter.Upright(_glow, {hit.x, 0, Eased(Ease::OutCubic, age) * 0.5f - 0.3f}, {0.5f, 1.4f}, color, 1);
        if (hit.judgement > NoteJudgement::Great) continue;
        if (size == 1) painter.Upright(_burst, {hit.x, 0, -0.52f}, Vec2(0.9f + age * 0.2f), color, 1);
        const int sparks = size < 1 ? 3 : hit.judgement == NoteJudgement::Perfect ? 7 : 4;
        for (int i = 0; i < sparks; ++i) {
            const float turn = float(i) * 2.4f + hit.start * 7;
            const float far = Eased(Ease::OutCubic, age) * (0.3f + 0.2f * std::fmod(turn * 1.7f, 1.f));
            const float high = std::abs(std::sin(turn)) * far * 1.6f;
            painter.Upright(_spark, {hit.x + std::cos(turn) * far, 0, high}, Vec2(0.18f * (1.1f - age)), color, 1);
        }
    }
}

void LaneEffects::DrawHeld(Painter& painter) {
    for (const HoldNote* hold : _holds) {
        if (!hold->IsHeld(_play->Clock())) continue;
        const float x = hold->GetLaneAtBeat(_play->CurrentBeats()).Center();
        const float pulse = 0.5f + 0.5f * std::sin(_seconds * 24);
        const Color color = RoadText::Colors._perfect.WithAlpha(0.4f + 0.25f * pulse);
        painter.Sprite(_glow, {{x - 0.55f, -0.55f}, {x + 0.55f, 0.55f}}, color, 1);
        for (int i = 0; i < 6; ++i) {
            const float step = _seconds * 2.6f + float(i) / 6, age = std::fmod(step, 1.f);
            const float side = std::sin(float(i) * 2.4f + std::floor(step) * 1.3f);
            painter.Upright(_spark, {x + side * 0.3f * (0.6f + age), 0, age * 0.8f}, Vec2(0.17f * (1 - age)), color, 1);
        }
    }
}

void LaneEffects::DrawWords(Painter& painter, const Road& road) {
    _text.Fit(road.Scale());
    for (size_t lane = 0; lane < Lanes; ++lane) {
        const float x = float(lane) + 0.5f;
        if (_play->State() != InGameState::OptionPreview)
            painter.Add(_text.keys[lane], road.ToWindow({x, -0.62f, 0}), 1, Color(1, 1, 1, 0.55f));
        const Word& word = _words[lane];
        const float rest = Since(word.start, wordSeconds);
        if (rest <= 0) continue;
        const float pop = 1 + 0.12f * std::max(0.f, 1 - (1 - rest) * 7);
        const Color fade(1, 1, 1, std::min(1.f, rest * 3));
        const Vec2 place = road.ToWindow({x, 0.85f, 0});
        painter.Add(_text.judgements[word.judgement], place, pop, fade);
        if (word.timing != JudgeTiming::None && word.judgement != NoteJudgement::Perfect &&
            word.judgement != NoteJudgement::Miss)
            painter.Add(_text.timings[size_t(word.timing)], place + Vec2(0, 40 * road.Scale()), 1, fade);
    }
}

// Written on the road's ground, where it is dark and where the eyes are.
void LaneEffects::DrawCombo(Painter& painter, const Road& road, const Mood& mood) {
    constexpr int smallest = 2;  // that is worth showing
    if (_countDown > 0 || _play->State() == InGameState::OptionPreview) return;  // there the buttons say a number
    _text.Fit(road.Scale());
    const Vec2 place = PlaceOfNumbers(road);
    if (mood.combo >= smallest) {
        const float size = 1 + 0.06f * mood.growth + 0.5f * mood.cheer * mood.cheer;
        const Color tint(1, 1, 1, 0.4f + 0.6f * mood.cheer);
        _text.AddNumber(painter, mood.combo, place, size, tint);
        painter.Add(_text.combo, place - Vec2(0, 92 * size * road.Scale()), 1, tint);
    } else if (const float rest = 1 - mood.sinceLoss / Mood::LossSeconds; rest > 0) {
        const Vec2 fall(0, -(1 - rest) * (1 - rest) * 160 * road.Scale());
        _text.AddNumber(painter, mood.lostCombo, place + fall, 1, Color(0.75f, 0.6f, 0.75f, 0.6f * rest));
    }
}

void LaneEffects::DrawCountDown(Painter& painter, const Road& road) {
    if (_countDown <= 0) return;
    _text.Fit(road.Scale());
    const Vec2 place = PlaceOfNumbers(road);
    if (_countDown > 3) painter.Add(_text.ready, place, 1, Color());
    else _text.AddNumber(painter, _countDown, place, 1.5f, Color());
}

}  // namespace game
