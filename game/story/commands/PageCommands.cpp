// PageControl   PageCtrl as for a line: waits and turns the page without one; shows the choices if there are any
// EndPage       turns the page
// PauseScenario until the game calls AdvEngine::ResumeScenario: no screen does, and the importer warns
// EndScenario, EndSceneGallery
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandPageControl : public AdvCommand {
  public:
    explicit AdvCommandPageControl(const StringGridRow& row)
        : AdvCommand(row), _type(row.ParseCellOptional(PageCtrl, AdvPageControllerType::InputBrPage)) {}

    void DoCommand(AdvEngine& engine) override {
        const bool isAsking = engine.SelectionManager().IsShowing();  // any thread may
        if (CurrentThread().IsMainThread() || isAsking) engine.Page().UpdatePageTextData(_type);
        else if (RowData().Cell(Command) == Id())  // not behind choices that all were left out
            LogError("Only the main thread turns pages; this row is left out");
    }
    bool UpdateWait(AdvEngine& engine) override {
        if (!CurrentThread().IsMainThread()) return engine.SelectionManager().IsWaitInput();
        return engine.Page().IsWaitTextCommand();
    }
    bool EndsPage() const override { return IsPageEnd(_type); }
    bool IsPageContent() const override { return true; }

  private:
    AdvPageControllerType _type;
};
const CommandName<AdvCommandPageControl> pageControl("PageControl");

const PlainCommand endPage("EndPage", [](AdvCommand&, AdvEngine&) {});  // the sheet is cut here

class AdvCommandPauseScenario : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override { engine.ScenarioPlayer().Pause(); }
    bool UpdateWait(AdvEngine& engine) override { return engine.ScenarioPlayer().IsPausing(); }
    bool EndsPage() const override { return true; }
    bool IsPageContent() const override { return true; }
};
const CommandName<AdvCommandPauseScenario> pause("PauseScenario");

const PlainCommand endScenario("EndScenario", [](AdvCommand& row, AdvEngine& engine) {
    engine.ScenarioPlayer().IsReservedEndScenario = true;
    row.CurrentThread().End();  // the main thread may still wait for a tap, or for this one
});

const PlainCommand endSceneGallery("EndSceneGallery", [](AdvCommand&, AdvEngine& engine) {
    engine.ScenarioPlayer().EndSceneGallery();
    engine.ScenarioPlayer().IsReservedEndScenario |= engine.IsSceneGallery();
});

}  // namespace

}  // namespace game
