#include "game/story/workshop/Rehearsal.h"

#include "engine/core/Log.h"
#include "game/story/StoryInstaller.h"

namespace game {

namespace {
AdvEngine& MakeEngine(Container& episode) {
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    return episode.Get<AdvEngine>();
}
}  // namespace

Rehearsal::Rehearsal(const AdvImportScenarios& scenarios) : _engine(MakeEngine(_episode)) { Boot(scenarios); }
Rehearsal::Rehearsal(const AdvImportScenarios& scenarios, AdvEngine& engine) : _engine(engine) { Boot(scenarios); }

void Rehearsal::Boot(const AdvImportScenarios& scenarios) {
    _engine.Page().OnBeginPage.Subscribe([this](AdvPage& page) {
        if (isTracing) _trace += Join("*", page.ScenarioLabel(), " ", page.PageNo(), "\n");
    });
    _engine.ScenarioPlayer().OnBeginCommand.Subscribe([this](const AdvCommand& command) {
        if (isTracing) Note(command);
    });
    // Of other threads, too: the page doesn't wait for those.
    _engine.ScenarioPlayer().OnUpdateWaitingCommand.Subscribe(
        [this](const AdvCommand& command) { _isTapDue |= command.Is("WaitInput"); });
    _engine.SelectionManager().OnSelected.Subscribe([this](const AdvSelectionItem& item) {
        if (isTracing) _trace += "  > " + item.text + "\n";
    });
    _engine.SystemSaveData().dontUseSystemSaveData = true;
    _engine.Config().defaultData.messageSpeed = 1;
    _engine.BootFromExportData(scenarios);
}

void Rehearsal::Note(const AdvCommand& command) {
    const StringGridRow& row = command.RowData();
    // Such as who speaks, and then the line. With the first of them the row runs again.
    const bool isSameRow =
        _noted.sheet == &row.Grid() && _noted.row == row.RowIndex() && _noted.firstCommand != command.Id();
    if (!isSameRow) _noted = {&row.Grid(), row.RowIndex(), std::string(command.Id())};
    const bool isLine = command.Is("Text") || command.Is("ExText");
    _trace += "  ";
    if (!command.CurrentThread().IsMainThread()) _trace += command.CurrentThread().ThreadName() + ": ";
    _trace += command.Id();
    for (const auto& [heading, column] : row.Grid().Columns()) {
        const std::string_view cell = row.CellAt(column);
        if (cell.empty() || heading == "Command" || heading.starts_with("//")) continue;
        if (heading == "Text" && (isLine || !(isSameRow || command.Is("Character")))) _trace += Join(" \"", cell, "\"");
        if (heading != "Text" && !isSameRow) _trace += Join(" ", cell);
    }
    _trace += "\n";
}

bool Rehearsal::Play(const std::string& label) {
    _engine.StartGame(label);
    return ReadOn();
}

bool Rehearsal::ReadOn() {
    for (int frame = 0; frame < mostFrames && !_engine.IsEndScenario(); ++frame) {
        Tap();
        World::Current().Step(1 / 60.f);
    }
    return _engine.IsEndScenario();
}

void Rehearsal::Tap() {
    AdvPage& page = _engine.Page();
    if (AdvSelectionManager& selections = _engine.SelectionManager(); selections.IsWaitInput()) {
        const size_t buttons = selections.Selections().size(), all = buttons + selections.SpriteSelections().size();
        size_t choice = _choice < choices.size() ? size_t(choices[_choice++]) : 0;
        if (choice >= all) {
            LogError("*", page.ScenarioLabel(), " has ", all, " choices, not ", choice + 1, ": the first one is taken");
            choice = 0;
        }
        if (choice < buttons) return selections.Select(choice);
        return selections.Select(selections.SpriteSelections()[choice - buttons]);
    }
    const AdvPageStatus status = page.Status();
    if (status == AdvPageStatus::WaitInputInPage || status == AdvPageStatus::WaitInputBrPage) page.InputSendMessage();
    if (std::exchange(_isTapDue, false) || page.IsWaitingInputCommand) _engine.UiManager().IsInputTrig = true;
    _engine.UiManager().IsInputTrigCustom = true;  // nobody else ends WaitCustom here
    if (_engine.IsPausingScenario()) _engine.ResumeScenario();
}

}  // namespace game
