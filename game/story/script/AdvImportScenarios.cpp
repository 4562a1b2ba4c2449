#include "game/story/script/AdvImportScenarios.h"

namespace game {

std::unique_ptr<const StringGrid> AdvImportedSheet::MakeGrid() const {
    auto grid = std::make_unique<StringGrid>(name, StringGridType::Tsv, text);
    const size_t rows = std::min(rowNumbers.size(), grid->Rows().size());
    for (size_t i = 0; i < rows; ++i) grid->SetOrigin(int(i), rowNumbers[i] - 1);
    for (const auto& [index, origin] : origins)
        if (int row; TryParseText(index, row) && row >= 0 && size_t(row) < rows)
            grid->SetOrigin(row, rowNumbers[size_t(row)] - 1, origin);
    return grid;
}

}  // namespace game
