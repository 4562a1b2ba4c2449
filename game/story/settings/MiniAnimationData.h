// The few pictures of a blink or of a speaking mouth: pairs of cells, a pattern and how long it is seen.
//
//   normal(close)  0.05      the pattern itself
//   *_close        0.05      the face's own pattern with this behind it
//   *(close)       0.05      the face's own pattern with this in its brackets
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

struct MiniAnimationData {
    struct Data {
        std::string name;
        float duration = 0;  // seconds

        std::string ComposePatternName(std::string_view base) const;
        std::string GetOptionPatternName() const;  // of images that have their options by name
    };
    std::vector<Data> dataList;

    // From the column Name0 to the right, until a pair is empty. A sheet without that column has none.
    static MiniAnimationData ParseFrom(const StringGridRow& row);
};

}  // namespace game
