// Macros: a row that stands for several. The sheets Macro, Macro1, ... define them:
//
//   Command    Arg1    Arg2   Arg6   Text
//   *Enter                    0.3             the name, and what its arguments are if a call leaves them out
//              %Arg1   %Arg2  %Arg6  %Text    rows in which %Column stands for the call's cell of that column
//   EndMacro
#pragma once

#include "game/story/sheets/NamedList.h"
#include "game/story/sheets/StringGrid.h"

namespace game {

class AdvMacroManager {
  public:
    static bool IsMacroSheet(std::string_view sheetName);
    // The sheet must outlive this.
    void AddMacroSheet(const StringGrid& sheet);

    // Adds the rows that the macro stands for, those of macros within it, too, each with the place it comes from.
    // False when the row calls none.
    bool TryExpandMacro(const StringGridRow& row, std::deque<StringGridRow>& rows) const;

  private:
    struct AdvMacroData {
        const StringGridRow* header = nullptr;
        std::vector<const StringGridRow*> rows;
    };
    class Expansion;
    NamedList<AdvMacroData> _macros;
};

}  // namespace game
