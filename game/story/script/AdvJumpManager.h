// Where a thread goes next: a jump takes effect when the row that asked for it is over.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/story/script/AdvIfManager.h"

namespace game {

class AdvCommand;
class AdvDataManager;
class AdvScenarioLabelData;

// Where a thread runs on. The label itself, not its name: two sheets may have one of the same name.
struct AdvScenarioPlace {
    AdvScenarioLabelData* label = nullptr;  // none: the end
    int page = 0;
    const AdvCommand* command = nullptr;  // the first to run; none: the page from its beginning
};

// One call of a subroutine, until it returns.
struct AdvSubroutineInfo {
    std::string returnLabel;  // as the call names it; empty: behind the call
    AdvScenarioLabelData* callerLabel = nullptr;
    int callIndex = 0;            // among the calls of that label
    AdvScenarioPlace returnTo;    // follows from the above
    AdvIfManager::Blocks blocks;  // the branches around the call

    void FindReturn(const AdvDataManager& data);
    bool CanReturn() const;  // a story may have lost the place since it was saved
};

class AdvJumpManager {
  public:
    void RegisterLabel(std::string label) { _label = std::move(label); }
    void RegisterSubroutine(std::string label, AdvSubroutineInfo info);
    void EndSubroutine();  // the innermost call returns

    // Random jumps are collected until one of them is drawn.
    void AddRandom(std::shared_ptr<const AdvCommand> command, float rate) {
        _random.push_back({std::move(command), rate});
    }
    std::shared_ptr<const AdvCommand> GetRandomJumpCommand() const;  // none: nobody has a chance

    bool IsReserved() const { return !_label.empty() || _return; }
    const std::string& Label() const { return _label; }
    const std::optional<AdvSubroutineInfo>& Return() const { return _return; }

    void ClearOnJump();  // the calls stay
    void Clear();

    // The calls that haven't returned.
    void Write(BinaryWriter& writer, const AdvDataManager& data) const;
    void Read(BinaryReader& reader, const AdvDataManager& data);  // throws when it can't be read

  private:
    struct RandomInfo {
        std::shared_ptr<const AdvCommand> command;
        float rate;
    };
    std::string _label;
    std::optional<AdvSubroutineInfo> _return;
    std::vector<AdvSubroutineInfo> _subroutines;  // the innermost last
    std::vector<RandomInfo> _random;
};

}  // namespace game
