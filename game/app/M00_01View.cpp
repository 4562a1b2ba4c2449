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
    const std::vector<Task<>> starting{_boot->InitializeLocalizationAsync(),
                                       _soundInitializer->WaitUntilInitializedAsync(DestroyToken())};
    try {
        co_await WhenAll(starting);
    } catch (const Cancelled&) {
        throw;  // this root is gone already
    } catch (...) {
        // Without its texts or its sound the game is poorer, but it starts.
        ReportFailure("the start of texts and sound", std::current_exception());
    }
    _boot->OnSoundInitialized();
    if (const auto instead = std::exchange(takeOver, nullptr)) co_return instead();
    const Ref<Scene> first = co_await World::Current().LoadScene(firstScreen.Name());
    World::Current().SetActiveScene(*first);
}

}  // namespace game
