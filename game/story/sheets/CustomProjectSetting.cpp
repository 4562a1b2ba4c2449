#include "game/story/sheets/CustomProjectSetting.h"

#include "engine/core/Assets.h"

namespace game {

const CustomProjectSetting& CustomProjectSetting::Instance() {
    constexpr const char* file = "data/CustomProjectSetting.json";
    static const auto setting = ReadJson<CustomProjectSetting>(ReadAsset(file).value_or("{}"), file);
    return setting;
}

}  // namespace game
