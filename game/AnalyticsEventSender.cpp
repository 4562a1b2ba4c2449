#include "game/AnalyticsEventSender.h"

#include "game/RuntimeBuildConfig.h"

namespace game {

void AnalyticsEventSender::Initialize() {
    const RuntimeBuildConfig& build = RuntimeBuildConfig::Instance();
    _service->Start(build.analyticsDevKey, build.analyticsIosStoreId);
}

}  // namespace game
