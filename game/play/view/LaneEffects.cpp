#include "game/play/view/LaneEffects.h"

#include "engine/core/World.h"
#include "game/play/StageData.h"
#include "game/play/view/PlayFingers.h"

namespace game {

namespace {

constexpr float hitSeconds = 0.42f;
constexpr float wordSeconds = 0.55f;
constexpr float touchSeconds = 0.28f;

constexpr PerJudgement<Color> colors = {Color::Hex(0xFFD75E), Color::Hex(0x46D3FF), Color::Hex(0x8DF2B4),
                                        Color::Hex(0xB39DDB), Color::Hex(0xFF6B8B)};

constexpr std::string_view Cue(NotePart part, NoteJudgement judgement) {
    if (part == NotePart::HoldTick) return judgement == NoteJudgement::Perfect ? "se_hold_tick" : "";
    constexpr std::array<std::string_view, 5> taps = {"se_tap_perfect", "se_tap_great", "se_tap_good", "se_tap_bad",
                                                      ""};
    constexpr std::array<std::string_view, 5> flicks = {"se_flick_perfect", "se_flick_great", "se_flick_good",
                                                        "se_flick_bad", ""};
    if (part == NotePart::HoldEnd && judgement < NoteJudgement::Bad) return "se_hold_end";
    return (part == NotePart::Flick ? flicks : taps)[size_t(judgement)];
}

float EaseOut(float share) { return 1 - (1 - share) * (1 - share) * (1 - share); }

}  // namespace

void LaneEffects::Wake() {
    _play = GetInParent<InGameController>();
    Get<InputManager>()->OnLaneTouched.Subscribe(this, [this](int lane) {
        if (!_isPaused) _touched[size_t(lane)] = _seconds;
    });
    _hits.reserve(64);
    _holds.reserve(16);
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
    SoundHolds(false);
}

void LaneEffects::Resume() { _isPaused = false; }

void LaneEffects::CreateEmptyTapEffect() { Play("se_tap_empty"); }

void LaneEffects::Watch(NoteBase& note) {
    note.Judged.Add<&LaneEffects::OnJudged>(this);
    note.Finished.Add<&LaneEffects::OnFinished>(this);
}

void LaneEffects::OnJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing) {
    const NotePart part = note.Part();
    const float x = note.Lane().Center();
    if (part == NotePart::HoldBegin) _holds.push_back(note.AsHoldNote());
    _word = {_seconds, judgement, timing};
    if (const auto cue = Cue(part, judgement); !cue.empty()) Play(cue);
    if (judgement == NoteJudgement::Miss) return;
    std::erase_if(_hits, [&](const Hit& hit) { return _seconds - hit.start > hitSeconds; });
    _hits.push_back({_seconds, x, judgement, part == NotePart::HoldTick});
    _vibration->Vibrate(VibrationKind::Tap);
}

// ---- Drawing

void LaneEffects::DrawLanes(Painter& painter, const Road& road) {
    for (int lane = 0; lane < StageData::LaneNum; ++lane) {
        const Box area{{lane, -3}, {lane + 1, road.Length()}};
        painter.Sprite(_floor, area, Color(1, 1, 1, 0.92f));
    }
    for (int lane = 0; lane < StageData::LaneNum; ++lane) {
        const float power = std::clamp(1 - (_seconds - _touched[size_t(lane)]) / touchSeconds, 0.f, 1.f);
        if (power > 0)
            painter.Sprite(_light, {{lane, 0}, {lane + 1, road.Length() * 0.7f}}, Color::Hex(0x59C8FF, power * 0.5f),
                           0.8f);
        const Box place{{float(lane) - 0.02f, -0.3f}, {float(lane) + 1.02f, 0.3f}};
        painter.Sprite(_target, place, Color());
        if (power > 0) painter.Sprite(_targetLit, place, Color(1, 1, 1, power), 0.3f);
    }
}

