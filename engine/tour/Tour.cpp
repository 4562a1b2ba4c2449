#include "engine/tour/Tour.h"

#include <map>
#include <optional>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/Pictures.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {

constexpr double patienceSeconds = 30;  // of game time, before a wait has failed

struct Condition {
    std::function<bool(const Tour::Words&)> holds;
    double patience;
};

struct Verb {
    std::function<Task<>(Tour::Words)> run;
    double patience;
};

std::map<std::string, Verb>& Verbs() {
    static std::map<std::string, Verb> verbs;
    return verbs;
}
std::map<std::string, Condition>& Conditions() {
    static std::map<std::string, Condition> conditions;
    return conditions;
}

Tour::Words SplitWords(std::string_view line) {
    Tour::Words words;
    for (size_t i = 0; i < line.size();) {
        if (line[i] == ' ' || line[i] == '\t') {
            ++i;
        } else if (line[i] == '#') {
            break;
        } else if (line[i] == '"') {
            const size_t end = line.find('"', i + 1);
            if (end == line.npos) throw std::runtime_error("a quote is not closed");
            words.emplace_back(line.substr(i + 1, end - i - 1));
            i = end + 1;
        } else {
            const size_t end = std::min(line.find_first_of(" \t", i), line.size());
            words.emplace_back(line.substr(i, end - i));
            i = end;
        }
    }
    return words;
}

bool IsShown(const CanvasItem& item) {
    return item.IsActiveAndEnabled() && CanvasGroup::AlphaOf(item.GetObject()) >= 0.5f;
}

bool IsSeen(const CanvasItem& item) {
    const Box window{{0, 0}, Ui::Current().WindowSize()};
    return IsShown(item) && window.Contains(item.WindowArea().Center());
}

// The thing with that text or name that lies in front.
CanvasItem* FindSeen(const std::string& wanted, bool (*isFound)(const CanvasItem&) = IsSeen) {
    Ui::Current().Layout();  // what has just appeared stands where it will be drawn
    CanvasItem* found = nullptr;
    for (Canvas* canvas : Canvas::Active())
        canvas->GetObject().Visit([&](const Object& object) {
            for (auto& component : object.Components()) {
                auto* item = dynamic_cast<CanvasItem*>(component.get());
                if (!item || !isFound(*item)) continue;
                const auto* text = dynamic_cast<Text*>(item);
                if (object.name == wanted || (text && text->GetText() == wanted)) found = item;
            }
        });
    return found;
}

// False when the patience is over first.
Task<bool> ComesTrue(std::function<bool()> condition, double patience = patienceSeconds) {
    const double latest = World::Current().time.now + patience;
    bool isTrue = false;
    co_await Until([&] { return (isTrue = condition()) || World::Current().time.now > latest; });
    co_return isTrue;
}

Task<CanvasItem*> WaitForItem(std::string wanted) {
    const Task<bool> appears = ComesTrue([&] { return FindSeen(wanted) != nullptr; });
    if (!co_await appears) throw std::runtime_error("there is no '" + wanted + "'");
    co_return FindSeen(wanted);
}

void Touch(InputEvent::Kind kind, Vec2 position, int finger = 0) {
    InputEvent event{};
    event.kind = kind;
    event.position = position;
    event.finger = finger;
    Ui::Current().Simulate(event);
}

Task<> TapAt(Vec2 position, int frames) {
    Touch(InputEvent::FingerDown, position);
    co_await NextFrame(frames);
    Touch(InputEvent::FingerUp, position);
    co_await NextFrame(2);
}

float Number(const std::string& word) {
    size_t read = 0;
    const float number = std::stof(word, &read);
    if (read != word.size()) throw std::runtime_error("'" + word + "' is no number");
    return number;
}

bool IsFree(const CanvasItem& item) {
    const Control* control = Ui::Current().FindClickTarget(item.WindowArea().Center());
    return control && control == item.GetInParent<Control>() && control->IsInteractable();
}

// Why it isn't free: who wrote the tour has to know what to close, or what to tap instead.
std::string WhyNotFree(const CanvasItem& item) {
    const Control* control = item.GetInParent<Control>();
    const auto hits = Ui::Current().FindHits(item.WindowArea().Center());
    if (!control || hits.empty()) return "it is no button";
    const Object& front = hits[0]->GetObject();
    for (const Object* object = &front; object; object = object->Parent())
        if (object == &control->GetObject())
            return control->IsInteractable() ? "it is no button" : "it is switched off";
    std::string texts;
    for (const Text* text : front.GetInChildren<Text>()) texts += " \"" + text->GetText() + "\"";
    return Join("'", front.name, "'", texts, " of ", front.GetScene().Name(), " lies over it");
}

