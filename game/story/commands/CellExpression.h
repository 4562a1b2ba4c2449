// An expression in a command's column, read once with the row: a condition, a number, an assignment. What is wrong
// with it is reported then.
#pragma once

#include "game/story/script/AdvCommand.h"
#include "game/story/sheets/AdvParamManager.h"

namespace game {

class CellExpression {
  public:
    enum class Kind { Condition, Value };
    CellExpression(const AdvCommand& command, AdvColumnName column, AdvSettingDataManager& settings, Kind kind);

    // With the present values of the parameters. Where the column is empty, a condition holds and a number is 1.
    bool Holds(AdvEngine& engine) const;
    float Number(AdvEngine& engine) const;
    void Compute(AdvEngine& engine) const;

    const std::shared_ptr<ExpressionParser>& Parser() const { return _parser; }  // none: the column is empty

  private:
    std::shared_ptr<ExpressionParser> _parser;
};

}  // namespace game
