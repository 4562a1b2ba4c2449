#include "engine/audio/SteadyStart.h"

namespace engine {

namespace {
// With a report every 10 ms the average reaches back a second: long enough to hide the jitter,
// short enough to follow a device whose clock runs 0.01 % off.
constexpr int AveragedReports = 100;
constexpr double FarOffSeconds = 0.025;
constexpr int BelievedStrays = 4;
}  // namespace

void SteadyStart::Report(double heardSince) {
    // One odd report is a hiccup. Several agree that the sound itself was interrupted.
    if (reports > 0 && std::abs(heardSince - value) > FarOffSeconds) {
        if (++strays < BelievedStrays) return;
        reports = 0;
    }
    strays = 0;
    reports = std::min(reports + 1, AveragedReports);
    value += (heardSince - value) / reports;
}

}  // namespace engine
