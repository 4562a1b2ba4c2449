// The cards of a draw come one by one, a rare one out of a mosaic.
#pragma once

#include "engine/motion/Animator.h"
#include "game/app/SceneView.h"
#include "game/menu/gacha/CardRevealModel.h"
#include "game/menu/gacha/MosaicPicture.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/CardTitle.h"
#include "game/menu/parts/SpeechBalloon.h"
#include "game/sound/SoundController.h"

namespace game {

class M12_16View : public ScreenView<CardRevealModel> {
    Ref<Animator> _gachaAnimator;
    Ref<Object> _shakeRoot;
    Ref<CardPortrait> _card;
    Ref<MosaicPicture> _mosaic;
    Ref<Picture> _light;  // the card once more, as light
    Ref<Picture> _unitLogo;
    Ref<CardTitle> _title;
    Ref<SpeechBalloon> _textSRVoiceLine;
    Ref<Object> _new, _rare;
    Ref<Object> _toNew, _toEnd;  // what skipping leads to
    FIELDS(M12_16View, (SceneView), _gachaAnimator, _shakeRoot, _card, _mosaic, _light, _unitLogo, _title,
           _textSRVoiceLine, _new, _rare, _toNew, _toEnd)
    METHODS(M12_16View, SceneView, OnClickSkip, OnClickSkipTillNextFirst, PlayUnitLogo, SetMosaic, MinorShake,
            MajorShake, Speak, PlaySe, OnCardEnd)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { ShowCard(); }
    void OnDisable() override { _model->GetSoundController()->StopAllVoice(); }

    void ShowCard();
    void OnClickSkip();
    void OnClickSkipTillNextFirst();
    Task<> Finish();
    void FallSilent();  // whoever is here leaves

    // ---- Moments of the clip
    void PlayUnitLogo() { PlaySe(_model->Card().unitSound); }
    void SetMosaic(int squares);
    void MinorShake() { Shake({7, 10}, 4); }
    void MajorShake() { Shake({30, 54}, 15); }
    void Speak();
    void PlaySe(const std::string& cue);
    void OnCardEnd();

    void Shake(Vec2 strength, int swings);

    std::vector<SpritePtr> _pictures;  // loaded ahead: nobody waits for a card
    bool _hasSpoken = false;
    bool _isFinished = false;
};

}  // namespace game
