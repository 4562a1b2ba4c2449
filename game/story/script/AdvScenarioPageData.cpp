#include "game/story/script/AdvScenarioPageData.h"

#include "game/story/script/AdvCommandText.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

void AdvScenarioPageData::Init() {
    for (const auto& command : _commands) {
        command->InitWithPage(*this);
        if (command->HasFilesToLoad()) _loadingCommands.push_back(command.get());
    }
}

std::shared_ptr<AdvCommand> AdvScenarioPageData::GetCommand(int index) const {
    return size_t(index) < _commands.size() ? _commands[size_t(index)] : nullptr;
}

int AdvScenarioPageData::IndexOf(const AdvCommand& command) const {
    const auto found = std::ranges::find(_commands, &command, [](const auto& each) { return each.get(); });
    return int(found - _commands.begin());
}

int AdvScenarioPageData::GetIfSkipCommandIndex(int index) const {
    for (size_t i = size_t(index); i < _commands.size(); ++i) {
        if (!_commands[i]->IsIfFamily()) continue;
        if (_commands[i]->Is("If")) return index;
        for (size_t end = size_t(index) + 1; end < _commands.size(); ++end)
            if (_commands[end]->Is("EndIf")) return int(end);
    }
    return index;
}

bool AdvScenarioPageData::IsSkipPageByLanguage() const {
    if (_texts.empty()) return false;
    const bool mayBeBlank =
        LanguageManager::Instance().Setting().blankTextType == LanguageBlankTextType::AllowBlankText;
    return std::ranges::all_of(_texts, &AdvCommandText::IsSkipPageText) ||
           (mayBeBlank && std::ranges::all_of(_texts, &AdvCommandText::IsBlankLocalizedText));
}

bool AdvScenarioPageData::IsInitMessageWindowFirst() const {
    for (const auto& command : _commands) {
        if (command->Is("Text") || command->Is("ExText")) return false;
        if (command->Is("InitMessageWindow")) return true;
    }
    return false;
}

const std::vector<AdvScenarioPageData::JumpTarget>& AdvScenarioPageData::GetJumpTargetLabels(
    const AdvDataManager& data) {
    if (_jumpTargets) return *_jumpTargets;
    _jumpTargets.emplace();
    for (const auto& command : _commands)
        for (const std::string_view name : command->JumpTargetLabels())
            if (AdvScenarioLabelData* label = data.FindScenarioLabelData(name))
                _jumpTargets->push_back({label, !command->Id().starts_with("Jump")});
    return *_jumpTargets;
}

}  // namespace game
