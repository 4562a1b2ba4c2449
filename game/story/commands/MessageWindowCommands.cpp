// ChangeMessageWindow                  Arg1 the window in which the next lines are read
// InitMessageWindow                    Arg1 to Arg6 exactly these windows are there
// ShowMessageWindow, HideMessageWindow  until the next line or the end of the page
// ShowMenuButton, HideMenuButton
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandChangeMessageWindow : public AdvCommand {
  public:
    explicit AdvCommandChangeMessageWindow(const StringGridRow& row)
        : AdvCommand(row), _name(row.ParseCell<std::string>(Arg1)) {}
    void InitWithPage(AdvScenarioPageData& page) override { page.SetMessageWindowName(_name); }
    void DoCommand(AdvEngine& engine) override { engine.MessageWindowManager().ChangeCurrentWindow(_name); }

  private:
    std::string _name;
};
const CommandName<AdvCommandChangeMessageWindow> change("ChangeMessageWindow");

class AdvCommandInitMessageWindow : public AdvCommand {
  public:
    explicit AdvCommandInitMessageWindow(const StringGridRow& row) : AdvCommand(row) {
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

const PlainCommand
    show("ShowMessageWindow", [](AdvCommand&, AdvEngine& engine) { engine.UiManager().ShowMessageWindow(); }),
    hide("HideMessageWindow", [](AdvCommand&, AdvEngine& engine) { engine.UiManager().HideMessageWindow(); }),
    showMenu("ShowMenuButton", [](AdvCommand&, AdvEngine& engine) { engine.UiManager().ShowMenuButton(); }),
    hideMenu("HideMenuButton", [](AdvCommand&, AdvEngine& engine) { engine.UiManager().HideMenuButton(); });

}  // namespace

}  // namespace game
