// Joins canvases, fingers and keys with the frame. The program has one:
//
//   Screen screen(options);  World world;  Ui ui(world);
//   for (;;) { screen.Update(); world.Step(seconds); screen.Present(); }
#pragma once

#include "engine/core/World.h"
#include "engine/render/Draw.h"
#include "engine/render/Screen.h"
#include "engine/ui/Control.h"

namespace engine {

// Rules of the fingers:
//  - One press at a time, owned by its finger; other fingers reach only those who read the raw touches.
//  - A finger meets the front-most item at its point. The nearest object around it that takes clicks gets
//    the press; a click needs the release on the same one, so whatever covers it meanwhile prevents it.
//  - Moving far enough starts a drag for the nearest control around that takes it; the click is then off.
class Ui : public Tracked {
  public:
    explicit Ui(World& world);
    ~Ui();
    static Ui& Current();
    static bool Exists();

    // Window pixels. Without a screen (in tests) what was set here.
    Vec2 WindowSize() const;
    Box SafeArea() const;
    void SetWindow(Vec2 size, std::optional<Box> safeArea = {});
    // The canvases have taken the window's new size: for what gives others their place in it.
    Event<> Resizing;
    // Everything has its place in it: for what shows as much as there is room for.
    Event<> Resized;

    // The window is clear: what stands behind all cameras and canvases draws itself, such as the stage of a play.
    Event<> DrawGround;
    // Lays everything out now instead of before the next drawing.
    void Layout();

    // An event as if the system had sent it, handled in the next frame. Without a time of its own it happens now.
    void Simulate(InputEvent event);
    void Handle(const InputEvent& event);

    // What lies at the point, the front-most first: over the window, then in the world as the cameras show it.
    std::vector<CanvasItem*> FindHits(Vec2 windowPoint) const;
    // The control that a tap at the point would click, or none.
    Control* FindClickTarget(Vec2 windowPoint) const;
    // The control that the finger is holding.
    Control* Pressed() const { return _press.control.Get(); }

    // Every finger that is put down, moved or lifted, whatever it meets.
    Event<const InputEvent&> Touched;
    // Keys that no input field takes: Escape is the back key.
    Event<const InputEvent&> KeyPressed;
    // Plays "sheet/cue"; the game's sound joins here.
    std::function<void(const std::string& cue)> playSound;
    void PlaySound(const std::string& cue) const;

    // Who gets typed text and keys: the input field that was tapped last.
    void SetKeyTarget(Control* control);
    Control* KeyTarget() const { return _keyTarget.Get(); }

  private:
    struct Press {
        Ref<Control> control;  // gets press, release and click
        Ref<Control> drag;     // gets the drag, once there is one
        Ref<CanvasItem> hit;
        Pointer pointer;
        bool held = false;
        bool inside = false;
        bool dragging = false;
    };

    void PutDown(const InputEvent& event);
    void Move(const InputEvent& event);
    void LiftUp(const InputEvent& event);
    void EndPress();
    void Wheel(const InputEvent& event);
    void ReadInput();
    void Draw();

    World& _world;
    Vec2 _size{1080, 1920};
    std::optional<Box> _safeArea;
    Vec2 _fittedSize{0};
    Press _press;
    Ref<Control> _keyTarget;
    unsigned _keyChoices = 0;  // how often one was named, be it the same
    std::vector<InputEvent> _simulated, _handling;
};

}  // namespace engine
