#include "game/menu/debug/DebugAutoPlay.h"

#include "engine/core/Chance.h"

namespace game {

Task<> DebugAutoPlay::Start() { return _autoPlay ? Play() : Task<>(); }

Task<> DebugAutoPlay::Play() {
    const CancelToken end = DestroyToken();
    for (;;) {
        const AutoPlayCommand* command = Choose();
        co_await Delay(command ? command->DelayMs : 3000, end);
        if (!command) continue;
        if (const Scene* scene = World::Current().FindScene(command->TargetSceneName))
            PressButton(*scene, command->ButtonName);
        co_await Delay(1000, end);
    }
}

const AutoPlayCommand* DebugAutoPlay::Choose() const {
    const Scene* scene = World::Current().ActiveScene();
    std::vector<const AutoPlayCommand*> fitting;
    for (const AutoPlayCommand& command : _commands)
        if (scene && scene->Name() == command.ActiveSceneName) fitting.push_back(&command);
    return fitting.empty() ? nullptr : engine::PickAny(fitting);
}

// A button that is off stays off: no player could press it either.
std::string DebugAutoPlay::PressButton(const Scene& scene, std::string_view buttonName) {
    for (const auto& root : scene.Roots())
        for (Button* button : root->GetInChildren<Button>()) {
            const std::string name = button->GetObject().name;  // it may be gone afterwards
            if (!buttonName.empty() && name != buttonName) continue;
            button->Click();
            return name;
        }
    return "";
}

}  // namespace game
