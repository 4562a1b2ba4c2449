#include "game/story/script/AdvCommandWaitBase.h"

#include "game/story/script/AdvEngine.h"

namespace game {

AdvCommandWaitBase::AdvCommandWaitBase(const StringGridRow& row, AdvCommandWaitType unknown) : AdvCommand(row) {
    ParseWaitType(AdvColumnName::WaitType, unknown);
}

void AdvCommandWaitBase::ParseWaitType(AdvColumnName column, AdvCommandWaitType unknown) {
    const std::string_view type = RowData().Cell(column);
    if (type.empty() || TryParseText(type, _waitType)) return;
    _waitType = unknown;
    LogError("UNKNOWN WaitType", column);
}

bool AdvCommandWaitBase::IsEndedByTap() const {
    using enum AdvCommandWaitType;
    const AdvCommandWaitType type = WaitType();
    return type == Skippable || type == PageWaitSkippable || type == InputWaitSkippable || type == AddSkippable;
}

void AdvCommandWaitBase::DoCommand(AdvEngine& engine) {
    const auto self = std::static_pointer_cast<AdvCommandWaitBase>(shared_from_this());
    OnStart(engine, CurrentThread().WaitManager().Add(self));
}

bool AdvCommandWaitBase::UpdateWait(AdvEngine& engine) {
    AdvScenarioThread& thread = CurrentThread();
    AdvWaitManager& effects = thread.WaitManager();
    const AdvCommandWaitType type = WaitType();
    const bool isHolding = type == AdvCommandWaitType::Default || type == AdvCommandWaitType::Skippable ||
                           type == AdvCommandWaitType::SkippableOnWaitThread;
    // In auto mode nobody taps: what is endless goes on beside the next rows and ends with the page.
    const bool endsWithPage = engine.Config().IsAutoBrPage() && thread.IsMainThread();
    const bool isEndedByTap = type == AdvCommandWaitType::Skippable && !endsWithPage;
    if (!isHolding || !effects.IsWaitingDefault(isEndedByTap)) return false;
    if (thread.IsSkipOrInput()) {
        if (type == AdvCommandWaitType::Skippable) effects.SkipDefault();
        else if (type != AdvCommandWaitType::Default && thread.IsWaitedFor()) effects.SkipOnWaitThread();
    }
    return true;
}

}  // namespace game
