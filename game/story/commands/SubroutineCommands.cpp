// JumpSubroutine        Arg1 *label  Arg2 condition  Arg3 *label to return to (behind the call when empty)
// JumpSubroutineRandom  the same, and Arg4 its chance among the rows of its kind that stand together (1 when empty)
// EndSubroutine         returns from the innermost call
//
// A call closes its page.
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandJumpSubroutine : public AdvCommand {
  public:
    AdvCommandJumpSubroutine(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(Arg1)),
          _condition(*this, Arg2, settings, CellExpression::Kind::Condition),
          _returnLabel(row.IsEmptyCell(Arg3) ? "" : ParseScenarioLabel(Arg3)) {}

    void DoCommand(AdvEngine& engine) override {
        if (_condition.Holds(engine)) Call(engine, CurrentThread());
    }
    bool EndsPage() const override { return true; }
    bool IsPageContent() const override { return true; }
    std::vector<std::string_view> JumpTargetLabels() const override {
        if (_returnLabel.empty()) return {_label};
        return {_label, _returnLabel};
    }
    void InitWithPage(AdvScenarioPageData& page) override {
        _callerLabel = &page.ScenarioLabelData();
        _callIndex = _callerLabel->GetSubroutineCommandIndex(*this);
    }
    void TakeOverPagePlace(const AdvCommand& source) override {
        const auto& call = static_cast<const AdvCommandJumpSubroutine&>(source);
        _callerLabel = call._callerLabel;
        _callIndex = call._callIndex;
    }

    void Call(AdvEngine& engine, AdvScenarioThread& thread) const {
        AdvSubroutineInfo info{_returnLabel, _callerLabel, _callIndex};
        info.FindReturn(engine.DataManager());
        // Behind the call the branches around it go on; at a label of its own nothing is left of them.
        if (_returnLabel.empty()) info.blocks = thread.IfManager().OpenBlocks();
        thread.JumpManager().RegisterSubroutine(_label, std::move(info));
    }

  protected:
    bool Holds(AdvEngine& engine) const { return _condition.Holds(engine); }

  private:
    std::string _label;
    CellExpression _condition;
    std::string _returnLabel;
    AdvScenarioLabelData* _callerLabel = nullptr;
    int _callIndex = 0;
};
const CommandName<AdvCommandJumpSubroutine> jumpSubroutine("JumpSubroutine");

class AdvCommandJumpSubroutineRandom : public AdvCommandJumpSubroutine {
  public:
    AdvCommandJumpSubroutineRandom(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandJumpSubroutine(row, settings),
          _rate(*this, Arg4, settings, CellExpression::Kind::Value) {}

    void DoCommand(AdvEngine& engine) override {
        if (Holds(engine)) CurrentThread().JumpManager().AddRandom(shared_from_this(), _rate.Number(engine));
    }
    bool EndsPage() const override { return false; }
    bool IsPageContent() const override { return false; }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* next) const override {
        if (next && next->Is("JumpSubroutineRandom")) return {};
        return {"JumpSubroutineRandomEnd"};
    }

  private:
    CellExpression _rate;
};
const CommandName<AdvCommandJumpSubroutineRandom> jumpSubroutineRandom("JumpSubroutineRandom");

// Stands behind the last JumpSubroutineRandom by itself and draws one of them.
class AdvCommandJumpSubroutineRandomEnd : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override {
        AdvScenarioThread& thread = CurrentThread();
        const auto drawn = thread.JumpManager().GetRandomJumpCommand();
        if (const auto* call = dynamic_cast<const AdvCommandJumpSubroutineRandom*>(drawn.get()))
            call->Call(engine, thread);
    }
    bool EndsPage() const override { return true; }
    bool IsPageContent() const override { return true; }
};
const CommandName<AdvCommandJumpSubroutineRandomEnd> jumpSubroutineRandomEnd("JumpSubroutineRandomEnd");

const PlainCommand endSubroutine(
    "EndSubroutine", [](AdvCommand& row, AdvEngine&) { row.CurrentThread().JumpManager().EndSubroutine(); });

}  // namespace

}  // namespace game
