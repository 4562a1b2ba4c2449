// The pictures that one name may stand for: rows below it without a name of their own, each with its condition.
#pragma once

#include "game/story/settings/AdvGraphicInfo.h"

namespace game {

class AdvGraphicInfoList {
  public:
    void AddRow(std::string_view dataType, const StringGridRow& row, const IAssetFileSettingData& owner);

    // The first one whose condition holds, else the first without one; none: nothing is to be seen now. One that is
    // alone needs no condition.
    AdvGraphicInfoPtr Main() const;
    // None: there are fewer now than when the index was saved.
    AdvGraphicInfoPtr At(int index) const;
    bool HasNoFileType() const;

    const std::vector<std::shared_ptr<AdvGraphicInfo>>& Infos() const { return _infos; }

  private:
    std::vector<std::shared_ptr<AdvGraphicInfo>> _infos;
};

}  // namespace game
