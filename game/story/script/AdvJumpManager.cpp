#include "game/story/script/AdvJumpManager.h"

#include "engine/core/Chance.h"
#include "game/AppLog.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/sheets/AdvSystemText.h"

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
    float drawn = std::uniform_real_distribution(0.f, sum)(Chance());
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

}  // namespace game
