#include "engine/render/Screen.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <wayland-client.h>

#include <chrono>
#include <fstream>
#include <future>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/SteadySeconds.h"
#include "engine/render/Gl.h"
#include "engine/render/SideContext.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr int designWidth = 1080, designHeight = 1920;
constexpr int smallest = 100;  // web pages fail in windows of a few pixels
constexpr float usualDpi = 96;

// The design, scaled to fit that display.
SDL_Point SizeOn(int display) {
    SDL_Rect desktop{0, 0, designWidth, designHeight};
    SDL_GetDisplayUsableBounds(display, &desktop);
    constexpr float roomForTitleBar = 0.94f;
    const float scale = std::min({1.0f, desktop.h * roomForTitleBar / designHeight, float(desktop.w) / designWidth});
    return {int(designWidth * scale), int(designHeight * scale)};
}

Key KeyOf(const SDL_Keysym& key) {
    // Russian, Greek and other layouts have no Latin letters: there the key counts by its place.
    const bool isLatin = key.sym < 128 || (key.sym & SDLK_SCANCODE_MASK);
    if (!isLatin && key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z)
        return Key(int(Key::A) + key.scancode - SDL_SCANCODE_A);
    const SDL_Keycode code = key.sym;
    if (code >= SDLK_a && code <= SDLK_z) return Key(int(Key::A) + code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return Key(int(Key::Digit0) + code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return Key(int(Key::F1) + code - SDLK_F1);
    switch (code) {
        case SDLK_AC_BACK:
        case SDLK_ESCAPE: return Key::Escape;
        case SDLK_KP_ENTER:
        case SDLK_RETURN: return Key::Enter;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_TAB: return Key::Tab;
        case SDLK_SPACE: return Key::Space;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_PAGEUP: return Key::PageUp;
        case SDLK_PAGEDOWN: return Key::PageDown;
        default: return Key::Other;
    }
}

// When a key was pressed or the mouse moved, on the steady clock: SDL itself notes when a frame asks. Nothing where the
// system doesn't tell, or goes by another clock.
std::optional<double> TimeOf(const SDL_SysWMmsg& message) {
    if (message.subsystem != SDL_SYSWM_X11) return {};
    const XEvent& event = message.msg.x11.event;
    if (event.type < KeyPress || event.type > MotionNotify) return {};
    const Time milliseconds = event.xkey.time;  // the mouse's events have it in the same place
    const double now = SteadySeconds();
    const uint32_t ago = uint32_t(uint64_t(now * 1000)) - uint32_t(milliseconds);  // both begin anew after 49 days
    if (ago > 1000) return {};
    return now - ago / 1000.0;
}

// Wayland doesn't tell who is minimised or on another workspace, but asks for no more pictures.
bool isAskedFor = true;

void AwaitRequest(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_WAYLAND) return;
    static constexpr wl_callback_listener listener{[](void*, wl_callback* callback, uint32_t) {
        wl_callback_destroy(callback);
        isAskedFor = true;
    }};
    isAskedFor = false;
    wl_callback_add_listener(wl_surface_frame(info.info.wl.surface), &listener, nullptr);
}

// Mesa's platform for pictures without a window; none where there is no driver. The first call loads it.
EGLDisplay OpenHeadlessDisplay() {
    const EGLDisplay display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    return display && eglInitialize(display, nullptr, nullptr) ? display : EGL_NO_DISPLAY;
}

// OpenGL ES without a window.
class HeadlessContext {
  public:
    HeadlessContext() : _display(OpenHeadlessDisplay()) {
        if (!_display) throw std::runtime_error("no EGL display");
        eglBindAPI(EGL_OPENGL_ES_API);
        const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, 0, EGL_NONE};
        const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        EGLConfig config;
        EGLint count = 0;
        eglChooseConfig(_display, wanted, &config, 1, &count);
        if (count) _context = eglCreateContext(_display, config, EGL_NO_CONTEXT, version);
        if (!_context || !eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, _context))
            throw std::runtime_error("no OpenGL ES 3");
    }
    ~HeadlessContext() {
        eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(_display, _context);
    }

  private:
    EGLDisplay _display = EGL_NO_DISPLAY;
    EGLContext _context = EGL_NO_CONTEXT;
};

Screen* current = nullptr;
Screen::State* currentState = nullptr;
int contextNumber = 0, lastContextNumber = 0;
bool hasGraphicsCard = false;
SideContext& sideContext = *new SideContext;  // a worker may still be busy when the program ends

