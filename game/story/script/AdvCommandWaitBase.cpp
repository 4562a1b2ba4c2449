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

void AdvCommandWaitBase::DoCommand(AdvEngine& engine) {
    const auto self = std::static_pointer_cast<AdvCommandWaitBase>(shared_from_this());
    OnStart(engine, CurrentThread().WaitManager().Add(self));
}

bool AdvCommandWaitBase::UpdateWait(AdvEngine&) {
    AdvScenarioThread& thread = CurrentThread();
    AdvWaitManager& effects = thread.WaitManager();
    const AdvCommandWaitType type = WaitType();
    const bool isHolding = type == AdvCommandWaitType::Default || type == AdvCommandWaitType::Skippable ||
                           type == AdvCommandWaitType::SkippableOnWaitThread;
    if (!isHolding || !effects.IsWaitingDefault(type == AdvCommandWaitType::Skippable)) return false;
    if (thread.IsSkipOrInput()) {
        if (type == AdvCommandWaitType::Skippable) effects.SkipDefault();
        else if (type != AdvCommandWaitType::Default && thread.IsWaitedFor()) effects.SkipOnWaitThread();
    }
    return true;
}

}  // namespace game
