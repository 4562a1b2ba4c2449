// Texts of a row in the reader's language.
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

struct AdvColumnReader {
    static std::string GetLocalizedText(const StringGridRow& row, AdvColumnName column);
    // The row says nothing, in no language, and doesn't steer the page either.
    static bool IsEmptyText(const StringGridRow& row);
};

}  // namespace game