bool FindGraphicsCard() {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    return std::ranges::none_of(std::array{"llvmpipe", "softpipe", "SwiftShader"},
                                [&](const char* software) { return renderer.find(software) != renderer.npos; });
}

void CountContext() {
    contextNumber = ++lastContextNumber;
    hasGraphicsCard = FindGraphicsCard();
    sideContext.Open(contextNumber);
}

void ForgetContext() {
    sideContext.Close();
    contextNumber = 0;
}

}  // namespace

struct Screen::State {
    ScreenOptions options;
    int width = 0, height = 0;
    SDL_Window* window = nullptr;
    SDL_GLContext windowContext = nullptr;
    unsigned (*resetStatus)() = nullptr;  // none: the driver doesn't tell
    std::unique_ptr<HeadlessContext> headlessContext;
    std::future<EGLDisplay> headlessDriver;
    bool headlessFailed = false;
    bool isFullScreen = false;
    int windowedWidth = 0, windowedHeight = 0;  // before it was full
    int shown = 0;                              // pictures in the window
    RenderTexturePtr headlessPicture;

    bool hasFocus = true, isPaused = false, wantsToQuit = false;
    std::vector<InputEvent> input, simulated;
    std::vector<std::filesystem::path> shots;  // asked for in this frame
    std::vector<std::future<void>> writes;     // the screen closes when they are done
    std::chrono::steady_clock::time_point lastFrame;
    std::chrono::nanoseconds framePeriod{1'000'000'000 / 60};
    struct Finger {
        SDL_TouchID device;
        SDL_FingerID id;
        Vec2 position;
    };
    std::array<std::optional<Finger>, 10> fingers;
    static constexpr Finger mouse{SDL_TouchID(-2), 0};
    std::array<Key, SDL_NUM_SCANCODES> keys{};  // as they were pressed: the layout may change before they are lifted

    void OpenWindow();
    void MakeWindowContext();
    void ReadSize();
    void FitDisplay();
    void FillDesktop(bool isFull);
    int FingerIndex(Finger finger, bool isNew);
    void Read(const SDL_Event& event, std::optional<double> noted);
    void ReadFinger(InputEvent::Kind kind, Finger finger, Vec2 position, double time);
    void TakeFingers(double time);
    Vec2 FromWindow(float x, float y) const;
    void AwaitNextFrame();
    void Write(const std::filesystem::path& file);
};

// ---- The window

void Screen::State::OpenWindow() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // who comes back by a click on "Resume" means it
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else a long composition comes in pieces
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // Device::KeepAwake holds it off when it matters
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(Join("no display: ", SDL_GetError()));
    // Where no display answers, SDL draws a window that nobody can see.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) throw std::runtime_error("no display answers");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // Without a depth buffer, a processor that draws leaves out what solid things hide.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);

    if (!options.width || !options.height) {
        const SDL_Point size = SizeOn(0);
        width = size.x, height = size.y;
    }
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw std::runtime_error(Join("no window: ", SDL_GetError()));
    SDL_SetWindowMinimumSize(window, smallest, smallest);
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
    SDL_StopTextInput();
    MakeWindowContext();
    ReadSize();
}

void Screen::State::MakeWindowContext() {
    // Drivers that can tell when they have lost everything are asked to; others refuse the wish.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
    windowContext = SDL_GL_CreateContext(window);
    if (!windowContext) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_NO_NOTIFICATION);
        windowContext = SDL_GL_CreateContext(window);
    }
    if (!windowContext) throw std::runtime_error(Join("no OpenGL ES 3: ", SDL_GetError()));
    SDL_GL_SetSwapInterval(options.verticalSync ? 1 : 0);
    CountContext();
    if (SDL_GL_ExtensionSupported("GL_KHR_robustness"))
        resetStatus = reinterpret_cast<unsigned (*)()>(SDL_GL_GetProcAddress("glGetGraphicsResetStatusKHR"));
}

void Screen::State::ReadSize() {
    ++gl::revision;
    SDL_GL_GetDrawableSize(window, &width, &height);
    SDL_DisplayMode mode{};
    if (!SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) && mode.refresh_rate > 0)
        framePeriod = std::chrono::nanoseconds(1'000'000'000 / mode.refresh_rate);
}

Screen::Screen(const ScreenOptions& options) : _state(std::make_unique<State>()) {
    _state->options = options;
    _state->width = options.width ? options.width : designWidth;
    _state->height = options.height ? options.height : designHeight;
    if (SDL_InitSubSystem(SDL_INIT_EVENTS)) throw std::runtime_error(Join("no events: ", SDL_GetError()));
    if (!options.headless) _state->OpenWindow();
    else if (options.takesPictures) _state->headlessDriver = std::async(std::launch::async, OpenHeadlessDisplay);
    current = this;
    currentState = _state.get();
}

