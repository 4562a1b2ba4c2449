// What the page tells everybody below it: who speaks, how much of the line is there, how fast the reader is. Only the
// page writes it.
#pragma once

#include <string>

#include "game/Game.h"

namespace game {

struct PageNow {
    std::string characterLabel;  // who speaks; empty: nobody
    int textLength = 0;          // characters revealed
    int texts = 0;               // grows when a line comes and when the page goes, also within one frame
    bool isSendChar = false;     // they are being revealed
    bool isTapped = false;       // the reader taps
    bool isSkipping = false;     // the reader skips this page
    float skippedSpeed = 1;      // effects run so much faster

    // How long an effect takes now.
    float ToSkippedTime(float seconds) const { return seconds / skippedSpeed; }
};

}  // namespace game
