#include "game/story/settings/AdvParticleSetting.h"

#include "game/AppLog.h"
#include "game/story/settings/AdvSettingDataManager.h"

namespace game {

void AdvParticleSetting::BootInit(AdvSettingDataManager& settings) {
    for (auto& [label, particle] : _list) particle.Graphic->BootInit(settings, settings.BootSetting().particleDirInfo);
}

AdvGraphicInfoPtr AdvParticleSetting::FindGraphicInfo(std::string_view label) const {
    const AdvParticleSettingData* particle = FindData(label);
    if (!particle) AppLog::Error("Not found ", label, " in Particle sheet");
    return particle ? particle->Graphic : nullptr;
}

}  // namespace game