Task<> Press(Tour::Words words, int frames) {
    if (words.size() == 2) {  // a place in units of the design
        const Vec2 window = Ui::Current().WindowSize();
        co_await TapAt({Number(words[0]) / 1080 * window.x, Number(words[1]) / 1920 * window.y}, frames);
        co_return;
    }
    // A player, too, waits until nothing covers it. Screens may come and go meanwhile.
    const std::string& wanted = words.at(0);
    CanvasItem* item = nullptr;
    const Task<bool> frees = ComesTrue([&] { return (item = FindSeen(wanted)) && IsFree(*item); });
    if (!co_await frees)
        throw std::runtime_error(item ? "'" + wanted + "' can't be tapped: " + WhyNotFree(*item)
                                      : "there is no '" + wanted + "'");
    co_await TapAt(item->WindowArea().Center(), frames);
}

// To the top of the page that it is on, as far as that goes.
Task<> ScrollTo(std::string wanted) {
    const CanvasItem* item = FindSeen(wanted, IsShown);
    ScrollView* page = item ? item->GetInParent<ScrollView>() : nullptr;
    if (!page) throw std::runtime_error("there is no page with '" + wanted + "'");
    constexpr float margin = 64, seconds = 0.3f;
    const Transform &view = page->GetObject().transform, &place = item->GetObject().transform;
    const float top = view.ToLocal(place.ToWorld(Vec3(place.Rect().max, 0))).y + margin;
    page->ScrollTo(page->Position() + Vec2(0, view.Rect().max.y - top), seconds);
    co_await Delay(seconds * 1000 + 100);
}

Task<> Scroll(Tour::Words words) {
    if (words.size() == 1) {
        co_await ScrollTo(words[0]);
        co_return;
    }
    const CanvasItem* item = co_await WaitForItem(words.at(0));
    const Vec2 start = item->WindowArea().Center();
    const Vec2 window = Ui::Current().WindowSize();
    const float scale = std::min(window.x / 1080, window.y / 1920);
    const Vec2 way = Vec2(Number(words.at(1)), Number(words.at(2))) * scale;
    constexpr int steps = 20;
    Touch(InputEvent::FingerDown, start);
    for (int i = 1; i <= steps; ++i) {
        co_await NextFrame();
        Touch(InputEvent::FingerMove, start + way * (float(i) / steps));
    }
    co_await NextFrame(6);
    Touch(InputEvent::FingerUp, start + way);
    co_await NextFrame(2);
}

Task<> PressKey(Tour::Words words) {
    static const std::map<std::string, Key> keys = {
        {"Escape", Key::Escape}, {"Enter", Key::Enter}, {"Space", Key::Space}, {"Backspace", Key::Backspace}};
    const auto key = keys.find(words.at(0));
    if (key == keys.end()) throw std::runtime_error("there is no key '" + words[0] + "'");
    for (const auto kind : {InputEvent::KeyDown, InputEvent::KeyUp}) {
        InputEvent event{};
        event.kind = kind;
        event.key = key->second;
        Ui::Current().Simulate(event);
        co_await NextFrame();
    }
}

Task<> TypeText(Tour::Words words) {
    InputEvent event{};
    event.kind = InputEvent::Text;
    event.text = words.at(0);
    Ui::Current().Simulate(event);
    co_await NextFrame(2);
}

bool IsSwitched(const Tour::Words& words, bool on) {
    const CanvasItem* item = FindSeen(words.at(0));
    const Toggle* toggle = item ? item->GetInParent<Toggle>() : nullptr;
    return toggle && toggle->IsOn() == on;
}

Task<> ResizeWindow(Tour::Words words) {
    co_await NextFrame();  // a shot before it is written first
    Screen::Current()->Resize(int(Number(words.at(0))), int(Number(words.at(1))));
    co_await NextFrame(2);
}

Task<> Expect(Tour::Words words) {
    const bool wantsNone = words.size() > 1 && words[0] == "no";
    const std::string& wanted = words.back();
    if (bool(FindSeen(wanted)) == wantsNone)
        throw std::runtime_error((wantsNone ? "there is a '" : "there is no '") + wanted + "'");
    co_return;
}

}  // namespace

void Tour::AddVerb(std::string name, std::function<Task<>(Words)> run, double patience) {
    Verbs()[std::move(name)] = {std::move(run), patience};
}
void Tour::AddCondition(std::string name, std::function<bool(const Words&)> holds, double patience) {
    Conditions()[std::move(name)] = {std::move(holds), patience};
}