void Screen::ShowError(const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, ScreenOptions().title.c_str(), text.c_str(), nullptr);
}

Screen::~Screen() {
    _state->headlessPicture = nullptr;
    ForgetContext();
    _state->headlessContext = nullptr;
    if (_state->windowContext) SDL_GL_DeleteContext(_state->windowContext);
    if (_state->window) {
        SDL_DestroyWindow(_state->window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
    current = nullptr;
    currentState = nullptr;
}

Screen* Screen::Current() { return current; }

// ---- What happened

void Screen::Update() {
    _state->input.clear();
    std::swap(_state->input, _state->simulated);
    SDL_Event event;
    std::optional<double> noted;  // comes before its event; what touches and input methods send has none
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_SYSWMEVENT) noted = TimeOf(*event.syswm.msg);
        else _state->Read(event, std::exchange(noted, {}));
    }
}

Vec2 Screen::State::FromWindow(float x, float y) const {
    int windowWidth = 1, windowHeight = 1;
    SDL_GetWindowSize(window, &windowWidth, &windowHeight);
    return {x / float(windowWidth) * float(width), (1 - y / float(windowHeight)) * float(height)};
}

int Screen::State::FingerIndex(Finger finger, bool isNew) {
    for (size_t i = 0; i < fingers.size(); ++i)
        if (fingers[i] && fingers[i]->device == finger.device && fingers[i]->id == finger.id) return int(i);
    for (size_t i = 0; isNew && i < fingers.size(); ++i) {
        if (fingers[i]) continue;
        fingers[i] = finger;
        return int(i);
    }
    return -1;
}

void Screen::State::ReadFinger(InputEvent::Kind kind, Finger finger, Vec2 position, double time) {
    int index = FingerIndex(finger, kind == InputEvent::FingerDown);
    if (index < 0) return;
    input.push_back({.kind = kind, .time = time, .finger = index, .position = position});
    fingers[size_t(index)]->position = position;
    if (kind == InputEvent::FingerUp) fingers[size_t(index)].reset();
}

// Another window has the focus, and may be the one that hears when they are lifted.
void Screen::State::TakeFingers(double time) {
    for (size_t i = 0; i < fingers.size(); ++i) {
        if (!fingers[i]) continue;
        input.push_back({.kind = InputEvent::FingerUp,
                         .time = time,
                         .finger = int(i),
                         .position = fingers[i]->position,
                         .cancelled = true});
        fingers[i].reset();
    }
}

