// The show of a draw: a tap opens the curtain, and each light on the stage is a card.
#pragma once

#include "engine/ui/Picture.h"
#include "game/app/SceneView.h"
#include "game/menu/gacha/DrawPerformanceModel.h"
#include "game/menu/gacha/M12_10Spotlight.h"

namespace game {

class M12_10View : public ScreenView<DrawPerformanceModel> {
    Ref<Animator> _gachaAnimator;
    std::vector<Ref<M12_10Spotlight>> _spotlights;
    Ref<Picture> _screen;  // at the back of the stage
    Ref<Object> _confetti, _skipEffect;
    FIELDS(M12_10View, (SceneView), _gachaAnimator, _spotlights, _screen, _confetti, _skipEffect)
    METHODS(M12_10View, SceneView, OnClickNext, TurnOnTheRight, ThrowConfetti, CantSkipAnymore, ChangeBackgroundColor,
            PlaySe, OnShowEnd)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;
    void PlatformOnAnimInCompleted() override;
    void OnDisable() override { _model->SetBackground({}); }

    void OnClickNext();
    Task<> Skip();
    Task<> Leave();

    // ---- Moments of the clip
    void TurnOnTheRight(int spotlight);
    void ThrowConfetti() { _confetti->SetActive(true); }  // it falls until the end
    void CantSkipAnymore() { _isSkippable = false; }
    void ChangeBackgroundColor() { _model->SetBackground(Color{1, 1, 1, 1}); }
    void PlaySe(const std::string& cue);
    void OnShowEnd() { Leave(); }

    bool _isOpened = false;  // by the first tap
    bool _isSkippable = true;
    bool _isLeaving = false;
};

}  // namespace game
