#include "game/story/script/AdvScenarioLabelData.h"

#include "game/AppLog.h"
#include "game/story/script/AdvCommandScenarioLabel.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/script/AdvJumpManager.h"

namespace game {

namespace {

bool IsSubroutineCall(const AdvCommand& command) {
    return command.Is("JumpSubroutine") || command.Is("JumpSubroutineRandom");
}

}  // namespace

AdvScenarioLabelData::AdvScenarioLabelData(std::string name, std::shared_ptr<AdvCommandScenarioLabel> command,
                                           Commands commands)
    : _name(std::move(name)), _command(std::move(command)), _commands(std::move(commands)) {
    for (int start = 0; start < int(_commands.size());) {
        const int end = GetPageEndIndex(start);
        _pages.emplace_back(*this, int(_pages.size()),
                            std::span(_commands).subspan(size_t(start), size_t(end - start + 1)));
        start = end + 1;
    }
    for (AdvScenarioPageData& page : _pages) page.Init();
}

bool AdvScenarioLabelData::IsSavePoint() const {
    return _command && _command->Type() == AdvScenarioLabelType::SavePoint;
}

std::string AdvScenarioLabelData::Title() const { return _command ? _command->Title() : ""; }

int AdvScenarioLabelData::GetPageEndIndex(int start) const {
    const int count = int(_commands.size());
    for (int end = start; end < count; ++end) {
        if (_commands[size_t(end)]->Is("EndPage")) return end;
        if (!_commands[size_t(end)]->EndsPage()) continue;
        for (int next = end + 1; next < count && !_commands[size_t(next)]->IsPageContent(); ++next)
            if (_commands[size_t(next)]->Is("EndPage")) return next;
        return end;
    }
    return count - 1;
}

int AdvScenarioLabelData::CountSubroutineCommands() const {
    return int(std::ranges::count_if(_commands, [](const auto& command) { return IsSubroutineCall(*command); }));
}

int AdvScenarioLabelData::GetSubroutineCommandIndex(const AdvCommand& command) const {
    int index = 0;
    for (const auto& each : _commands) {
        if (each.get() == &command) return index;
        if (IsSubroutineCall(*each)) ++index;
    }
    AppLog::Error("Not found Subroutine Command");
    return -1;
}

void AdvScenarioLabelData::SetSubroutineRetunInfo(int subroutineCommandIndex, AdvSubroutineInfo& info) {
    const AdvCommand* call = nullptr;
    int index = 0;
    for (AdvScenarioPageData& page : _pages) {
        for (const auto& command : page.CommandList()) {
            if (!call) {
                if (IsSubroutineCall(*command) && index++ == subroutineCommandIndex) call = command.get();
            } else if (!(call->Is("JumpSubroutineRandom") && command->Is("JumpSubroutineRandom"))) {
                info.returnTo = {this, page.PageNo(), command.get()};
                return;
            }
        }
    }
    info.returnTo = {NextLabelData};
}

// ---- Files that will soon be needed

bool AdvScenarioLabelData::IsEndingInJump() const {
    if (_commands.empty()) return false;
    auto last = _commands.rbegin();
    if ((*last)->Is("PageControl") && _commands.size() > 1) ++last;
    const AdvCommand& command = **last;
    if (command.Is("EndScenario") || command.Is("SelectionEnd") || command.Is("JumpRandomEnd")) return true;
    return (command.Is("Jump") || IsSubroutineCall(command)) && command.RowData().IsEmptyCell(AdvColumnName::Arg2);
}

std::vector<IAssetFile*> AdvScenarioLabelData::MakePreloadFileList(const AdvDataManager& data, int page,
                                                                   int maxFilePreload, int deepLevel) {
    constexpr int mostPages = 30;  // a reader needs some minutes for them
    int pages = 0;
    std::vector<IAssetFile*> files;
    const auto addPage = [&](const AdvScenarioPageData& each) {
        for (const AdvCommand* command : each.LoadingCommands())
            for (IAssetFile* file : command->LoadFileList())
                if (std::ranges::find(files, file) == files.end()) files.push_back(file);
        return int(files.size()) >= maxFilePreload || ++pages == mostPages;
    };
    AdvScenarioLabelData* last = this;
    for (AdvScenarioLabelData* label = this; label; label = label->NextLabelData, page = 0) {
        for (size_t i = size_t(page); i < label->_pages.size(); ++i)
            if (addPage(label->_pages[i])) return files;
        last = label;
        if (label->IsEndingInJump()) break;
    }
    if (!last->IsEndingInJump()) return files;

    std::vector<AdvScenarioLabelData*> next;
    std::set<const AdvScenarioLabelData*> seen;
    for (size_t i = size_t(page); i < last->_pages.size(); ++i)
        for (const auto& target : last->_pages[i].GetJumpTargetLabels(data)) next.push_back(target.label);
    for (; deepLevel > 0 && !next.empty(); --deepLevel) {
        for (AdvScenarioLabelData* label : std::exchange(next, {})) {
            if (!seen.insert(label).second || label->_pages.empty()) continue;
            if (addPage(label->_pages[0])) return files;
            for (const auto& target : label->_pages[0].GetJumpTargetLabels(data))
                if (!target.isChoice) next.push_back(target.label);
        }
    }
    return files;
}

}  // namespace game
