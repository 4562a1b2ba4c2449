#include "game/story/commands/CellExpression.h"

#include "game/story/script/AdvEngine.h"

namespace game {

CellExpression::CellExpression(const AdvCommand& command, AdvColumnName column, AdvSettingDataManager& settings,
                               Kind kind) {
    const std::string_view text = command.RowData().Cell(column);
    if (text.empty()) return;
    const AdvParamManager& params = settings.DefaultParam();
    _parser = std::make_shared<ExpressionParser>(kind == Kind::Condition ? params.CompileCondition(text)
                                                                         : params.CompileExpression(text));
    if (!_parser->ErrorMsg().empty()) command.LogError(_parser->ErrorMsg(), column);
}

bool CellExpression::Holds(AdvEngine& engine) const { return !_parser || engine.Param().EvaluateCondition(*_parser); }
float CellExpression::Number(AdvEngine& engine) const { return _parser ? engine.Param().EvaluateFloat(*_parser) : 1; }
void CellExpression::Compute(AdvEngine& engine) const {
    if (_parser) engine.Param().EvaluateExpression(*_parser);
}

}  // namespace game
