#include "game/story/script/AdvJumpManager.h"

#include <ranges>

#include "engine/core/Chance.h"
#include "game/AppLog.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

void AdvSubroutineInfo::FindReturn(const AdvDataManager& data) {
    if (returnLabel.empty()) {
        if (callerLabel) callerLabel->SetSubroutineRetunInfo(callIndex, *this);
        return;
    }
    returnTo = {data.FindScenarioLabelData(returnLabel)};
    if (!returnTo.label)
        AppLog::Error(AdvErrorMessageText::Format(AdvErrorMessageId::NotFoundScnarioLabel, returnLabel));
}

bool AdvSubroutineInfo::CanReturn() const {
    if (!returnLabel.empty()) return returnTo.label;
    return callerLabel && callIndex < callerLabel->CountSubroutineCommands();
}

void AdvJumpManager::RegisterSubroutine(std::string label, AdvSubroutineInfo info) {
    // Who always jumps out of subroutines leaves calls behind that will never return.
    constexpr size_t mostCalls = 1000;
    if (_subroutines.size() == mostCalls) _subroutines.erase(_subroutines.begin());
    _label = std::move(label);
    _subroutines.push_back(std::move(info));
}

void AdvJumpManager::EndSubroutine() {
    if (_subroutines.empty()) {
        AppLog::Error("Failed to terminate the subroutine.Please call the subroutine with 'JumpSubRoutine'.");
        return;
    }
    _return = std::move(_subroutines.back());
    _subroutines.pop_back();
}

std::shared_ptr<const AdvCommand> AdvJumpManager::GetRandomJumpCommand() const {
    float sum = 0;
    for (const RandomInfo& candidate : _random) sum += candidate.rate;
    if (!(sum > 0)) return nullptr;
    float drawn = std::uniform_real_distribution(0.f, sum)(RuleChance());
    for (const RandomInfo& candidate : _random)
        if ((drawn -= candidate.rate) <= 0) return candidate.command;
    return _random.back().command;  // what rounding has left
}

void AdvJumpManager::ClearOnJump() {
    _label.clear();
    _return.reset();
    _random.clear();
}

void AdvJumpManager::Clear() {
    ClearOnJump();
    _subroutines.clear();
}

// From the innermost outwards. Calls of version 0 don't know the branches around them.
void AdvJumpManager::Write(BinaryWriter& writer, const AdvDataManager& data) const {
    writer.WriteInt(0);  // version
    writer.WriteInt(int32_t(_subroutines.size()));
    for (const AdvSubroutineInfo& call : _subroutines | std::views::reverse) {
        writer.WriteInt(1);
        writer.WriteText(call.returnLabel);
        writer.WriteText(call.callerLabel ? data.NameForSaves(*call.callerLabel) : "");
        writer.WriteInt(call.callIndex);
        AdvIfManager::Write(writer, call.blocks);
    }
}

void AdvJumpManager::Read(BinaryReader& reader, const AdvDataManager& data) {
    ReadVersion(reader);
    constexpr size_t least = 10;  // bytes of a call without names
    std::vector<AdvSubroutineInfo> calls(size_t(reader.ReadCount(least)));
    for (AdvSubroutineInfo& call : calls | std::views::reverse) {
        const int32_t version = ReadVersion(reader, 1);
        call.returnLabel = reader.ReadText();
        call.callerLabel = data.FindScenarioLabelData(reader.ReadText());
        call.callIndex = reader.ReadInt();
        if (version >= 1) call.blocks = AdvIfManager::Read(reader);
        call.FindReturn(data);
        if (!call.CanReturn()) throw BinaryError("a subroutine has nowhere to return to any more");
    }
    Clear();
    _subroutines = std::move(calls);
}

}  // namespace game
