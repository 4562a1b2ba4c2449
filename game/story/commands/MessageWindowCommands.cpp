// ChangeMessageWindow                  Arg1 the window in which the next lines are read
// InitMessageWindow                    Arg1 to Arg6 exactly these windows are there
// ShowMessageWindow, HideMessageWindow  until the next line or the end of the page
// ShowMenuButton, HideMenuButton
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

class AdvCommandChangeMessageWindow : public AdvCommand {
  public:
    explicit AdvCommandChangeMessageWindow(const StringGridRow& row)
        : AdvCommand(row), _name(row.ParseCell<std::string>(AdvColumnName::Arg1)) {}
    void InitWithPage(AdvScenarioPageData& page) override { page.SetMessageWindowName(_name); }
    void DoCommand(AdvEngine& engine) override { engine.MessageWindowManager().ChangeCurrentWindow(_name); }

  private:
    std::string _name;
};
const CommandName<AdvCommandChangeMessageWindow> change("ChangeMessageWindow");

class AdvCommandInitMessageWindow : public AdvCommand {
  public:
    explicit AdvCommandInitMessageWindow(const StringGridRow& row) : AdvCommand(row) {
        using enum AdvColumnName;
        for (const AdvColumnName column : {Arg1, Arg2, Arg3, Arg4, Arg5, Arg6}) {
            const std::string name(row.Cell(column));
            if (name.empty()) continue;
            if (std::ranges::find(_names, name) == _names.end()) _names.push_back(name);
            else
                LogError(name + " is duplicated. You cannot use the same message windows name more than once.", column);
        }
        if (_names.empty()) LogError("Not set data in this command");
    }
    void InitWithPage(AdvScenarioPageData& page) override {
        if (!_names.empty()) page.SetMessageWindowName(_names[0]);
    }
    void DoCommand(AdvEngine& engine) override {
        engine.MessageWindowManager().ChangeActiveWindows(_names);
        if (const AdvScenarioPageData* page = engine.Page().CurrentData())
            engine.MessageWindowManager().ChangeCurrentWindow(page->MessageWindowName());
    }

  private:
    std::vector<std::string> _names;
};
const CommandName<AdvCommandInitMessageWindow> init("InitMessageWindow");

template <void (AdvUiManager::*Act)()>
class AdvCommandUi : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override { (engine.UiManager().*Act)(); }
};
const CommandName<AdvCommandUi<&AdvUiManager::ShowMessageWindow>> show("ShowMessageWindow");
const CommandName<AdvCommandUi<&AdvUiManager::HideMessageWindow>> hide("HideMessageWindow");
const CommandName<AdvCommandUi<&AdvUiManager::ShowMenuButton>> showMenu("ShowMenuButton");
const CommandName<AdvCommandUi<&AdvUiManager::HideMenuButton>> hideMenu("HideMenuButton");

}  // namespace

}  // namespace game
