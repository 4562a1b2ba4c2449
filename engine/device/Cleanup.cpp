#include "engine/device/Cleanup.h"

#include <malloc.h>

#include "engine/core/Guard.h"

namespace engine {

namespace {
std::vector<std::function<void()>> waiting;
bool isManual = false;
}  // namespace

void Cleanup::Soon(std::function<void()> work) {
    waiting.push_back(std::move(work));
    if (!isManual) Collect();
}

void Cleanup::Collect() {
    for (auto& work : std::exchange(waiting, {})) Guarded("cleaning up", work);
    malloc_trim(0);
}

bool Cleanup::IsManual() { return isManual; }

void Cleanup::SetManual(bool manual) {
    isManual = manual;
    if (!manual && !waiting.empty()) Collect();
}

}  // namespace engine
