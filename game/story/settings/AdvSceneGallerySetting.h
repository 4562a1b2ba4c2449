// The scenes that the gallery lists, by the label at which they begin.
#pragma once

#include "game/story/sheets/AdvSettingBase.h"

namespace game {

class AdvSceneGallerySetting : public AdvSettingBase {
  public:
    void ParseGrid(const StringGrid& sheet) override;
    bool Contains(std::string_view scenarioLabel) const { return _labels.contains(scenarioLabel); }

  private:
    std::set<std::string, std::less<>> _labels;
};

}  // namespace game
