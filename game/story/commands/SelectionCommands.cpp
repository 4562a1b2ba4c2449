// Selection       Arg1 *label  Arg2 condition  Arg3 an assignment when it is taken  Text
//                 Arg4 the button's looks, Arg5 and Arg6 a place of its own, from the foot of the others; all may stay
//                 empty
// SelectionClick  a picture that is tapped, anywhere in its rectangle: Arg1 to Arg3 as above, Arg4 its name
// SelectionEnd    shows the choices; stands behind the last one by itself, mostly with a PageControl that waits for one
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvColumnReader.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandSelectionBase : public AdvCommand {
  public:
    AdvCommandSelectionBase(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(Arg1)),
          _condition(*this, Arg2, settings, CellExpression::Kind::Condition),
          _expression(*this, Arg3, settings, CellExpression::Kind::Value) {}

    void DoCommand(AdvEngine& engine) final {
        if (_condition.Holds(engine)) Add(engine, {_label, {}, _expression.Parser(), shared_from_this()});
    }
    virtual void Add(AdvEngine& engine, AdvSelectionItem item) = 0;

    bool IsPageContent() const override { return true; }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* next) const override {
        if (next && (next->Is("Selection") || next->Is("SelectionClick"))) return {};
        if (IsPageEnd(RowData().ParseCellOptional(PageCtrl, AdvPageControllerType::InputBrPage)))
            return {"SelectionEnd", "PageControl"};
        return {"SelectionEnd"};
    }

  private:
    std::string _label;
    CellExpression _condition, _expression;
};

class AdvCommandSelection : public AdvCommandSelectionBase {
  public:
    AdvCommandSelection(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandSelectionBase(row, settings),
          _x(row.TryParseCell<float>(Arg5)),
          _y(row.TryParseCell<float>(Arg6)) {}
    void Add(AdvEngine& engine, AdvSelectionItem item) override {
        item.text = AdvColumnReader::GetLocalizedText(RowData(), Text);
        item.templateName = RowData().Cell(Arg4);
        item.x = _x;
        item.y = _y;
        engine.SelectionManager().AddSelection(std::move(item));
    }

  private:
    std::optional<float> _x, _y;
};
const CommandName<AdvCommandSelection> selection("Selection");

class AdvCommandSelectionClick : public AdvCommandSelectionBase {
  public:
    AdvCommandSelectionClick(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandSelectionBase(row, settings),
          _name(row.ParseCell<std::string>(Arg4)),
          _isPolygon(row.ParseCellOptional(Arg5, true)) {}
    void Add(AdvEngine& engine, AdvSelectionItem item) override {
        item.spriteName = _name;
        item.isPolygon = _isPolygon;
        engine.SelectionManager().AddSelectionClick(std::move(item));
    }
    std::optional<AdvColumnName> TargetColumn() const override { return Arg4; }

  private:
    std::string _name;
    bool _isPolygon;
};
const CommandName<AdvCommandSelectionClick> selectionClick("SelectionClick");

const PlainCommand selectionEnd("SelectionEnd", [](AdvCommand&, AdvEngine& engine) {
    engine.Config().StopSkipInSelection();
    engine.SelectionManager().Show();
});

}  // namespace

}  // namespace game
