#include "engine/audio/SteadyStart.h"

namespace engine {

namespace {
// With a report every 10 ms the average reaches back a second: long enough to hide the jitter,
// short enough to follow a device whose clock runs 0.01 % off.
constexpr int averagedReports = 100;
constexpr double farOffSeconds = 0.025;
constexpr int believedStrays = 4;
// So many on one side are no jitter: a busy machine has left out some milliseconds. Then the last few count.
constexpr int believedOnOneSide = 16;
constexpr int lastFew = 8;
}  // namespace

void SteadyStart::Report(double heardSince) {
    // One odd report is a hiccup. Several agree that the sound itself was interrupted.
    if (_reports > 0 && std::abs(heardSince - _value) > farOffSeconds) {
        if (++_strays < believedStrays) return;
        _reports = 0;
    }
    _strays = 0;
    _onOneSide = heardSince > _value ? std::max(_onOneSide, 0) + 1 : std::min(_onOneSide, 0) - 1;
    if (std::abs(_onOneSide) >= believedOnOneSide) _reports = std::min(_reports, lastFew);
    _reports = std::min(_reports + 1, averagedReports);
    _value += (heardSince - _value) / _reports;
}

}  // namespace engine
