// The window with its picture and raw input, or the same without a display.
#pragma once

#include "engine/core/Math.h"
#include "engine/render/Image.h"

namespace engine {

// clang-format off
enum class Key {
    Other, Escape, Enter, Backspace, Delete, Tab, Space, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
};
// clang-format on

// What the system reported, in order. Positions are window pixels from the bottom left.
struct InputEvent {
    enum Kind { FingerDown, FingerMove, FingerUp, Wheel, KeyDown, KeyUp, Text, Composition };
    Kind kind;
    double time = 0;  // seconds on the steady clock when it happened
    int finger = 0;   // 0..9, free again after FingerUp; the mouse's left button is a finger too
    Vec2 position{0};
    Vec2 wheel{0};  // notches; up and right are positive
    Key key = Key::Other;
    bool shift = false, control = false, repeated = false;
    bool cancelled = false;  // FingerUp: taken away by the system, not lifted by the player
    std::string text{};      // Text: typed or pasted by the system; Composition: what is still being composed
};

struct ScreenOptions {
    std::string title = "Vantrel";
    int width = 0, height = 0;   // 0: 1080 x 1920, in a window scaled to fit the desktop
    bool headless = false;       // no window; a frame is drawn only if something looks at it
    bool takesPictures = false;  // headless: the driver loads beside what the program does first
    bool verticalSync = true;
    bool drawsFine = false;  // also where the processor draws by itself, however long it takes
};

class Screen {
  public:
    // Throws std::runtime_error when there is no display or no OpenGL ES 3.
    explicit Screen(const ScreenOptions& options = {});
    ~Screen();
    Screen(const Screen&) = delete;

    // Tells why there will be no screen, in a box of the system's, and waits until it's closed.
    static void ShowError(const std::string& text);

    // The one that is open, or none.
    static Screen* Current();

    // Reads what happened since the last call: Input() and the states below.
    void Update();
    const std::vector<InputEvent>& Input() const;
    // Adds an event to the next Update, as if the system had sent it (scripted fingers).
    void Simulate(InputEvent event);

    Vec2 Size() const;  // pixels
    void Resize(int width, int height);
    // The whole desktop, or back to the window of before. Phones know nothing else.
    void SetFullScreen(bool isFull);
    bool IsFullScreen() const;
    float Dpi() const;
    Box SafeArea() const;  // pixels free of notches and system bars
    bool HasFocus() const;
    bool IsPaused() const;  // minimised, hidden or put to the background
    bool WantsToQuit() const;
    bool IsHeadless() const;
    bool HasKeys() const;  // real ones, not those that a phone shows
    // There is time for what makes pictures finer. False where the processor draws by itself. Known from the first
    // drawing on.
    bool DrawsFine() const;

    // While open, typed text arrives as Text and Composition; the system's candidates stand beside `area`.
    void OpenKeyboard(Box area);
    void CloseKeyboard();

    // Ends the frame: shows what was drawn. Waits for the display if vertical sync is on.
    void Present();
    // The picture as drawn so far in this frame.
    Image Capture();
    // Writes this frame as PNG when it is presented: headless before Present returns, else beside the game.
    void SaveShot(const std::filesystem::path& file);

    // Gives the graphics context away and makes a new one, as a phone may do at any time. Textures,
    // batches and render textures restore themselves when they are next drawn.
    void LoseContext();

    struct State;  // for engine/render

  private:
    std::unique_ptr<State> _state;
};

}  // namespace engine
