// Selection       Arg1 *label  Arg2 condition  Arg3 an assignment when it is taken  Text
//                 Arg4 the button's looks, Arg5 and Arg6 a place of its own; all may stay empty
// SelectionClick  a picture that is tapped: Arg1 to Arg3 as above, Arg4 its name, Arg5 false: its rectangle counts
// SelectionEnd    shows the choices; stands behind the last one by itself, mostly with a PageControl that waits for one
#include "game/story/commands/CellExpression.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/sheets/AdvColumnReader.h"
#include "game/story/text/NovelTextData.h"

namespace game {

namespace {

class AdvCommandSelectionBase : public AdvCommand {
  public:
    AdvCommandSelectionBase(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommand(row),
          _label(ParseScenarioLabel(AdvColumnName::Arg1)),
          _condition(*this, AdvColumnName::Arg2, settings, CellExpression::Kind::Condition),
          _expression(*this, AdvColumnName::Arg3, settings, CellExpression::Kind::Value) {}

    void DoCommand(AdvEngine& engine) final {
        if (_condition.Holds(engine)) Add(engine, {_label, {}, _expression.Parser(), shared_from_this()});
    }
    virtual void Add(AdvEngine& engine, AdvSelectionItem item) = 0;

    bool IsPageContent() const override { return true; }
    std::vector<std::string_view> JumpTargetLabels() const override { return {_label}; }
    std::vector<std::string_view> GetExtraCommandIds(const AdvCommand* next) const override {
        if (next && (next->Is("Selection") || next->Is("SelectionClick"))) return {};
        if (IsPageEnd(RowData().ParseCellOptional(AdvColumnName::PageCtrl, AdvPageControllerType::InputBrPage)))
            return {"SelectionEnd", "PageControl"};
        return {"SelectionEnd"};
    }

  private:
    std::string _label;
    CellExpression _condition, _expression;
};

class AdvCommandSelection : public AdvCommandSelectionBase {
  public:
    using AdvCommandSelectionBase::AdvCommandSelectionBase;
    void Add(AdvEngine& engine, AdvSelectionItem item) override {
        const auto read = [&](AdvColumnName column) {
            float value;
            return RowData().TryParseCell(column, value) ? std::optional(value) : std::nullopt;
        };
        item.text = NovelTextData::ToNoTagText(AdvColumnReader::GetLocalizedText(RowData(), AdvColumnName::Text));
        item.templateName = RowData().Cell(AdvColumnName::Arg4);
        item.x = read(AdvColumnName::Arg5);
        item.y = read(AdvColumnName::Arg6);
        engine.SelectionManager().AddSelection(std::move(item));
    }
};
const CommandName<AdvCommandSelection> selection("Selection");

class AdvCommandSelectionClick : public AdvCommandSelectionBase {
  public:
    AdvCommandSelectionClick(const StringGridRow& row, AdvSettingDataManager& settings)
        : AdvCommandSelectionBase(row, settings),
          _name(row.ParseCell<std::string>(AdvColumnName::Arg4)),
          _isPolygon(row.ParseCellOptional(AdvColumnName::Arg5, true)) {}
    void Add(AdvEngine& engine, AdvSelectionItem item) override {
        item.spriteName = _name;
        item.isPolygon = _isPolygon;
        engine.SelectionManager().AddSelectionClick(std::move(item));
    }

  private:
    std::string _name;
    bool _isPolygon;
};
const CommandName<AdvCommandSelectionClick> selectionClick("SelectionClick");

class AdvCommandSelectionEnd : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine& engine) override {
        engine.Config().StopSkipInSelection();
        engine.SelectionManager().Show();
    }
};
const CommandName<AdvCommandSelectionEnd> selectionEnd("SelectionEnd");

}  // namespace

}  // namespace game
