// Cells that name parameters: "&coins" stands for their value at the moment when the row runs. Such a row keeps its
// cells as they were written, and its command is made anew for each run.
#pragma once

#include <functional>

#include "game/story/sheets/AdvParamManager.h"

namespace game {

class AdvEntityData {
  public:
    explicit AdvEntityData(std::vector<std::string> originalStrings) : _originalStrings(std::move(originalStrings)) {}

    // Only the first "&" of a cell counts, and "&&" is an operator.
    static bool ContainsEntity(const StringGridRow& row);

    // The cells with the present values. What no parameter is called stays as it is.
    std::vector<std::string> CreateEntityStrings(const AdvParamManager& params) const;

  private:
    std::vector<std::string> _originalStrings;
};

}  // namespace game
