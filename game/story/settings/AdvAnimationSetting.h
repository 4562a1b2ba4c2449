// The small animations of an episode, by name.
#pragma once

#include "game/story/settings/AdvAnimationData.h"
#include "game/story/sheets/AdvSettingBase.h"

namespace game {

class AdvAnimationSetting : public AdvSettingBase {
  public:
    void ParseGrid(const StringGrid& sheet) override;
    // Of several the first one.
    const AdvAnimationData* FindData(std::string_view name) const;

  private:
    std::deque<AdvAnimationData> _list;
};

}  // namespace game
