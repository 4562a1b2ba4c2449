// The browser's process: one page, drawn into shared memory. The game starts it and talks to it over the
// socket that it gets as its standard input. It ends when the game closes that.
#include <glib-unix.h>
#include <poll.h>
#include <sys/mman.h>
#include <unistd.h>
#include <wayland-server.h>
#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>

#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <map>
#include <thread>

#include "engine/device/WebPage.h"
#include "engine/web/BrowserLink.h"
#include "engine/web/browser/TextInput.h"
#include "engine/web/browser/WebKit.h"

using engine::Packet;
using Way = engine::WebPage::Way;

namespace {

constexpr int game = STDIN_FILENO;

// With all processes that WebKit has started.
void End() { kill(0, SIGKILL); }

// In a thread of its own: WebKit may be waiting for something that never comes.
void EndWithGame() {
    setpgid(0, 0);
    std::thread([] {
        pollfd end{game, 0, 0};
        while (poll(&end, 1, -1) <= 0) {
        }
        End();
    }).detach();
}

void Say(Packet packet) {
    packet.text.resize(std::min<size_t>(packet.text.size(), 50'000));
    if (!engine::Send(game, packet)) End();  // nobody listens any more
}

// Whether the system allows what WebKit's sandbox is made of. Where it doesn't, WebKit would wait for its pages for ever.
bool CanSandbox() {
    constexpr const char* trial =
        "bwrap --unshare-pid --unshare-uts --unshare-ipc --unshare-net --ro-bind / / --dev /dev --proc /proc true";
    int status = 0;
    return g_spawn_command_line_sync(trial, nullptr, nullptr, &status, nullptr) && status == 0;
}

std::string TextOf(const char* text) { return text ? text : ""; }

class Browser {
  public:
    Browser();
    void Take(const Packet& packet);

  private:
    // ---- Pictures
    void Resize(const Packet& packet);
    void Draw(wpe_fdo_shm_exported_buffer* buffer);

    // ---- Pages
    bool Decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type);
    void Answer(int question, bool opens);
    void Tell(WebKitLoadEvent event);
    void TellFinished(bool isEmpty);
    void TellFailure(const GError& error);

    // ---- Input
    void Touch(wpe_input_touch_event_type type, const Packet& packet);
    void Turn(const Packet& packet);
    void Press(const Packet& packet);

    template <class Call>
    void Connect(const char* signal, Call call) {
        g_signal_connect(_view, signal, G_CALLBACK(+call), this);
    }

    wpe_view_backend_exportable_fdo* _screen = nullptr;
    wpe_view_backend* _backend = nullptr;
    WebKitWebView* _view = nullptr;
    WebKitInputMethodContext* _textInput = nullptr;

    int _width = 0, _height = 0;
    uint32_t* _memory = nullptr;
    int _memoryNumber = 0;
    int _frame = 0;  // the half of the memory that is drawn next

    struct Question {
        WebKitPolicyDecision* decision;
        bool wantsWindow;
    };
    std::map<int, Question> _questions;  // that the game hasn't answered yet
    int _lastQuestion = 0;
    bool _hasFailed = false;   // the present load; WebKit calls it finished all the same
    bool _isArriving = false;  // has come, but isn't drawn yet
};

Browser::Browser() {
    wpe_loader_init("libWPEBackend-fdo-1.0.so.1");
    wpe_fdo_initialize_shm();
    static const wpe_view_backend_exportable_fdo_client client{
        .export_buffer_resource = nullptr,
        .export_dmabuf_resource = nullptr,
        .export_shm_buffer = [](void* self,
                                wpe_fdo_shm_exported_buffer* buffer) { static_cast<Browser*>(self)->Draw(buffer); },
        ._wpe_reserved0 = nullptr,
        ._wpe_reserved1 = nullptr};
    _screen = wpe_view_backend_exportable_fdo_create(&client, this, 400, 700);
    _backend = wpe_view_backend_exportable_fdo_get_view_backend(_screen);

    _view = NewView(webkit_web_view_backend_new(_backend, nullptr, nullptr), CanSandbox());
    wpe_view_backend_add_activity_state(_backend, wpe_view_activity_state_visible | wpe_view_activity_state_focused |
                                                      wpe_view_activity_state_in_window);

    _textInput = NewTextInput([](bool isTyping) { Say({.kind = Packet::Typing, .numbers = {double(isTyping)}}); });
    webkit_web_view_set_input_method_context(_view, _textInput);

    Connect("decide-policy",
            [](WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type,
               Browser* self) -> gboolean { return self->Decide(decision, type); });
    Connect("load-changed", [](WebKitWebView*, WebKitLoadEvent event, Browser* self) { self->Tell(event); });
    Connect("load-failed", [](WebKitWebView*, WebKitLoadEvent, char*, GError* error, Browser* self) -> gboolean {
        self->TellFailure(*error);
        return true;
    });
    Connect("web-process-terminated", [](WebKitWebView*, WebKitWebProcessTerminationReason, Browser*) {
        Say({.kind = Packet::Failed, .numbers = {-1}, .text = "the page has crashed"});
    });
    Connect("context-menu",
            [](WebKitWebView*, WebKitContextMenu*, WebKitHitTestResult*, Browser*) -> gboolean { return true; });
}

void Browser::Take(const Packet& packet) {
    switch (packet.kind) {
        case Packet::Resize: return Resize(packet);
        case Packet::Load: return webkit_web_view_load_uri(_view, packet.text.c_str());
        case Packet::Stop: return webkit_web_view_stop_loading(_view);
        case Packet::FingerDown: return Touch(wpe_input_touch_event_type_down, packet);
        case Packet::FingerMove: return Touch(wpe_input_touch_event_type_motion, packet);
        case Packet::FingerUp: return Touch(wpe_input_touch_event_type_up, packet);
        case Packet::Wheel: return Turn(packet);
        case Packet::KeyPress: return Press(packet);
        case Packet::Text: return Commit(_textInput, packet.text);
        case Packet::Composition: return Compose(_textInput, packet.text);
        case Packet::Answer: return Answer(int(packet.numbers[0]), packet.numbers[1] != 0);
        case Packet::Taken: return wpe_view_backend_exportable_fdo_dispatch_frame_complete(_screen);
        default: End();
    }
}

// ---- Pictures

void Browser::Resize(const Packet& packet) {
    if (_memory) munmap(_memory, 2 * engine::FrameBytes(_width, _height));
    _width = int(packet.numbers[0]), _height = int(packet.numbers[1]);
    _memoryNumber = int(packet.numbers[3]);
    void* all =
        mmap(nullptr, 2 * engine::FrameBytes(_width, _height), PROT_READ | PROT_WRITE, MAP_SHARED, packet.file, 0);
    close(packet.file);
    if (all == MAP_FAILED) return End();
    _memory = static_cast<uint32_t*>(all);

    // WebKit knows only whole CSS pixels: the scale gives way until they fill the width, and what is too much
    // of the height is cut off.
    const int cssWidth = std::max(1, int(std::lround(_width / packet.numbers[2])));
    const double scale = double(_width) / cssWidth;
    wpe_view_backend_dispatch_set_device_scale_factor(_backend, float(scale));
    wpe_view_backend_dispatch_set_size(_backend, uint32_t(cssWidth), uint32_t(std::ceil(_height / scale)));
}

void Browser::Draw(wpe_fdo_shm_exported_buffer* exported) {
    wl_shm_buffer* buffer = wpe_fdo_shm_exported_buffer_get_shm_buffer(exported);
    const int rows = std::min(_height, wl_shm_buffer_get_height(buffer));
    const int columns = std::min(_width, wl_shm_buffer_get_width(buffer));
    const int stride = wl_shm_buffer_get_stride(buffer);
    // Drawn before the page knew its size (but for rounding): nobody wants to see that.
    const bool fits = rows >= _height - 2 && columns >= _width - 2;
    wl_shm_buffer_begin_access(buffer);
    const auto* pixels = static_cast<const char*>(wl_shm_buffer_get_data(buffer));
    uint32_t* to = _memory && fits ? _memory + size_t(_frame) * size_t(_width) * size_t(_height) : nullptr;
    for (int y = 0; to && y < rows; ++y) {
        const auto* from = reinterpret_cast<const uint32_t*>(pixels + size_t(y) * size_t(stride));
        uint32_t* row = to + size_t(_height - 1 - y) * size_t(_width);
        for (int x = 0; x < columns; ++x) {                        // blue first becomes red first
            const uint32_t pixel = from[x] >> 24 ? from[x] : ~0u;  // white where the page hasn't drawn yet
            row[x] = 0xff000000 | (pixel & 0xff00) | (pixel >> 16 & 0xff) | (pixel & 0xff) << 16;
        }
    }
    wl_shm_buffer_end_access(buffer);
    wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer(_screen, exported);
    if (!to) return wpe_view_backend_exportable_fdo_dispatch_frame_complete(_screen);
    Say({.kind = Packet::Frame, .numbers = {double(_memoryNumber), double(_frame)}});
    _frame = 1 - _frame;
}

// ---- Pages

bool Browser::Decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return false;
    auto* action = webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
    const std::string address = TextOf(webkit_uri_request_get_uri(webkit_navigation_action_get_request(action)));
    if (address.starts_with("about:")) return false;
    const WebKitNavigationType kind = webkit_navigation_action_get_navigation_type(action);

    // A place in the same page.
    const std::string present = TextOf(webkit_web_view_get_uri(_view));
    if (kind == WEBKIT_NAVIGATION_TYPE_LINK_CLICKED && address.find('#') != address.npos &&
        address.substr(0, address.find('#')) == present.substr(0, present.find('#')))
        return false;

    Way way = Way::PageItself;
    if (!webkit_navigation_action_is_redirect(action)) {
        if (kind == WEBKIT_NAVIGATION_TYPE_FORM_SUBMITTED || kind == WEBKIT_NAVIGATION_TYPE_FORM_RESUBMITTED)
            way = Way::Form;
        else if (kind == WEBKIT_NAVIGATION_TYPE_LINK_CLICKED || webkit_navigation_action_is_user_gesture(action))
            way = Way::Link;
    }
    _questions[++_lastQuestion] = {WEBKIT_POLICY_DECISION(g_object_ref(decision)),
                                   type == WEBKIT_POLICY_DECISION_TYPE_NEW_WINDOW_ACTION};
    Say({.kind = Packet::Ask, .numbers = {double(_lastQuestion), double(way)}, .text = address});
    return true;
}

void Browser::Answer(int question, bool opens) {
    const auto found = _questions.find(question);
    if (found == _questions.end()) return;
    const auto [decision, wantsWindow] = found->second;
    _questions.erase(found);
    // There is one window: what wants another one opens here.
    if (opens && !wantsWindow) webkit_policy_decision_use(decision);
    else webkit_policy_decision_ignore(decision);
    if (opens && wantsWindow) {
        auto* action =
            webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
        webkit_web_view_load_request(_view, webkit_navigation_action_get_request(action));
    }
    g_object_unref(decision);
}

void Browser::Tell(WebKitLoadEvent event) {
    const std::string address = TextOf(webkit_web_view_get_uri(_view));
    if (event == WEBKIT_LOAD_STARTED) {
        _hasFailed = _isArriving = false;
        Say({.kind = Packet::Started, .text = address});
    }
    if (event != WEBKIT_LOAD_FINISHED || _hasFailed) return;
    // What WebKit itself refuses (ports of other services) becomes an empty page.
    if (address == "about:blank")
        return Say({.kind = Packet::Failed, .numbers = {-1}, .text = "the address is blocked"});
    _isArriving = true;
    // It has come, but nobody has seen it yet: WebKit draws in a thread of its own, on a busy machine some frames later.
    Ask(
        _view,
        "for (let i = 0; i < 5; ++i) await new Promise(requestAnimationFrame);"
        "return document.documentElement.innerHTML == '<head></head><body></body>'",
        [](GObject*, GAsyncResult* answer, void* self) {
            auto& browser = *static_cast<Browser*>(self);
            browser.TellFinished(IsYes(browser._view, answer));
        },
        this);
}

void Browser::TellFinished(bool isEmpty) {
    if (!std::exchange(_isArriving, false)) return;  // another page follows already
    const std::string address = TextOf(webkit_web_view_get_uri(_view));
    WebKitWebResource* resource = webkit_web_view_get_main_resource(_view);
    WebKitURIResponse* response = resource ? webkit_web_resource_get_response(resource) : nullptr;
    // Of a server that closes every connection, WebKit takes a broken one for the end of the page.
    if (isEmpty && response && webkit_uri_response_get_content_length(response) > 0)
        return Say({.kind = Packet::Failed, .numbers = {-1}, .text = "nothing of the page has come"});
    const double status = response ? webkit_uri_response_get_status_code(response) : 0;
    Say({.kind = Packet::Finished, .numbers = {status}, .text = address});
}

void Browser::TellFailure(const GError& error) {
    _hasFailed = true;
    // Stopped by the game, replaced by another page, or answered with "don't open it".
    if (g_error_matches(&error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED) ||
        g_error_matches(&error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE))
        return;
    Say({.kind = Packet::Failed, .numbers = {double(error.code)}, .text = TextOf(error.message)});
}

// ---- Input

void Browser::Touch(wpe_input_touch_event_type type, const Packet& packet) {
    const auto& [x, y, finger, time] = packet.numbers;
    const wpe_input_touch_event_raw point{type, uint32_t(uint64_t(time)), int(finger), int32_t(x), int32_t(y)};
    wpe_input_touch_event event{&point, 1, type, int32_t(finger), point.time, 0};
    wpe_view_backend_dispatch_touch_event(_backend, &event);
}

void Browser::Turn(const Packet& packet) {
    const auto& [x, y, right, up] = packet.numbers;
    constexpr double notch = 60;  // CSS pixels
    wpe_input_axis_2d_event event{};
    event.base.type =
        wpe_input_axis_event_type(wpe_input_axis_event_type_motion_smooth | wpe_input_axis_event_type_mask_2d);
    event.base.time = uint32_t(g_get_monotonic_time() / 1000);
    event.base.x = int(x), event.base.y = int(y);
    event.x_axis = -right * notch, event.y_axis = up * notch;
    wpe_view_backend_dispatch_axis_event(_backend, &event.base);
}

void Browser::Press(const Packet& packet) {
    wpe_input_keyboard_event event{uint32_t(g_get_monotonic_time() / 1000), uint32_t(packet.numbers[0]), 0, true,
                                   uint32_t(packet.numbers[1])};
    wpe_view_backend_dispatch_keyboard_event(_backend, &event);
    event.pressed = false;
    wpe_view_backend_dispatch_keyboard_event(_backend, &event);
}

}  // namespace

int main() {
    close_range(STDERR_FILENO + 1, ~0u, 0);  // whatever the game has open
    // WebKit's remarks; what matters reaches the game. Its output isn't ours, and whoever reads that waits for its end.
    for (FILE* output : {stdout, stderr}) std::freopen("/dev/null", "w", output);
    EndWithGame();
    // Pages are drawn by the processor: so they look the same everywhere, and the game has the graphics card.
    setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
    Browser browser;
    g_unix_fd_add(
        game, GIOCondition(G_IO_IN | G_IO_HUP),
        [](int, GIOCondition, void* browser) -> gboolean {
            while (const auto packet = engine::Receive(game)) static_cast<Browser*>(browser)->Take(*packet);
            return true;
        },
        &browser);
    g_main_loop_run(g_main_loop_new(nullptr, false));
}
