// The stamps of the day, one bonus after the other. A tap doesn't wait for them, the next one goes on.
#pragma once

#include "engine/core/TemplatePool.h"
#include "game/app/SceneView.h"
#include "game/menu/home/M19_02RewardIcon.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/SpeechBalloon.h"
#include "game/menu/parts/WebPicture.h"

namespace game {

class M19_02View : public ScreenView<LoginBonusModel> {
    Ref<Text> _textTitle, _textPeriod;
    Ref<Object> _periodObject, _banner, _tapToNextObject;
    Ref<WebPicture> _imageBanner;
    std::vector<Ref<Object>> _bgObjects;
    Ref<M19_02RewardIcon> _rewardIcon;  // the pattern of all days
    Ref<CardPortrait> _portrait;
    Ref<SpeechBalloon> _speechBalloon;
    FIELDS(M19_02View, (SceneView), _textTitle, _textPeriod, _periodObject, _banner, _tapToNextObject, _imageBanner,
           _bgObjects, _rewardIcon, _portrait, _speechBalloon)
    METHODS(M19_02View, SceneView, OnScreenTapped)

    enum class PlayState { Initialize, EnableSkip, End };

    void Wake() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;

    // Receives the bonus and shows what it is.
    Task<> ShowCurrentBonusAsync();
    Task<> PlayBonusAsync();
    Task<> Pause(double seconds);
    void OnScreenTapped();
    Task<> ShowNext();

    std::optional<TemplatePool<M19_02RewardIcon>> _icons;
    std::vector<Ref<M19_02RewardIcon>> _days;
    PlayState _state = PlayState::Initialize;
    bool _isReceived = false, _isSkipped = false;
};

}  // namespace game
