#include "game/RuntimeBuildConfig.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace game {

RuntimeBuildConfig& RuntimeBuildConfig::Instance() {
    static RuntimeBuildConfig instance;
    return instance;
}

void RuntimeBuildConfig::Load(const std::filesystem::path& file) {
    auto text = ReadFile(file);
    if (!text) throw JsonError(file.string() + ": there is no such deployment file");
    Instance() = ReadJson<RuntimeBuildConfig>(*text, file.string());
}

}  // namespace game
