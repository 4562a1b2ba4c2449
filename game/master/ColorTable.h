// The colours of difficulties. Scene files use them by the theme's names: color="level-1".
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

class ColorTable {
  public:
    struct ColorEntity {
        std::string ColorId;
        std::string Color;  // as in scene files
        FIELDS(ColorEntity, (), ColorId, Color)
    };

    void Initialize();  // from assets/data/ColorTable.json

    // White for a name that isn't there.
    Color GetColor(std::string_view colorId) const;
    Color GetMusicLevelColor(int gameLevel) const;  // 0 easy to 3 the hardest

  private:
    std::vector<ColorEntity> _colorTable;
    FIELDS(ColorTable, (), _colorTable)
};

}  // namespace game
