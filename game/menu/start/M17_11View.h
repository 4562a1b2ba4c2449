// After the first live: asks for all the content that is still missing.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardPortrait.h"
#include "game/menu/parts/SpeechBalloon.h"
#include "game/menu/start/StartModel.h"
#include "game/server/AssetDownloadService.h"

namespace game {

class M17_11View : public ScreenView<StartModel> {
    Ref<CardPortrait> _portrait;
    Ref<SpeechBalloon> _speechBalloon;
    FIELDS(M17_11View, (SceneView), _portrait, _speechBalloon)

    void PlatformOnEnable() override;
    void PlatformOnAnimInCompleted() override { Ask(); }
    // Who doesn't want to now comes back here from the title.
    Task<> Ask();

    Inject<AssetDownloadService> _downloads;
};

}  // namespace game
