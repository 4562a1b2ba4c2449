// An episode is read here.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/stories/StoryScreenModel.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/text/TextMeshNovelText.h"

namespace game {

class M90_01View : public ScreenView<StoryScreenModel> {
    Ref<TextMeshNovelText> _line, _name;
    FIELDS(M90_01View, (SceneView), _line, _name)
    METHODS(M90_01View, SceneView, OnClickPage)

    Task<> Start() override;
    void Update() override;
    void OnAppPause(bool isPaused) override {
        if (isPaused) _engine->WriteOnQuit();
    }
    void OnAppQuit() override { _engine->WriteOnQuit(); }
    void OnClickPage();

    Inject<AdvEngine> _engine;
};

}  // namespace game
