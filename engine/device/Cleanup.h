// Work that frees memory and may wait for a moment in which a hitch doesn't matter. While a song is
// played it is put off to the points that the play names: its start, a pause, a resume.
#pragma once

#include <functional>

namespace engine {

class Cleanup {
  public:
    // Runs at once, or at the next Collect while the mode is manual.
    static void Soon(std::function<void()> work);
    static void Collect();

    static bool IsManual();
    static void SetManual(bool manual);  // leaving the manual mode collects
};

}  // namespace engine
