#include "engine/core/World.h"

#include "engine/core/Log.h"

namespace engine {

namespace {
World* currentWorld = nullptr;
}  // namespace

World::World() : services(nullptr) {
    if (currentWorld) throw std::logic_error("there is a world already");
    currentWorld = this;
}

World::~World() {
    _quitting = true;
    _ended.clear();
    while (!_scenes.empty()) {
        _scenes.back()->container.Clear();
        _scenes.pop_back();
    }
    _taskPolls.CancelAll();
    for (WaitList& waits : _phaseWaits) waits.CancelAll();
    detail::OpenCompletion::CancelAll();
    services.Clear();
    currentWorld = nullptr;
}

World& World::Current() {
    if (!currentWorld) throw std::logic_error("there is no world");
    return *currentWorld;
}

// ---- The frame

void World::Step(float seconds) {
    Run(Phase::Platform);

    ++time.frame;
    time.unscaledDelta = seconds;
    time.unscaledNow += seconds;
    time.delta = seconds * time.scale;
    time.now += time.delta;

    Run(Phase::Input);
    RunStarts();
    RunFixedSteps();
    const auto ask = [](Waiter& wait) { return static_cast<detail::Poll&>(wait).Ask(); };
    _taskPolls.ResumeReady(ask);
    RunStarts();
    _updates.Run("Update", &Component::Update);
    _routinePolls.ResumeReady(ask);
    Run(Phase::Motion);
    _lateUpdates.Run("LateUpdate", &Component::LateUpdate);
    Run(Phase::Layout);
    DestroyMarked();
    Run(Phase::Draw);
    Run(Phase::EndOfFrame);
}

bool World::StepUntil(const std::function<bool()>& condition, int frames, float seconds) {
    for (int i = 0; i < frames && !condition(); ++i) Step(seconds);
    return condition();
}

void World::Run(Phase phase) {
    auto& systems = _systems[int(phase)];
    for (size_t i = 0; i < systems.size(); ++i) {
        if (systems[i].owner.IsSet() && !systems[i].owner.IsAlive()) {
            systems.erase(systems.begin() + i--);
            continue;
        }
        std::function<void()> work = std::move(systems[i].work);  // others may join and move the list
        try {
            work();
        } catch (...) {
            ReportFailingStep("a part of the frame", std::current_exception());
        }
        systems[i].work = std::move(work);
    }
    _phaseWaits[int(phase)].ResumeReady([](Waiter&) { return true; });
}

void World::At(Phase phase, const Tracked* owner, std::function<void()> work) {
    _systems[int(phase)].push_back({LifeRef(owner), std::move(work)});
}

void World::RunStarts() {
    while (!_starts.empty()) {
        std::swap(_starts, _starting);
        for (const Ref<Component>& component : _starting) {
            if (!component) continue;
            component->_startQueued = false;
            if (!component->_live) continue;  // queued again when it becomes active
            component->_started = true;
            Guarded(ClassName(*component) + ".Start", [&] { component->Start(); });
        }
        _starting.clear();
    }
}

void World::RunFixedSteps() {
    for (_fixedRest += time.delta; _fixedRest >= FixedSeconds; _fixedRest -= FixedSeconds)
        _fixedSteps.Run("FixedStep", &Component::FixedStep);
}

void StepList::Remove(Component& component) {
    // Those that came last mostly go first, such as the rows of a list.
    const auto found = std::find(_components.rbegin(), _components.rend(), &component);
    if (found == _components.rend()) return;
    *found = nullptr;
    _hasGaps = true;
}

void StepList::Run(const char* what, void (Component::*step)()) {
    const size_t count = _components.size();  // who becomes active meanwhile begins next time
    for (size_t i = 0; i < count; ++i) {
        Component* component = _components[i];
        if (!component) continue;
        try {
            (component->*step)();
        } catch (...) {
            ReportFailingStep(ClassName(*component) + "." + what, std::current_exception());
        }
        if (_components[i] && !(component->_steps & _bit)) {
            _components[i] = nullptr;
            _hasGaps = true;
        }
    }
    if (std::exchange(_hasGaps, false)) std::erase(_components, nullptr);
}

void World::DestroyMarked() {
    while (!_destroyed.empty()) {
        const auto marked = std::exchange(_destroyed, {});
        for (const Ref<Object>& object : marked)
            if (object) object->DestroyNow();
    }
    if (!_ended.empty()) std::exchange(_ended, {}).clear();
}

// ---- Scenes

Scene::~Scene() {
    for (size_t i = 0; i < _roots.size(); ++i) _roots[i]->RunDestroy();
    _roots.clear();
}

Object& Scene::AddRoot(std::string name) {
    _roots.push_back(std::make_unique<Object>(*this, nullptr, std::move(name)));
    return *_roots.back();
}

Scene& World::CreateScene(std::string name) {
    Container* around = containerAround ? containerAround(name) : nullptr;
    _scenes.push_back(std::make_unique<Scene>(std::move(name), around ? around : &services));
    if (!_activeScene) _activeScene = *_scenes.back();
    return *_scenes.back();
}

Task<Ref<Scene>> World::LoadScene(std::string name) {
    co_await FrameStart();
    Scene& scene = CreateScene(name);
    std::exception_ptr error;
    try {
        BuildScope building;
        buildScene(scene);
    } catch (...) {
        error = std::current_exception();
    }
    if (error) {
        std::erase_if(_scenes, [&](auto& each) { return each.get() == &scene; });
        std::rethrow_exception(error);
    }
    co_return Ref<Scene>(scene);
}

Task<> World::UnloadScene(std::string name) {
    co_await FrameStart();
    const Scene* scene = FindScene(name);
    const auto found = std::ranges::find(_scenes, scene, &std::unique_ptr<Scene>::get);
    if (found == _scenes.end()) co_return;
    const std::unique_ptr<Scene> unloaded = std::move(*found);
    _scenes.erase(found);
}

Scene* World::FindScene(std::string_view name) const {
    for (auto& scene : _scenes)
        if (scene->Name() == name) return scene.get();
    return nullptr;
}

std::vector<Scene*> World::Scenes() const {
    std::vector<Scene*> scenes;
    for (auto& scene : _scenes) scenes.push_back(scene.get());
    return scenes;
}

namespace {
template <class Test>
Object* FindActive(const std::vector<Scene*>& scenes, Test test) {
    const Object* found = nullptr;
    for (Scene* scene : scenes)
        for (auto& root : scene->Roots())
            root->Visit([&](const Object& object) {
                if (!found && object.IsActive() && test(object)) found = &object;
            });
    return const_cast<Object*>(found);
}
}  // namespace

Object* World::FindByTag(std::string_view tag) const {
    return FindActive(Scenes(), [&](const Object& object) { return object.tag == tag; });
}

Object* World::FindByName(std::string_view name) const {
    return FindActive(Scenes(), [&](const Object& object) { return object.name == name; });
}

// ---- The application

void World::TellAll(void (Component::*hook)(bool), bool value) {
    for (Component* component : FindAll<Component>())
        Guarded(ClassName(*component), [&] { (component->*hook)(value); });
}

void World::SetFocus(bool focused) {
    if (std::exchange(_focused, focused) != focused) TellAll(&Component::OnAppFocus, focused);
}

void World::SetPaused(bool paused) {
    if (std::exchange(_paused, paused) != paused) TellAll(&Component::OnAppPause, paused);
}

void World::Quit() {
    if (std::exchange(_quitting, true)) return;
    for (Component* component : FindAll<Component>())
        Guarded(ClassName(*component) + ".OnAppQuit", [&] { component->OnAppQuit(); });
}

}  // namespace engine
