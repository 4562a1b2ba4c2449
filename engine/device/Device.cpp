#include "engine/device/Device.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <unistd.h>

#include <fstream>
#include <sstream>

#include "engine/core/Letters.h"
#include "engine/core/Log.h"
#include "engine/device/DeviceCalls.h"

namespace engine {

namespace {

bool HasDesktop() { return SDL_GetCurrentVideoDriver() != nullptr; }

std::string headlessClipboard;
int awakeCount = 0;

std::string FirstLine(const char* file) {
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

// What SDL opens the browser with. It can't tell that it isn't there.
bool HasOpener() {
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "");
    for (std::string folder; std::getline(folders, folder, ':');)
        if (access((folder + "/xdg-open").c_str(), X_OK) == 0) return true;
    return false;
}

}  // namespace

void Device::Vibrate(int milliseconds) {
    DeviceCalls::Add("vibrate", std::to_string(milliseconds));
    static bool isTold = false;
    if (!std::exchange(isTold, true)) LogInfo("Vibration is not supported on this device");
}

ScopeGuard Device::KeepAwake() {
    if (awakeCount++ == 0) {
        DeviceCalls::Add("keep awake", "on");
        if (HasDesktop()) SDL_DisableScreenSaver();
    }
    return ScopeGuard([] {
        if (--awakeCount > 0) return;
        DeviceCalls::Add("keep awake", "off");
        if (HasDesktop()) SDL_EnableScreenSaver();
    });
}

std::string Device::Clipboard() {
    if (!HasDesktop()) return headlessClipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Device::SetClipboard(const std::string& text) {
    DeviceCalls::Add("clipboard", text);
    if (HasDesktop()) SDL_SetClipboardText(text.c_str());
    else headlessClipboard = text;
}

bool IsWebAddress(std::string_view address) {
    const auto startsWith = [&](std::string_view scheme) {
        return address.size() > scheme.size() &&
               std::equal(scheme.begin(), scheme.end(), address.begin(),
                          [](char wanted, char given) { return wanted == ToLower(given); });
    };
    const bool isClean = std::none_of(address.begin(), address.end(),
                                      [](unsigned char c) { return c <= ' ' || c == 127 || c == '"' || c == '\\'; });
    return isClean && (startsWith("https://") || startsWith("http://"));
}

std::string EscapeSpaces(std::string address) {
    for (std::size_t space; (space = address.find(' ')) != std::string::npos;) address.replace(space, 1, "%20");
    return address;
}

bool Device::OpenInBrowser(std::string address) {
    address = EscapeSpaces(std::move(address));
    if (!IsWebAddress(address)) {
        LogWarning("An address that is no web page is not opened in the browser");
        return false;
    }
    DeviceCalls::Add("browser", address);
    if (!HasDesktop()) return true;
    if (!HasOpener()) {
        LogInfo("The browser can't be opened without xdg-open");
        return false;
    }
    // The desktop's opener gets the address as its one argument; no shell reads it.
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    LogWarning("The browser can't be opened: ", SDL_GetError());
    return false;
}

std::string Device::System() {
    std::ifstream file("/etc/os-release");
    constexpr std::string_view key = "PRETTY_NAME=\"";
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(key) && line.size() > key.size())
            return line.substr(key.size(), line.size() - key.size() - 1);
    return "Linux";
}

std::string Device::Model() {
    const std::string model = FirstLine("/sys/class/dmi/id/product_name");
    return model.empty() ? "PC" : model;
}

bool Device::IsOnline() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return true;
    bool isOnline = false;
    for (ifaddrs* i = interfaces; i; i = i->ifa_next)
        isOnline |= (i->ifa_flags & IFF_RUNNING) && !(i->ifa_flags & IFF_LOOPBACK) && i->ifa_addr;
    freeifaddrs(interfaces);
    return isOnline;
}

void Device::TrimMemory() { malloc_trim(0); }

void Device::ClearBadge() { DeviceCalls::Add("badge", "0"); }

}  // namespace engine