void LaneEffects::DrawHits(Painter& painter) {
    DrawHeld(painter);
    for (const Hit& hit : _hits) {
        const float age = (_seconds - hit.start) / hitSeconds;
        if (age > 1) continue;
        const float size = hit.isSmall ? 0.6f : 1;
        const Color color = colors[hit.judgement].WithAlpha((1 - age) * (1 - age));
        const float reach = size * (0.4f + EaseOut(age) * 0.5f);
        painter.Sprite(_ring, {{hit.x - reach, -reach * 0.75f}, {hit.x + reach, reach * 0.75f}}, color, 1);
        // A pillar of light, and sparks that fly off it.
        painter.Upright(_glow, {hit.x, 0, -0.6f * size}, Vec2(1.5f, 1.2f + EaseOut(age)) * size, color, 1);
        if (hit.judgement > NoteJudgement::Great) continue;
        if (!hit.isSmall) painter.Upright(_burst, {hit.x, 0, -0.9f}, Vec2(1.8f + age * 0.5f), color, 1);
        const int sparks = hit.isSmall ? 3 : hit.judgement == NoteJudgement::Perfect ? 9 : 5;
        for (int i = 0; i < sparks; ++i) {
            const float turn = float(i) * 2.4f + hit.start * 7;
            const float far = EaseOut(age) * (0.7f + 0.5f * std::fmod(turn * 1.7f, 1.f)) * size;
            const float high = std::abs(std::sin(turn)) * far * 1.5f - age * age * 0.5f;
            painter.Upright(_spark, {hit.x + std::cos(turn) * far, 0, high}, Vec2(0.2f * (1.2f - age)), color, 1);
        }
    }
}

void LaneEffects::DrawHeld(Painter& painter) {
    for (const HoldNote* hold : _holds) {
        if (!hold->IsHeld(_play->Clock())) continue;
        const float x = hold->GetLaneAtBeat(_play->CurrentBeats()).Center();
        const float pulse = 0.5f + 0.5f * std::sin(_seconds * 24);
        const Color color = colors._perfect.WithAlpha(0.55f + 0.25f * pulse);
        painter.Upright(_glow, {x, 0, -0.7f}, Vec2(1.7f, 1.9f + 0.3f * pulse), color, 1);
        for (int i = 0; i < 6; ++i) {
            const float age = std::fmod(_seconds * 2.3f + float(i) / 6, 1.f);
            const float side = std::sin(float(i) * 2.4f + std::floor(_seconds * 2.3f + float(i) / 6) * 1.3f);
            painter.Upright(_spark, {x + side * 0.5f * (0.4f + age), 0, age * 1.3f}, Vec2(0.18f * (1 - age)), color, 1);
        }
    }
}

void LaneEffects::MakeWords(float scale) {
    if (_wordScale == scale) return;
    _wordScale = scale;
    const auto make = [&](Mesh& mesh, std::string_view text, float size, const Color& color) {
        TextStyle style;
        style.weight = 900;
        style.size = size * scale;
        style.color = Color::Hex(0xFFFFFF);
        style.lower = color;
        style.align = TextAlign::Center;
        style.anchor = TextAnchor::Middle;
        style.wraps = false;
        style.outline = 5 * scale;
        style.outlineColor = Color::Hex(0x15143A, 0.9f);
        TextLayout layout;
        layout.Set(text, style, {Vec2(-250, -50) * scale, Vec2(250, 50) * scale});
        mesh.Clear();
        layout.AddTo(mesh);
    };
    make(_words._perfect, "PERFECT", 56, colors._perfect);
    make(_words._great, "GREAT", 56, colors._great);
    make(_words._good, "GOOD", 56, colors._good);
    make(_words._bad, "BAD", 56, colors._bad);
    make(_words._miss, "MISS", 56, colors._miss);
    make(_timingWords[size_t(JudgeTiming::Fast)], "FAST", 34, Color::Hex(0x46D3FF));
    make(_timingWords[size_t(JudgeTiming::Late)], "LATE", 34, Color::Hex(0xFF8FA3));
    const std::string letters = PlayFingers::GetKeyLetters();
    for (size_t lane = 0; Screen::Current()->HasKeys() && lane < _keys.size(); ++lane)
        make(_keys[lane], letters.substr(lane, 1), 40, Color::Hex(0x59C8FF));
}

void LaneEffects::DrawWords(Painter& painter, const Road& road) {
    MakeWords(road.Scale());
    for (size_t lane = 0; _play->State() != InGameState::OptionPreview && lane < _keys.size(); ++lane)
        painter.Add(_keys[lane], road.ToWindow({float(lane) + 0.5f, -0.62f, 0}), 1, Color(1, 1, 1, 0.55f));

    const float age = (_seconds - _word.start) / wordSeconds;
    if (age > 1) return;
    const float pop = 1 + 0.2f * std::max(0.f, 1 - age * 6);
    const Color fade(1, 1, 1, std::min(1.f, (1 - age) * 3));
    const Vec2 place = road.ToWindow({StageData::LaneNum / 2.f, 0, 1.7f});
    painter.Add(_words[_word.judgement], place, pop, fade);
    if (_word.timing != JudgeTiming::None && _word.judgement != NoteJudgement::Perfect &&
        _word.judgement != NoteJudgement::Miss)
        painter.Add(_timingWords[size_t(_word.timing)], place - Vec2(0, 54 * road.Scale()), 1, fade);
}

}  // namespace game
