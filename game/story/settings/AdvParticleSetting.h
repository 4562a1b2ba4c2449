// Rain, snow, petals: by the label under which scenarios call them.
#pragma once

#include "game/story/settings/AdvGraphicInfo.h"
#include "game/story/settings/AdvSettingDictionary.h"

namespace game {

struct AdvParticleSettingData : AdvSettingDataBase {
    AdvParticleSettingData(std::string key, const StringGridRow& row)
        : AdvSettingDataBase(key, &row), Graphic(std::make_shared<AdvGraphicInfo>("Particle", 0, key, row, *this)) {}

    std::shared_ptr<AdvGraphicInfo> Graphic;
};

class AdvParticleSetting : public AdvSettingDictionary<AdvParticleSettingData> {
  public:
    void BootInit(AdvSettingDataManager& settings) override;

    // None, with a line in the log: there is no such label.
    AdvGraphicInfoPtr FindGraphicInfo(std::string_view label) const;
};

}  // namespace game
