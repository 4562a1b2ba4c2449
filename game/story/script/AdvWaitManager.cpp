#include "game/story/script/AdvWaitManager.h"

#include "game/AppLog.h"
#include "game/story/script/AdvCommandWaitBase.h"

namespace game {

using enum AdvCommandWaitType;

struct EffectEnd::Run {
    AdvWaitManager* manager;
    std::shared_ptr<AdvCommandWaitBase> command;  // one made for this run lives as long as its effect
};

void EffectEnd::operator()() const {
    if (const auto run = _run.lock()) run->manager->Remove(*run);
}

EffectEnd AdvWaitManager::Add(std::shared_ptr<AdvCommandWaitBase> command) {
    const auto older = std::ranges::find_if(_runs, [&](const auto& run) { return run->command->IsSameAs(*command); });
    if (older != _runs.end()) {
        const auto run = *older;
        run->command->OnRunAgain();
        Remove(*run);
    }
    EffectEnd end;
    end._run = _runs.emplace_back(std::make_shared<EffectEnd::Run>(this, std::move(command)));
    return end;
}

void AdvWaitManager::Remove(const EffectEnd::Run& run) {
    const auto found = std::ranges::find(_runs, &run, [](const auto& each) { return each.get(); });
    if (found == _runs.end()) return;
    const auto removed = *found;
    _runs.erase(found);
    removed->command->OnEffectFinalize();
}

// Nobody waits for what never ends, unless a tap ends it.
static bool Counts(const AdvCommandWaitBase& command, bool isEndedByTap) {
    return !command.IsLoop() || (command.IsEndedByTap() && isEndedByTap);
}

bool AdvWaitManager::IsWaiting(Types types, bool isEndedByTap) {
    if (_runs.empty()) return false;
    for (const auto& run : Runs(_runs))
        if (!run->command->IsWaiting()) Remove(*run);
    return std::ranges::any_of(_runs, [&](const auto& run) {
        return std::ranges::find(types, run->command->WaitType()) != types.end() && Counts(*run->command, isEndedByTap);
    });
}

bool AdvWaitManager::IsWaitingDefault(bool isEndedByTap) {
    return IsWaiting({Default, AdvCommandWaitType::Add, Skippable, AddSkippable, SkippableOnWaitThread}, isEndedByTap);
}
bool AdvWaitManager::IsWaitingInputInPage(bool isEndedByTap) {
    return IsWaiting({InputWait, AdvCommandWaitType::Add, InputWaitSkippable, AddSkippable}, isEndedByTap);
}
bool AdvWaitManager::IsWaitingPageEnd(bool isEndedByTap) {
    return IsWaiting(
        {PageWait, InputWait, AdvCommandWaitType::Add, PageWaitSkippable, InputWaitSkippable, AddSkippable},
        isEndedByTap);
}

template <class Test>
void AdvWaitManager::SkipIf(Test&& test) {
    if (_runs.empty()) return;
    for (const auto& run : Runs(_runs)) {  // one that ends leaves the list
        if (!test(*run->command)) continue;
        if (!run->command->SkipEffect()) AppLog::Error("command ", run->command->Id(), " is not skippable effect");
    }
}

void AdvWaitManager::Skip(Types types) {
    SkipIf(
        [&](const AdvCommandWaitBase& command) { return std::ranges::find(types, command.WaitType()) != types.end(); });
}

void AdvWaitManager::SkipDefault() { Skip({Skippable, AddSkippable}); }
void AdvWaitManager::SkipOnWaitThread() { Skip({AddSkippable, SkippableOnWaitThread}); }
void AdvWaitManager::SkipInputInPage() { Skip({Skippable, InputWaitSkippable, AddSkippable}); }
void AdvWaitManager::SkipPageEnd() { Skip({Skippable, PageWaitSkippable, InputWaitSkippable, AddSkippable}); }
void AdvWaitManager::SkipOnInput() { Skip({AdvCommandWaitType::SkipOnInput}); }
void AdvWaitManager::SkipOnPageEnd() { Skip({SkipOnBrPage, AdvCommandWaitType::SkipOnInput, Skippable}); }

void AdvWaitManager::SkipOtherEffects(bool includeLoops) {
    SkipIf([&](const AdvCommandWaitBase& command) {
        const AdvCommandWaitType type = command.WaitType();
        const bool isOther = type == NoWait || type == SkipOnBrPage || type == AdvCommandWaitType::SkipOnInput;
        return isOther && (includeLoops || !command.IsLoop());
    });
}
void AdvWaitManager::SkipAllEffects(bool includeLoops) {
    SkipIf([&](const AdvCommandWaitBase& command) { return includeLoops || !command.IsLoop(); });
}

void AdvWaitManager::Clear() {
    for (const auto& run : std::exchange(_runs, {})) run->command->OnEffectFinalize();
}

}  // namespace game
