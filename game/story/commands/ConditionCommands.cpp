// If, ElseIf  Arg1 condition
// Else, EndIf
// Param       Arg1 an assignment, such as coins += 1
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

template <void (AdvIfManager::*Step)()>
class BranchCommand : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine&) override { (CurrentThread().IfManager().*Step)(); }
    bool IsIfFamily() const override { return true; }
};
const CommandName<BranchCommand<&AdvIfManager::Else>> otherwise("Else");
const CommandName<BranchCommand<&AdvIfManager::EndIf>> endIf("EndIf");

class AdvCommandIf : public AdvCommand {
  public:
    AdvCommandIf(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _condition(settings.DefaultParam().CompileCondition(row.ParseCell<std::string>(Arg1))) {
        if (!_condition.ErrorMsg().empty()) LogError(_condition.ErrorMsg(), Arg1);
    }
    void DoCommand(AdvEngine& engine) override { CurrentThread().IfManager().BeginIf(engine.Param(), _condition); }
    bool IsIfFamily() const override { return true; }

  protected:
    ExpressionParser _condition;
};
const CommandName<AdvCommandIf> begin("If");

class AdvCommandElseIf : public AdvCommandIf {
  public:
    using AdvCommandIf::AdvCommandIf;
    void DoCommand(AdvEngine& engine) override { CurrentThread().IfManager().ElseIf(engine.Param(), _condition); }
};
const CommandName<AdvCommandElseIf> elseIf("ElseIf");

class AdvCommandParam : public AdvCommand {
  public:
    AdvCommandParam(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row), _expression(*this, Arg1, settings, CellExpression::Kind::Value) {
        row.Require(Arg1);
    }
    void DoCommand(AdvEngine& engine) override { _expression.Compute(engine); }

  private:
    CellExpression _expression;
};
const CommandName<AdvCommandParam> param("Param");

}  // namespace

}  // namespace game
