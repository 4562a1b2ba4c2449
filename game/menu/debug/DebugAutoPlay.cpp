#include "game/menu/debug/DebugAutoPlay.h"

#include "engine/core/Chance.h"
#include "engine/core/Log.h"
#include "engine/ui/Ui.h"

namespace game {

namespace {

size_t PickAny(size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(engine::Chance()); }

template <class Each>
Each* PickAny(const std::vector<Each*>& all) {
    return all.empty() ? nullptr : all[PickAny(all.size())];
}

}  // namespace

Task<> DebugAutoPlay::Start() { return _autoPlay ? Play() : Task<>(); }

Task<> DebugAutoPlay::Play() {
    const CancelToken end = DestroyToken();
    for (;;) {
        const AutoPlayCommand* command = Choose();
        co_await Delay(command ? command->DelayMs : 3000, end);
        if (!command) continue;
        if (!Follow(*command).empty()) _pressedAt = World::Current().time.now;
        co_await Delay(1000, end);
    }
}

const AutoPlayCommand* DebugAutoPlay::Choose() const {
    const Scene* scene = World::Current().ActiveScene();
    std::vector<const AutoPlayCommand*> fitting;
    for (const AutoPlayCommand& command : _commands)
        if (command.ActiveSceneName.empty() || (scene && scene->Name() == command.ActiveSceneName))
            fitting.push_back(&command);
    return PickAny(fitting);
}

std::string DebugAutoPlay::Follow(const AutoPlayCommand& command) {
    if (command.TargetSceneName.empty()) return PressAnyButton();
    const Scene* scene = World::Current().FindScene(command.TargetSceneName);
    return scene ? PressButton(*scene, command.ButtonName) : "";
}

// A button that is off stays off: no player could press it either.
std::string DebugAutoPlay::PressButton(const Scene& scene, std::string_view buttonName) {
    for (const auto& root : scene.Roots())
        for (Button* button : root->GetInChildren<Button>())
            if (buttonName.empty() || button->GetObject().name == buttonName) return Press(*button);
    return "";
}

// Picks a name first: otherwise it would hardly ever leave a long list.
std::string DebugAutoPlay::PressAnyButton() {
    std::map<std::string, std::vector<Button*>> byName;  // numbers at its end tell rows apart
    for (Button* button : World::Current().FindAll<Button>()) {
        const std::string& name = button->GetObject().name;
        if (button->IsInteractable() && Ui::Current().FindClickTarget(button->WindowArea().Center()) == button)
            byName[name.substr(0, name.find_last_not_of("0123456789") + 1)].push_back(button);
    }
    if (byName.empty()) return "";
    return Press(*PickAny(std::next(byName.begin(), PickAny(byName.size()))->second));
}

std::string DebugAutoPlay::Press(Button& button) {
    const std::string name = button.GetObject().name;  // it may be gone afterwards
    LogDebug("autoplay: ", button.GetScene().Name(), ", ", name);
    button.Click();
    return name;
}

}  // namespace game
