// The stories' words for tours:
//
//   read                  # taps like somebody who reads fast: to the next choice, or to the end
//   read "Thank you!"     # to that line
#include "engine/core/World.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Button.h"
#include "game/Installer.h"
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

constexpr double betweenTaps = 0.3, longestEpisode = 900;  // seconds

bool IsAt(const AdvEngine& engine, const std::string& line) {
    const AdvPage& page = engine.Page();
    return !line.empty() && !page.IsSendChar() && page.TextData().noTagText.find(line) != std::string::npos;
}

Task<> Read(std::string line) {
    const World& world = World::Current();
    const double latest = world.time.now + longestEpisode;
    while (Scene* scene = world.FindScene("M90_01")) {
        const AdvEngine& engine = scene->container.Get<AdvEngine>();
        if (IsAt(engine, line)) co_return;
        const bool isEnd = engine.SelectionManager().IsWaitInput() || engine.IsEndScenario();
        if (isEnd && line.empty()) co_return;
        if (isEnd) throw std::runtime_error("nobody says \"" + line + "\"");
        if (world.time.now > latest) throw std::runtime_error("the episode doesn't come to its end");
        if (const Object* page = world.FindByName("page")) page->Get<Button>()->Click();
        co_await Seconds(betweenTaps);
    }
}

const Installer installer([](Container&) {
    Tour::AddVerb("read", [](const Tour::Words& words) { return Read(words.empty() ? "" : words[0]); });
});

}  // namespace

}  // namespace game
