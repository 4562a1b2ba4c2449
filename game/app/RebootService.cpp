#include "game/app/RebootService.h"

#include "engine/core/World.h"
#include "game/app/DialogSystem.h"
#include "game/app/M00_01View.h"
#include "game/app/ScreenContext.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> RebootService::RebootAsync() {
    _context->IsTransitionLocked = true;  // no new change of screens; a running one ends first
    _server->CancelAll();                 // whoever waits for an answer, or for the dialog about it, holds the input
    _dialogs->ClearAll();
    FadeOutBlackAsync(0.25f);  // nobody sees the screens go one by one
    co_await WaitUntilInputUnblockedAsync();
    co_await GetSoundController()->StopBgm();
    World& world = World::Current();
    for (const Scene* scene : world.Scenes()) {
        const std::string name = scene->Name();
        co_await world.UnloadScene(name);
    }
    GetSoundController()->StopAllSe();
    GetSoundController()->StopAllVoice();
    _context->Reset();
    _shared->Reset();
    M00_01View::takeOver = [this] { NavigateAsync("M01_01"); };
    const Ref<Scene> root = co_await world.LoadScene("M00_01");
    world.SetActiveScene(*root);
}

}  // namespace game
