#include "game/play/view/Mood.h"

namespace game {

namespace {

constexpr int smallestLoss = 10;  // that anybody minds

bool IsFeat(int combo, int before) { return (before < 50 && combo >= 50) || combo / 100 > before / 100; }

}  // namespace

Color Mood::ColorOf(SkillEffectType type) {
    switch (type) {
        case SkillEffectType::ScoreUp: return Color::Hex(0xFFC43D);
        case SkillEffectType::LifeUp: return Color::Hex(0x62E6A0);
        case SkillEffectType::EvaluationBoost: return Color::Hex(0xC08CFF);
        default: return Color::Hex(0x27C4F4);
    }
}

void Mood::Follow(const InGameController& play, float delta) {
    const bool isOver = play.State() == InGameState::GameClear;
    const bool isDark = play.CurrentSeconds() <= 0 || play.State() == InGameState::GameOver;
    light += ((isDark ? 0.1f : 1) - light) * std::min(1.f, delta * 6);
    if (play.State() == InGameState::Pause || play.State() == InGameState::BackToPlay) return;
    beat = isOver ? beat + delta * 2 : std::max(play.CurrentBeats(), 0.f);  // the crowd goes on after the song
    flash = beat > 0 ? std::exp(-3.5f * std::fmod(beat, 1.f)) : 0;
    FollowCombo(play.ScoreManager.Combo());
    cheer = std::max(play.IsSongPlayed() ? 0.6f : 0, cheer - delta / 1.4f);
    growth = std::max(0.f, growth - delta * 7);
    sinceLoss += delta;
    const float wanted = std::min(float(combo) / 100, 1.f);
    energy += (wanted - energy) * std::min(1.f, delta * 3);

    const auto& skills = play.SkillManager.Active();
    const float left = skills.empty() ? 0 : skills.back()->RemainingSeconds.Get();
    if (!skills.empty()) skill = ColorOf(skills.back()->EffectType());
    skill.a = std::clamp(left * 2, 0.f, 1.f);
}

void Mood::FollowCombo(int now) {
    if (now == combo) return;
    if (now > combo) growth = 1;
    if (IsFeat(now, combo)) cheer = 1;
    if (now < combo && combo >= smallestLoss) lostCombo = combo, sinceLoss = 0;
    combo = now;
}

}  // namespace game
