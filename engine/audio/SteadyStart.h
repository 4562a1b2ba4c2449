// Evens out what a device reports about its progress. Each report says since when a sound has been
// heard; single ones are off by some milliseconds, their average is not.
#pragma once

namespace engine {

class SteadyStart {
  public:
    void Restart() { *this = {}; }
    void Report(double heardSince);

    bool IsKnown() const { return _reports > 0; }
    double Value() const { return _value; }

  private:
    double _value = 0;
    int _reports = 0;
    int _strays = 0;     // reports in a row that lie far off
    int _onOneSide = 0;  // reports in a row that are later than the value; earlier ones count down
};

}  // namespace engine