void Screen::State::Read(const SDL_Event& event, std::optional<double> noted) {
    const double time = noted.value_or(SteadySeconds() - double(SDL_GetTicks() - event.common.timestamp) / 1000);
    switch (event.type) {
        case SDL_QUIT: wantsToQuit = true; break;
        case SDL_APP_WILLENTERBACKGROUND: isPaused = true; break;
        case SDL_APP_DIDENTERFOREGROUND: isPaused = false; break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_EXPOSED: ++gl::revision; break;
                case SDL_WINDOWEVENT_SIZE_CHANGED:
                    ReadSize();
                    FitDisplay();  // some systems go back to the size that it had first when the focus changes
                    break;
                case SDL_WINDOWEVENT_FOCUS_GAINED: hasFocus = true; break;
                case SDL_WINDOWEVENT_FOCUS_LOST:
                    hasFocus = false;
                    TakeFingers(time);
                    break;
                case SDL_WINDOWEVENT_MINIMIZED:
                case SDL_WINDOWEVENT_HIDDEN: isPaused = true; break;
                case SDL_WINDOWEVENT_RESTORED:
                case SDL_WINDOWEVENT_SHOWN: isPaused = false; break;
            }
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            auto kind = event.type == SDL_FINGERDOWN ? InputEvent::FingerDown
                        : event.type == SDL_FINGERUP ? InputEvent::FingerUp
                                                     : InputEvent::FingerMove;
            Vec2 position{event.tfinger.x * float(width), (1 - event.tfinger.y) * float(height)};
            ReadFinger(kind, {event.tfinger.touchId, event.tfinger.fingerId}, position, time);
            break;
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                ReadFinger(event.type == SDL_MOUSEBUTTONDOWN ? InputEvent::FingerDown : InputEvent::FingerUp, mouse,
                           FromWindow(float(event.button.x), float(event.button.y)), time);
            break;
        case SDL_MOUSEMOTION:
            ReadFinger(InputEvent::FingerMove, mouse, FromWindow(float(event.motion.x), float(event.motion.y)), time);
            break;
        case SDL_MOUSEWHEEL:
            input.push_back({.kind = InputEvent::Wheel,
                             .time = time,
                             .position = FromWindow(float(event.wheel.mouseX), float(event.wheel.mouseY)),
                             .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (event.type == SDL_KEYDOWN && !event.key.repeat)
                keys[event.key.keysym.scancode] = KeyOf(event.key.keysym);
            input.push_back({.kind = event.type == SDL_KEYDOWN ? InputEvent::KeyDown : InputEvent::KeyUp,
                             .time = time,
                             .key = keys[event.key.keysym.scancode],
                             .shift = (event.key.keysym.mod & KMOD_SHIFT) != 0,
                             .control = (event.key.keysym.mod & KMOD_CTRL) != 0,
                             .repeated = event.key.repeat != 0});
            break;
        case SDL_TEXTINPUT:
            // Ctrl+V on a Russian keyboard writes no letter either.
            if (!input.empty() && input.back().kind == InputEvent::KeyDown && input.back().control &&
                input.back().key != Key::Other)
                break;
            input.push_back({.kind = InputEvent::Text, .time = time, .text = event.text.text});
            break;
        case SDL_TEXTEDITING:
            input.push_back({.kind = InputEvent::Composition, .time = time, .text = event.edit.text});
            break;
        case SDL_TEXTEDITING_EXT:
            input.push_back({.kind = InputEvent::Composition, .time = time, .text = event.editExt.text});
            SDL_free(event.editExt.text);
            break;
    }
}

const std::vector<InputEvent>& Screen::Input() const { return _state->input; }

void Screen::Simulate(InputEvent event) {
    if (!event.time) event.time = SteadySeconds();
    _state->simulated.push_back(std::move(event));
}

Vec2 Screen::Size() const { return {_state->width, _state->height}; }

void Screen::Resize(int width, int height) {
    if (_state->window) {
        SDL_SetWindowSize(_state->window, width, height);
        _state->ReadSize();
    } else if (width != _state->width || height != _state->height) {
        _state->width = width, _state->height = height;
        _state->headlessPicture = nullptr;
        ++gl::revision;
    }
}

void Screen::SetFullScreen(bool isFull) {
    if (isFull == IsFullScreen() || !HasKeys()) return;
    _state->isFullScreen = isFull;
    if (_state->window) _state->FillDesktop(isFull);
}

// It was made to fit the first display, but the system may have opened it on another one.
void Screen::State::FitDisplay() {
    const int display = SDL_GetWindowDisplayIndex(window);
    if (display <= 0 || (options.width && options.height)) return;
    const SDL_Point made = SizeOn(0), wanted = SizeOn(display);
    int windowWidth = 0, windowHeight = 0;
    SDL_GetWindowSize(window, &windowWidth, &windowHeight);
    if (windowWidth == made.x && windowHeight == made.y) SDL_SetWindowSize(window, wanted.x, wanted.y);
}

void Screen::State::FillDesktop(bool isFull) {
    if (isFull) SDL_GetWindowSize(window, &windowedWidth, &windowedHeight);
    SDL_SetWindowFullscreen(window, isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (!isFull && windowedWidth) SDL_SetWindowSize(window, windowedWidth, windowedHeight);  // not all systems know it
}

// The player may have changed it by the system's own means.
bool Screen::IsFullScreen() const {
    if (!_state->window) return _state->isFullScreen;
    return SDL_GetWindowFlags(_state->window) & SDL_WINDOW_FULLSCREEN;
}

float Screen::Dpi() const {
    float dpi = usualDpi;
    if (_state->window) SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(_state->window), &dpi, nullptr, nullptr);
    return dpi > 0 ? dpi : usualDpi;
}

Box Screen::SafeArea() const { return {{0, 0}, Size()}; }
bool Screen::HasFocus() const { return _state->hasFocus; }
bool Screen::IsPaused() const { return _state->isPaused; }
bool Screen::WantsToQuit() const { return _state->wantsToQuit; }
bool Screen::HasKeys() const { return !SDL_HasScreenKeyboardSupport(); }
bool Screen::DrawsFine() const { return hasGraphicsCard || _state->options.drawsFine; }
bool Screen::IsHeadless() const { return _state->options.headless; }

void Screen::OpenKeyboard(Box area) {
    if (!_state->window) return;
    int windowWidth = 0, windowHeight = 0;
    SDL_GetWindowSize(_state->window, &windowWidth, &windowHeight);
    Vec2 scale = Vec2(windowWidth, windowHeight) / Size();
    SDL_Rect place{int(area.min.x * scale.x), int((Size().y - area.max.y) * scale.y), int(area.Size().x * scale.x),
                   int(area.Size().y * scale.y)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Screen::CloseKeyboard() {
    if (_state->window) SDL_StopTextInput();
}

// ---- The picture

void Screen::Present() {
    const bool isSeen = !_state->isPaused && (_state->hasFocus || isAskedFor);
    const bool isNew = isSeen && !gl::IsShown();
    // Headless, only a shot needs the picture.
    if (_state->window ? isNew : !_state->shots.empty()) gl::FinishWindow();
    for (auto& file : _state->shots) _state->Write(file);
    _state->shots.clear();
    gl::EndFrame();
    if (!isSeen) ++gl::revision;  // the window has another picture still
    if (!_state->window) return;
    if (isNew) {
        if (!_state->hasFocus) AwaitRequest(_state->window);
        SDL_GL_SwapWindow(_state->window);
        constexpr int placed = 3;  // Wayland tells where the window is when it has shown a picture
        if (++_state->shown == placed) _state->FitDisplay();
    }
    if (_state->resetStatus && _state->resetStatus() != GL_NO_ERROR) {
        LogWarning("The graphics card has lost the picture: everything is drawn anew");
        LoseContext();
    }
    if (_state->options.verticalSync) _state->AwaitNextFrame();
}

// Keeps the display's pace where nothing else does: nothing new was shown, or the driver doesn't wait.
void Screen::State::AwaitNextFrame() {
    using namespace std::chrono;
    auto now = steady_clock::now(), next = lastFrame + framePeriod;
    constexpr auto slack = milliseconds(2);  // the display's own clock goes before ours
    if (now < next - slack) {
        std::this_thread::sleep_until(next);
        now = next;
    }
    lastFrame = now;
}

Image Screen::Capture() {
    Image image(_state->width, _state->height);
    if (!gl::Context()) return image;
    gl::FinishWindow();
    glBindFramebuffer(GL_FRAMEBUFFER, gl::WindowFramebuffer());
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

void Screen::SaveShot(const std::filesystem::path& file) { _state->shots.push_back(file); }

void Screen::State::Write(const std::filesystem::path& file) {
    auto write = [image = current->Capture(), file] {
        std::string png = image.EncodePng();
        std::ofstream out(file, std::ios::binary);
        out.write(png.data(), std::streamsize(png.size()));
        out.close();
        if (!out) LogWarning("The shot ", file.string(), " cannot be written; it is left out");
    };
    if (window) writes.push_back(std::async(std::launch::async, std::move(write)));
    else write();
}

void Screen::LoseContext() {
    ++gl::revision;
    ForgetContext();
    _state->headlessContext = nullptr;  // the next drawing makes a new one
    if (_state->window) {
        SDL_GL_DeleteContext(_state->windowContext);
        _state->windowContext = nullptr;
        constexpr int tries = 30, pause = 100;  // a card that has just been reset takes its time
        for (int i = 1; !_state->windowContext; ++i) {
            try {
                _state->MakeWindowContext();
            } catch (const std::exception&) {
                if (i == tries) throw;
                SDL_Delay(pause);
            }
        }
    }
}

uint64_t gl::revision = 1;

int gl::Context() {
    if (const int number = SideContext::Number()) return number;
    if (contextNumber || !currentState) return contextNumber;
    auto& state = *currentState;
    if (state.headlessFailed) return 0;
    try {
        state.headlessContext = std::make_unique<HeadlessContext>();
        CountContext();
    } catch (const std::exception& error) {
        LogError("Nothing can be drawn: ", error.what(), "; the game goes on without pictures");
        state.headlessFailed = true;
    }
    return contextNumber;
}

bool gl::HasContext() { return contextNumber != 0; }

bool gl::Beside(const std::function<void()>& make) { return sideContext.Run(make); }

void gl::Forget(void (*remove)(GLsizei, const GLuint*), unsigned name, int context) {
    if (name && context == contextNumber) remove(1, &name);
}

unsigned gl::WindowFramebuffer() {
    if (!currentState || currentState->window) return 0;
    auto& picture = currentState->headlessPicture;
    if (!picture) picture = std::make_shared<RenderTexture>(currentState->width, currentState->height);
    return picture->Framebuffer();
}

}  // namespace engine
