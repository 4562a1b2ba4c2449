// One kind of a story's setting sheets: parameters, characters, sounds, layers.
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

class AdvSettingDataManager;

class AdvSettingBase {
  public:
    virtual ~AdvSettingBase() = default;

    // Called for each sheet of this kind. The sheet lives as long as the setting.
    virtual void ParseGrid(const StringGrid& sheet) = 0;
    // Once all sheets are read: paths of files, links to other kinds.
    virtual void BootInit(AdvSettingDataManager&) {}
};

}  // namespace game
