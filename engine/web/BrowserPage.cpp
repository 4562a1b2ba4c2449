#include "engine/web/BrowserPage.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceCalls.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

// Codes of failures; WebKit's own are positive.
constexpr int browserIsGone = -2, notInside = -3;

std::string BrowserProgram() { return ProgramFolder() / "lib/web-browser"; }

// Returns the socket to it, or -1.
int StartBrowser() {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) return -1;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDIN_FILENO);
    const std::string program = BrowserProgram();
    char* arguments[] = {const_cast<char*>(program.c_str()), nullptr};
    pid_t process = 0;
    const int error = posix_spawn(&process, program.c_str(), &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    if (error != 0) {
        close(ends[0]);
        return -1;
    }
    // It ends by itself when the socket is closed; somebody has to wait for that.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return ends[0];
}

// Keys that aren't text, as the X Window System numbers them; 0 for others.
uint32_t KeyNumber(Key key) {
    switch (key) {
        case Key::Enter: return 0xff0d;
        case Key::Backspace: return 0xff08;
        case Key::Delete: return 0xffff;
        case Key::Tab: return 0xff09;
        case Key::Left: return 0xff51;
        case Key::Up: return 0xff52;
        case Key::Right: return 0xff53;
        case Key::Down: return 0xff54;
        case Key::PageUp: return 0xff55;
        case Key::PageDown: return 0xff56;
        case Key::End: return 0xff57;
        case Key::Home: return 0xff50;
        default: return 0;
    }
}

// Where there is no WebKit: pages open in the system's browser, and the game has nothing to show. Those that
// want to tell the game something can't do so from there.
class OutsidePage : public WebPage {
  public:
    void StopLoading() override {}
    void Resize(int, int, float) override {}

  private:
    void Open(std::string address) override {
        const bool opens = ownSchemes.empty() && Device::OpenInBrowser(std::move(address));
        Failed(notInside, opens ? "it opens in the system's browser" : "the game was built without WebKit");
    }
};

}  // namespace

void BrowserPage::Install() {
    create = []() -> std::unique_ptr<WebPage> {
        if (access(BrowserProgram().c_str(), X_OK) == 0) return std::make_unique<BrowserPage>();
        return std::make_unique<OutsidePage>();
    };
}

BrowserPage::BrowserPage() : _socket(StartBrowser()) { Listen(this); }

BrowserPage::~BrowserPage() {
    if (_socket >= 0) close(_socket);
}

void BrowserPage::Open(std::string address) {
    if (_socket < 0) {  // it has stopped; a new one learns the size with the next Resize
        _socket = StartBrowser();
        _width = _height = 0;
    }
    if (_socket < 0) return Failed(browserIsGone, "the browser doesn't start");
    DeviceCalls::Add("web page", address);
    _isLoading = true;
    Say({.kind = Packet::Load, .text = std::move(address)});
}

void BrowserPage::StopLoading() {
    _isLoading = false;
    Say({.kind = Packet::Stop});
}

