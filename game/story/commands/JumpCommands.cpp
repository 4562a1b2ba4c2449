// Jump        Arg1 *label  Arg2 condition
// JumpRandom  the same, and Arg3 its chance among the JumpRandom rows that stand together (1 when empty)
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandJump : public AdvCommand {
  public:
    AdvCommandJump(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(Arg1)),
          _condition(*this, Arg2, settings, CellExpression::Kind::Condition) {}

    void DoCommand(AdvEngine& engine) override {
        if (_condition.Holds(engine)) CurrentThread().JumpManager().RegisterLabel(_label);
    }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }

  private:
    std::string _label;
    CellExpression _condition;
};
const CommandName<AdvCommandJump> jump("Jump");

class AdvCommandJumpRandom : public AdvCommand {
  public:
    AdvCommandJumpRandom(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(Arg1)),
          _condition(*this, Arg2, settings, CellExpression::Kind::Condition),
          _rate(*this, Arg3, settings, CellExpression::Kind::Value) {}

    void DoCommand(AdvEngine& engine) override {
        if (_condition.Holds(engine)) CurrentThread().JumpManager().AddRandom(shared_from_this(), _rate.Number(engine));
    }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* next) const override {
        if (next && next->Is("JumpRandom")) return {};
        return {"JumpRandomEnd"};
    }
    const std::string& Label() const { return _label; }

  private:
    std::string _label;
    CellExpression _condition, _rate;
};
const CommandName<AdvCommandJumpRandom> jumpRandom("JumpRandom");

// Stands behind the last JumpRandom by itself and draws one of them.
const PlainCommand jumpRandomEnd("JumpRandomEnd", [](AdvCommand& row, AdvEngine&) {
    AdvJumpManager& jumps = row.CurrentThread().JumpManager();
    const auto drawn = std::dynamic_pointer_cast<const AdvCommandJumpRandom>(jumps.GetRandomJumpCommand());
    if (!drawn) return;
    jumps.ClearOnJump();
    jumps.RegisterLabel(drawn->Label());
});

}  // namespace

}  // namespace game
