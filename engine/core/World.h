// The frame loop and everything that lives in it.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

namespace engine {

struct Time {
    uint64_t frame = 0;
    double now = 0;   // seconds of game time since the start
    float delta = 0;  // the same during the whole frame
    double unscaledNow = 0;
    float unscaledDelta = 0;
    float scale = 1;

    double Now(Clock clock) const { return clock == Clock::Game ? now : unscaledNow; }
    float Delta(Clock clock) const { return clock == Clock::Game ? delta : unscaledDelta; }
};

// The places of a frame at which other parts of the engine do their work, in this order:
//   Platform   window, finished requests and loads; flows waiting for FrameStart
//   (clocks advance)
//   Input      fingers, then pointer events and clicks
//   (Start hooks, fixed steps, tasks, Start hooks again, Update, routines)
//   Motion     tweens, animators and their events, particles
//   (LateUpdate)
//   Layout     sizes and graphics
//   (destruction)
//   Draw       cameras and canvases
//   EndOfFrame flows waiting for EndOfFrame: the frame's picture is there
enum class Phase { Platform, Input, Motion, Layout, Draw, EndOfFrame, Count };

class Scene : public Tracked {
  public:
    Scene(std::string name, Container* outer) : container(outer), _name(std::move(name)) {}
    ~Scene();

    Container container;  // services of this scene alone

    const std::string& Name() const { return _name; }
    const std::vector<std::unique_ptr<Object>>& Roots() const { return _roots; }
    Object& AddRoot(std::string name);

  private:
    friend class Object;
    std::string _name;
    std::vector<std::unique_ptr<Object>> _roots;
};

// The components whose step is run every frame, in the order in which they became active.
class StepList {
  public:
    explicit StepList(unsigned char bit) : _bit(bit) {}
    void Add(Component& component) { _components.push_back(&component); }
    void Remove(Component& component);
    void Run(const char* what, void (Component::*step)());

  private:
    std::vector<Component*> _components;
    unsigned char _bit;
    bool _hasGaps = false;
};

class World {
  public:
    World();
    ~World();
    World(const World&) = delete;
    // The one that lives; there is one at a time.
    static World& Current();

    static constexpr float FixedSeconds = 0.02f;  // of game time between two fixed steps

    Time time;
    Container services;  // as long as the process
    // The container around a scene's own; the process services where it is not set or answers none.
    std::function<Container*(const std::string& scene)> containerAround;
    // Fills a scene that is being loaded. It throws when there is no such scene.
    std::function<void(Scene& scene)> buildScene;

    // One frame. Game code sees exactly these seconds.
    void Step(float seconds);
    // For tests and tours. False when the limit is reached first.
    bool StepUntil(const std::function<bool()>& condition, int frames = 600, float seconds = 1 / 60.f);

    // Joins a phase for as long as the owner lives.
    void At(Phase phase, const Tracked* owner, std::function<void()> work);

    // ---- Scenes lie beside each other and are found by name.
    Scene& CreateScene(std::string name);
    // Its objects have run Wake and OnEnable, and nothing else, when the awaiter goes on.
    Task<Ref<Scene>> LoadScene(std::string name);
    Task<> UnloadScene(std::string name);
    Scene* FindScene(std::string_view name) const;
    std::vector<Scene*> Scenes() const;
    Scene* ActiveScene() const { return _activeScene.Get(); }
    void SetActiveScene(Scene& scene) { _activeScene = scene; }

    Object* FindByTag(std::string_view tag) const;    // active ones
    Object* FindByName(std::string_view name) const;  // active ones
    template <class T>
    std::vector<T*> FindAll(bool includeInactive = false) const {
        std::vector<T*> found;
        for (Scene* scene : Scenes())
            for (auto& root : scene->Roots())
                for (T* match : root->template GetInChildren<T>(includeInactive)) found.push_back(match);
        return found;
    }
    template <class T>
    T* FindFirst() const {
        const auto all = FindAll<T>();
        return all.empty() ? nullptr : all.front();
    }

    // ---- The application
    void SetFocus(bool focused);
    void SetPaused(bool paused);
    void Quit();
    bool HasFocus() const { return _focused; }
    bool IsPaused() const { return _paused; }  // in the background
    bool IsQuitting() const { return _quitting; }

  private:
    friend class Component;
    friend class Object;
    friend struct detail::Poll;
    friend struct detail::PhaseWait;

    struct System {
        LifeRef owner;
        std::function<void()> work;
    };

    void AddPoll(detail::Poll& poll, bool routine) { (routine ? _routinePolls : _taskPolls).Add(poll); }
    void AddPhaseWait(detail::PhaseWait& wait, Phase phase) { _phaseWaits[int(phase)].Add(wait); }
    void Run(Phase phase);
    void RunStarts();
    void RunFixedSteps();
    void DestroyMarked();
    void TellAll(void (Component::*hook)(bool), bool value);

    std::vector<std::unique_ptr<Scene>> _scenes;
    Ref<Scene> _activeScene;
    std::vector<System> _systems[int(Phase::Count)];
    WaitList _taskPolls, _routinePolls, _phaseWaits[int(Phase::Count)];
    std::vector<Ref<Component>> _starts, _starting;
    StepList _fixedSteps{1}, _updates{2}, _lateUpdates{4};
    std::vector<Ref<Object>> _destroyed;
    std::vector<std::shared_ptr<void>> _ended;  // memory of what was destroyed in this frame
    float _fixedRest = 0;
    bool _focused = true, _paused = false, _quitting = false;
};

}  // namespace engine
