// The game without a player. For tours:
//
//   autoplay 60        # presses whatever a finger could press, for so many seconds of game time, and plays the songs
//
// It fails with the first error in the log, and when there is nothing to press any more.
#include <mutex>

#include "engine/core/Chance.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/menu/debug/DebugAutoPlay.h"
#include "game/play/ScriptedFingers.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

namespace {

constexpr double longestWait = 200;  // with nothing to press for longer than a song, the game has come to a dead end

// It ends with all other scenes when the game starts anew.
DebugAutoPlay& FindPlayer() {
    World& world = World::Current();
    constexpr const char* name = "AutoPlay";
    if (const Scene* scene = world.FindScene(name)) return *scene->Roots().front()->Get<DebugAutoPlay>();
    constexpr std::string_view xml = R"(<DebugAutoPlay autoPlay="true"><command DelayMs="200"/></DebugAutoPlay>)";
    return *engine::BuildObject(xml, world.CreateScene(name)).Get<DebugAutoPlay>();
}

// Some play well, some don't; half of them can't pause, or hardly a song would come to its end.
void LendFingers(InGameController& play) {
    if (play.GetObject().Get<ScriptedFingers>()) return;
    const auto skills = EnumNames(static_cast<FingerSkill*>(nullptr));
    const auto chance = size_t(engine::Chance()());
    play.GetObject().Add<ScriptedFingers>().skill = skills[chance / 2 % skills.size()].value;
    play.GetObject().Find("pause")->SetActive(chance % 2 == 0);
}

// The first error since it was made.
class ErrorWatch {
  public:
    ErrorWatch() {
        engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
            const std::lock_guard lock(_mutex);
            if (level == engine::LogLevel::Error && _error.empty()) _error = text;
        });
    }
    ~ErrorWatch() { engine::SetLogSink(nullptr); }
    void ThrowIfAny() {
        const std::lock_guard lock(_mutex);
        if (!_error.empty()) throw std::runtime_error("the log has an error: " + _error);
    }

  private:
    std::mutex _mutex;
    std::string _error;
};

Task<> PlayAlone(Container& services, double seconds) {
    ErrorWatch errors;
    const Ref<InGameController>& play = services.Get<G91_02Model>().play;
    const double end = World::Current().time.now + seconds;
    while (World::Current().time.now < end) {
        errors.ThrowIfAny();
        if (World::Current().time.now > FindPlayer().PressedAt() + longestWait)
            throw std::runtime_error("there is nothing to press any more");
        if (play) LendFingers(*play);
        co_await NextFrame();
    }
    co_await World::Current().UnloadScene("AutoPlay");
}

const Installer installer([](Container& services) {
    Tour::AddVerb(
        "autoplay", [&services](const Tour::Words& words) { return PlayAlone(services, std::stod(words.at(0))); },
        std::numeric_limits<double>::infinity());
});

}  // namespace

}  // namespace game