Tour::Tour(std::string_view text, std::string name, std::filesystem::path shots)
    : _name(std::move(name)), _shots(std::move(shots)) {
    static const bool hasVerbs = [] {
        AddVerb("tap", [](Words words) { return Press(std::move(words), 3); });
        AddVerb("hold", [](Words words) { return Press(std::move(words), 45); });
        AddVerb("scroll", Scroll);
        AddVerb("key", PressKey);
        AddVerb("type", TypeText);
        AddVerb("expect", Expect);
        AddVerb("window", ResizeWindow);
        AddCondition("on", [](const Words& words) { return IsSwitched(words, true); });
        AddCondition("off", [](const Words& words) { return IsSwitched(words, false); });
        return true;
    }();
    (void)hasVerbs;
    int line = 0;
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        const std::string_view words = text.substr(start, end - start);
        start = end + 1;
        ++line;
        Words parts = SplitWords(words);
        if (parts.empty()) continue;
        const std::string verb = parts.front();
        if (verb != "wait" && verb != "shot" && !Verbs().contains(verb))
            throw std::runtime_error(Join(_name, ":", line, ": there is no step '", verb, "'"));
        parts.erase(parts.begin());
        _steps.push_back({line, std::string(words), verb, std::move(parts)});
    }
    if (_steps.empty()) throw std::runtime_error(_name + ": a tour without steps holds nothing");
}

Task<> Tour::Run() {
    for (const Step& step : _steps) {
        try {
            co_await Do(step);
        } catch (const Cancelled&) {
            throw;
        } catch (const std::exception& error) {
            throw std::runtime_error(
                Join(_name, ":", step.line, ": ", step.text, "\n  ", error.what(), "\n  on the screen: ", Describe()));
        }
    }
}

// A step that waits for an answer nobody gives, as at a dialog, would hold the run for ever.
Task<> Finish(Task<> step, double patience) {
    const Task<bool> ends = ComesTrue([&] { return step.IsDone(); }, patience);
    if (!co_await ends) throw std::runtime_error("it did not come to an end");
    step.Result();
}

Task<> Tour::Do(Step step) {
    LogDebug("tour: ", step.text);
    if (step.verb == "wait") {
        co_await Wait(step.words);
    } else if (step.verb == "shot") {
        co_await Shoot(step.words.at(0));
    } else {
        const Verb& verb = Verbs().at(step.verb);
        co_await Finish(verb.run(step.words), verb.patience);
    }
}

Task<> Tour::Wait(Words words) {
    const std::string first = words.at(0);
    if (const auto condition = Conditions().find(first); condition != Conditions().end()) {
        words.erase(words.begin());
        const Task<bool> holds = ComesTrue([&] { return condition->second.holds(words); }, condition->second.patience);
        if (!co_await holds) throw std::runtime_error("it did not come to that");
    } else if (first == "no") {
        const Task<bool> goes = ComesTrue([&] { return !FindSeen(words.at(1)); });
        if (!co_await goes) throw std::runtime_error("it did not go away");
    } else if (first.find_first_not_of("0123456789.") == first.npos) {
        co_await Delay(Number(first) * 1000.0);
    } else {
        co_await WaitForItem(first);
    }
}

Task<> Tour::Shoot(std::string file) {
    Screen* screen = Screen::Current();
    if (!screen) throw std::runtime_error("there is no screen to take a picture of");
    Pictures::Finish();
    co_await NextFrame();  // what has just arrived is drawn
    co_await EndOfFrame();
    std::filesystem::create_directories(_shots);
    const std::filesystem::path path = _shots / file;
    screen->SaveShot(path);
    _pictures.push_back(path);
}

bool Tour::Shows(const Scene& scene) {
    bool isSeen = false;
    for (auto& root : scene.Roots())
        root->Visit([&](const Object& object) {
            for (auto& component : object.Components())
                if (const auto* drawn = dynamic_cast<Graphic*>(component.get())) isSeen = isSeen || IsSeen(*drawn);
        });
    return isSeen;
}

std::string Tour::Describe() {
    std::string seen;
    std::set<std::string> known;
    for (Canvas* canvas : Canvas::Active())
        canvas->GetObject().Visit([&](const Object& object) {
            const Text* text = object.Get<Text>();
            if (text && !text->GetText().empty() && IsSeen(*text) && known.insert(text->GetText()).second)
                seen += "\"" + text->GetText() + "\" ";
        });
    return seen.empty() ? "no text at all" : seen;
}

}  // namespace engine
