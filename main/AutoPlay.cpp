// The game without a player. For tours:
//
//   autoplay 60        # presses whatever a finger could press, for so many seconds of game time, and plays the songs
//
// It fails with the first error in the log, and when nothing new comes to be seen any more. VANTREL_DEBUG=1 shows what
// is pressed.
#include <mutex>
#include <set>

#include "engine/core/Chance.h"
#include "engine/core/Log.h"
#include "engine/tour/Tour.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/app/ScreenPresenter.h"
#include "game/play/ScriptedFingers.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

namespace {

constexpr double pause = 1.2;        // between two presses
constexpr double longestWait = 200;  // for something new on a screen: longer than a song

bool IsInReach(const Control& control) {
    const Vec2 middle = control.WindowArea().Center();
    return control.IsInteractable() && Box{{0, 0}, Ui::Current().WindowSize()}.Contains(middle) &&
           Ui::Current().FindClickTarget(middle) == &control;
}

void Write(InputField& field) {
    field.Select();
    Ui::Current().Simulate({.kind = InputEvent::Text, .text = "Robin 7"});
    Ui::Current().Simulate({.kind = InputEvent::KeyDown, .key = Key::Enter});
}

// Picks a name first: otherwise it would hardly ever leave a long list.
void PressAnything() {
    std::map<std::string, std::vector<Control*>> byName;  // numbers at its end tell rows apart
    for (Control* control : World::Current().FindAll<Control>()) {
        const std::string& name = control->GetObject().name;
        const bool endsGame = name == "delete";  // of the player with all that he has
        if (!endsGame && IsInReach(*control))
            byName[name.substr(0, name.find_last_not_of("0123456789") + 1)].push_back(control);
    }
    if (byName.empty()) return;
    Control* control = engine::PickAny(engine::PickAny(byName).second);
    engine::LogDebug("autoplay: ", control->GetScene().Name(), ", ", control->GetObject().name);
    if (auto* button = dynamic_cast<Button*>(control)) button->Click();
    else if (auto* field = dynamic_cast<InputField*>(control)) Write(*field);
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

// Fails at a dead end: whatever is pressed there shows what was there before.
class ProgressWatch {
  public:
    void Look(const SceneId& screen) {
        const double now = World::Current().time.now;
        if (std::exchange(_screen, screen) != screen) _seen.clear();
        std::string texts = Tour::Describe();
        std::erase_if(texts, [](char letter) { return letter >= '0' && letter <= '9'; });  // clocks always move
        if (_seen.insert(std::move(texts)).second) _lastNews = now;
        if (now > _lastNews + longestWait) throw std::runtime_error("there is no way on from " + screen.Name());
    }

  private:
    SceneId _screen;
    std::set<std::string> _seen;  // since the screen was entered
    double _lastNews = 0;
};

Task<> PlayAlone(Container& services, double seconds) {
    ErrorWatch errors;
    ProgressWatch progress;
    const Ref<InGameController>& play = services.Get<G91_02Model>().play;
    const ScreenPresenter& screens = services.Get<ScreenPresenter>();
    const engine::Time& time = World::Current().time;
    const double end = time.now + seconds;
    double nextPress = 0;
    while (time.now < end) {
        errors.ThrowIfAny();
        if (play) LendFingers(*play);
        if (time.now >= nextPress) {
            progress.Look(screens.GetCurrentSceneId());
            PressAnything();
            nextPress = time.now + pause;
        }
        co_await NextFrame();
    }
}

const Installer installer([](Container& services) {
    Tour::AddVerb(
        "autoplay", [&services](const Tour::Words& words) { return PlayAlone(services, std::stod(words.at(0))); },
        std::numeric_limits<double>::infinity());
});

}  // namespace

}  // namespace game