void BrowserPage::Resize(int width, int height, float scale) {
    if (width <= 0 || height <= 0 || (width == _width && height == _height && scale == _scale)) return;
    const size_t size = 2 * FrameBytes(width, height);
    const int file = memfd_create("web page", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    void* memory = MAP_FAILED;
    // The browser must not shrink it under our hands.
    if (file >= 0 && ftruncate(file, off_t(size)) == 0 && fcntl(file, F_ADD_SEALS, F_SEAL_SHRINK | F_SEAL_GROW) == 0)
        memory = mmap(nullptr, size, PROT_READ, MAP_SHARED, file, 0);
    if (memory != MAP_FAILED) {
        _width = width, _height = height, _scale = scale;
        _memory = {static_cast<const uint8_t*>(memory),
                   [size](const uint8_t* all) { munmap(const_cast<uint8_t*>(all), size); }};
        Say({.kind = Packet::Resize,
             .numbers = {double(width), double(height), scale, double(++_memoryNumber)},
             .file = file});
    } else {
        LogError("There is no memory for a web page of ", width, " x ", height, " pixels");
    }
    if (file >= 0) close(file);
}

std::shared_ptr<Texture> BrowserPage::Picture() const { return _picture; }

void BrowserPage::Handle(const InputEvent& event) {
    const auto finger = [&](Packet::Kind kind) {
        Say({.kind = kind,
             .numbers = {event.position.x, _height - event.position.y, double(event.finger), event.time * 1000}});
    };
    switch (event.kind) {
        case InputEvent::FingerDown: return finger(Packet::FingerDown);
        case InputEvent::FingerMove: return finger(Packet::FingerMove);
        case InputEvent::FingerUp: return finger(Packet::FingerUp);
        case InputEvent::Wheel:
            return Say({.kind = Packet::Wheel,
                        .numbers = {event.position.x, _height - event.position.y, event.wheel.x, event.wheel.y}});
        case InputEvent::Text: return Say({.kind = Packet::Text, .text = event.text});
        case InputEvent::Composition: return Say({.kind = Packet::Composition, .text = event.text});
        case InputEvent::KeyUp: return;
        case InputEvent::KeyDown: break;
    }
    // The page's process has no way to the desktop's clipboard.
    if (event.control && event.key == Key::V) return Say({.kind = Packet::Text, .text = Device::Clipboard()});
    const uint32_t letter =
        event.control && event.key >= Key::A && event.key <= Key::Z ? 'a' + uint32_t(event.key) - uint32_t(Key::A) : 0;
    const uint32_t number = letter ? letter : KeyNumber(event.key);
    if (number) Say({.kind = Packet::KeyPress, .numbers = {double(number), double(event.control | event.shift << 1)}});
}

Task<> BrowserPage::Listen(Ref<BrowserPage> page) {
    for (;;) {
        co_await NextFrame();
        if (!page) co_return;
        page->Read();
    }
}

void BrowserPage::Read() {
    // Without a window frames cost no time, but pages come in real time: on a busy machine much of it.
    const Screen* screen = Screen::Current();
    if (_socket >= 0 && screen && screen->IsHeadless()) {
        pollfd news{_socket, POLLIN, 0};
        poll(&news, 1, _isLoading ? 100 : 16);
    }
    while (_socket >= 0) {
        const std::optional<Packet> packet = Receive(_socket);
        if (!packet) return;
        Take(*packet);
    }
}

void BrowserPage::Take(const Packet& packet) {
    const auto number = [&](size_t i) { return int(packet.numbers[i]); };
    if (packet.kind == Packet::Finished || packet.kind == Packet::Failed || packet.kind == Packet::Closed)
        _isLoading = false;
    switch (packet.kind) {
        case Packet::Started: return Started(packet.text);
        case Packet::Finished: return Finished(number(0), packet.text);
        case Packet::Failed: return Failed(number(0), packet.text);
        case Packet::Typing: return Typing(number(0) != 0);
        case Packet::Ask: {
            const bool opens = Admit(packet.text, Way(number(1)));
            return Say({.kind = Packet::Answer, .numbers = {packet.numbers[0], double(opens)}});
        }
        case Packet::Frame: {
            Say({.kind = Packet::Taken});
            if (number(0) != _memoryNumber) return;
            if (!_picture || _picture->Size() != Vec2(_width, _height))
                _picture = std::make_shared<FrameTexture>(_width, _height);
            const uint8_t* frame = _memory.get() + (number(1) ? FrameBytes(_width, _height) : 0);
            return _picture->Show({_memory, frame});
        }
        case Packet::Closed: close(std::exchange(_socket, -1)); return Failed(browserIsGone, "the browser has stopped");
        default: return;
    }
}

void BrowserPage::Say(const Packet& packet) {
    if (_socket >= 0) Send(_socket, packet);
}

}  // namespace engine
