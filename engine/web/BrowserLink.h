// What the game and the browser's process say to each other, over a socket that keeps packets whole.
#pragma once

#include <sys/types.h>

#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace engine {

struct Packet {
    enum Kind : uint32_t {
        // ---- From the game
        Resize,  // width, height, pixels of a CSS pixel, number of the memory; carries the memory
        Load,    // text: the address
        Stop,
        FingerDown,  // x, y in pixels from the upper left, finger, milliseconds
        FingerMove,
        FingerUp,
        Wheel,        // x, y, notches to the right, notches up
        KeyPress,     // X keysym, 1: with Control + 2: with Shift
        Text,         // text: typed
        Composition,  // text: still being composed
        Answer,       // number of the question, 1: open it here
        Taken,        // the last frame is on its way to the screen; the next one may come

        // ---- From the browser
        Started,   // text: the address
        Finished,  // HTTP status; text: the address
        Failed,    // code; text: what happened
        Ask,       // number of the question, a WebPage::Way; text: the address that the page wants to open
        Frame,     // number of the memory, 0 or 1: where in it
        Typing,    // 1: a text field has the attention

        Closed,  // no packet: the other side is gone
    };

    Kind kind = Closed;
    std::array<double, 4> numbers{};
    std::string text{};
    int file = -1;  // belongs to who receives it
};

// False when the other side is gone, doesn't listen any more, or the text is too long for a packet.
bool Send(int socket, const Packet& packet);
// Doesn't wait: none when there is nothing.
std::optional<Packet> Receive(int socket);

// The memory holds two frames, so that one can be drawn while the other is shown. Rows go upwards.
inline size_t FrameBytes(int width, int height) { return size_t(width) * size_t(height) * 4; }

}  // namespace engine
