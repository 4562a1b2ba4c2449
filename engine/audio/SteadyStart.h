// Evens out what a device reports about its progress. Each report says since when a sound has been
// heard; single ones are off by some milliseconds, their average is not.
#pragma once

namespace engine {

class SteadyStart {
  public:
    void Restart() { *this = {}; }
    void Report(double heardSince);

    bool IsKnown() const { return reports > 0; }
    double Value() const { return value; }

  private:
    double value = 0;
    int reports = 0;
    int strays = 0;  // reports in a row that lie far off
};

}  // namespace engine
