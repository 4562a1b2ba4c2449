// Selection     Arg1 *label  Arg2 condition  Arg3 an assignment when it is taken  Text
// SelectionEnd  shows the choices; stands behind the last one by itself, mostly with a PageControl that waits for one
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

namespace {

class AdvCommandSelection : public AdvCommand {
  public:
    AdvCommandSelection(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(AdvColumnName::Arg1)),
          _condition(*this, AdvColumnName::Arg2, settings, CellExpression::Kind::Condition),
          _expression(*this, AdvColumnName::Arg3, settings, CellExpression::Kind::Value) {}

    void DoCommand(AdvEngine& engine) override {
        if (!_condition.Holds(engine)) return;
        const std::string text = AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Text);
        engine.SelectionManager().AddSelection({_label, text, _expression.Parser(), shared_from_this()});
    }
    bool IsPageContent() const override { return true; }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* next) const override {
        if (next && next->Id().starts_with("Selection")) return {};
        if (IsPageEnd(RowData().ParseCellOptional(AdvColumnName::PageCtrl, AdvPageControllerType::InputBrPage)))
            return {"SelectionEnd", "PageControl"};
        return {"SelectionEnd"};
    }

  private:
    std::string _label;
    CellExpression _condition, _expression;
};
const CommandName<AdvCommandSelection> selection("Selection");

class AdvCommandSelectionEnd : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override { engine.SelectionManager().Show(); }
};
const CommandName<AdvCommandSelectionEnd> selectionEnd("SelectionEnd");

}  // namespace

}  // namespace game
