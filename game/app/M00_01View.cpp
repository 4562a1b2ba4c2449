#include "game/app/M00_01View.h"

#include "engine/core/World.h"

namespace game {

void M00_01View::Wake() {
    _boot->SetScreenFade(_screenFade);
    _boot->SetInputBlocker(_inputBlocker);
    _boot->SetMenuTitle(_menuTitle);
    _boot->InitializeCameraRender(_rawImageTransition, _canvasTransition);
    _dialogs->Initialize(_dialogRoot, _dialogRootFront);
}

Task<> M00_01View::Start() {
    _adverts->Initialize();
    // Without its texts or its sound the game is poorer, but it starts.
    try {
        co_await _boot->InitializeLocalizationAsync();
        co_await _soundInitializer->WaitUntilInitializedAsync(DestroyToken());
        _boot->OnSoundInitialized();
    } catch (...) {
        ReportFailure("the start of texts and sound", std::current_exception());
    }
    const Ref<Scene> first = co_await World::Current().LoadScene(firstScreen.Name());
    World::Current().SetActiveScene(*first);
}

}  // namespace game
