// Base of screens with a result. Their clips tell it step by step: numbers count up, marks are stamped
// on, and one tap anywhere completes it all.
//
//   <Screen view="M03_02View" Animator.clips="M03_02" Animator.play="Wait"> ... <SkipButton/> </Screen>
//
// In the clips Wait hides what is still to come, In tells it, and Idle, where the trigger Skip leads too, calls
// OnEndAnimation.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/sound/SoundController.h"

namespace game {

class ResultView : public SceneView {
  public:
    static constexpr float countUpSeconds = 0.8f;
    // "0012345", with the zeros in the dark.
    static std::string WithZeros(int number, int digits);

  protected:
    METHODS(ResultView, SceneView, OnScreenTapped)

    void Author() override;
    void OnDisable() override;

    // As soon as the screen is seen. `values` are what their ways ask for.
    Task<> PlayClips(std::map<std::string, int> values = {});
    bool IsTelling() const { return _skip->GetObject().IsActiveSelf(); }
    // `show` hears the values on the way and at last the end; only that when all has been told. All share one sound.
    void CountUp(int from, int to, std::function<void(int)> show);
    // All has been told: what still counts is at its end, and a tap skips nothing more.
    void EndClips();
    // For numbers that are more than expected.
    static void ShowGold(Text& number) { number.SetLower(Theme::Get().FindColor("gold")); }
    void PlaySe(std::string_view cue) { _sound->PlaySe(cue, "se_outgame"); }

  private:
    Ref<Animator> _animator;
    Ref<Button> _skip;
    FIELDS(ResultView, (SceneView), _animator, _skip)

    void OnScreenTapped() { _animator->SetTrigger("Skip"); }
    void CompleteCountUps();

    Inject<SoundController> _sound;
    std::vector<Tween> _countUps;
    unsigned _visit = 0;
};

}  // namespace game
