// How the play goes just now: what lights, crowd and road answer to.
#pragma once

#include "game/play/InGameController.h"

namespace game {

struct Mood {
    static constexpr float LossSeconds = 0.7f;

    float beat = 0;
    float flash = 0;   // 1 on every beat, then less
    float energy = 0;  // 0 to 1 with the combo
    float cheer = 0;   // 1 at a combo of 50 and of every hundred, then less
    float light = 0;   // of the stage: it comes up with the music, goes out with the last life, and is back for the next
    int combo = 0;
    float growth = 0;  // 1 when the combo has just grown, then less
    int lostCombo = 0;
    float sinceLoss = LossSeconds;
    Color skill{1, 1, 1, 0};  // of the skill at work; its alpha is 0 when there is none

    void Follow(const InGameController& play, float delta);

    static Color ColorOf(SkillEffectType type);

  private:
    void FollowCombo(int now);
};

}  // namespace game
