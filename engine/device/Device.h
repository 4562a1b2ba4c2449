// What the phone or the desktop does for the game at once. Without a desktop (headless runs, tests) the
// calls are only recorded.
#pragma once

#include <string>

#include "engine/core/Guard.h"

namespace engine {

class Device {
  public:
    static void Vibrate(int milliseconds);

    // The screen doesn't dim or lock as long as somebody holds this.
    static ScopeGuard KeepAwake();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    // http and https only. False, with a line in the log, when the address isn't opened.
    static bool OpenInBrowser(std::string address);

    static std::string System();  // "Debian GNU/Linux 12 (bookworm)"
    static std::string Model();

    // Whether any network is connected, the machine's own apart.
    static bool IsOnline();

    // Gives what is free again back to the system. Takes milliseconds: between screens, never in a play.
    static void TrimMemory();

    // The number at the app's icon.
    static void ClearBadge();
};

// Whether the browser may get this address: http or https, no characters that end an argument.
bool IsWebAddress(std::string_view address);
// As a browser writes what people write: "a song" becomes "a%20song".
std::string EscapeSpaces(std::string address);

}  // namespace engine
