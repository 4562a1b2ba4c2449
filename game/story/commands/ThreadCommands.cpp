// Thread      Arg1 *label: a thread of that name runs from there, beside this one. After a load it begins there again
// WaitThread  Arg1 *label  Arg2 true: a tap ends it. Skipping always does.
// EndThread   ends the thread that comes here; the main one with the scenario
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandThread : public AdvCommand {
  public:
    explicit AdvCommandThread(const StringGridRow& row)
        : AdvCommand(row), _label(ParseScenarioLabel(Arg1)) {}
    void DoCommand(AdvEngine&) override { CurrentThread().StartSubThread(_label); }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }

  private:
    std::string _label;
};
const CommandName<AdvCommandThread> start("Thread");

class AdvCommandWaitThread : public AdvCommand {
  public:
    explicit AdvCommandWaitThread(const StringGridRow& row)
        : AdvCommand(row),
          _label(ParseScenarioLabel(Arg1)),
          _isCancelledByInput(row.ParseCellOptional(Arg2, false)) {}

    void DoCommand(AdvEngine& engine) override {
        if (_isCancelledByInput) engine.Page().IsWaitingInputCommand = true;
    }
    bool UpdateWait(AdvEngine& engine) override {
        AdvScenarioThread& thread = CurrentThread();
        if (engine.Page().CheckSkip() || (_isCancelledByInput && thread.IsInputTrig())) thread.CancelSubThread(_label);
        const bool isWaiting = thread.IsPlayingSubThread(_label);
        thread.SetWaitingThreadName(isWaiting ? _label : "");
        if (!isWaiting && _isCancelledByInput) engine.Page().IsWaitingInputCommand = false;
        return isWaiting;
    }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }

  private:
    std::string _label;
    bool _isCancelledByInput;
};
const CommandName<AdvCommandWaitThread> wait("WaitThread");

const PlainCommand endThread("EndThread", [](AdvCommand& row, AdvEngine&) { row.CurrentThread().End(); });

}  // namespace

}  // namespace game
