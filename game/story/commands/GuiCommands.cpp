// Parts of the screen by their name in Arg1: Windows, Choices, Menu, and what else a scene marks for it (AdvGuiObject.h).
//
// GuiActive    Arg2 true or false   without a name: all of them
// GuiReset     as it was at first   without a name: all of them
// GuiPosition  Arg2 x  Arg3 y       what is empty stays
// GuiSize      Arg2 width  Arg3 height
#include "game/story/script/AdvEngine.h"

namespace game {

namespace {

using enum AdvColumnName;

class AdvCommandGui : public AdvCommand {
  public:
    explicit AdvCommandGui(const StringGridRow& row) : AdvCommand(row), _name(row.Cell(Arg1)) {}

    void DoCommand(AdvEngine& engine) final {
        AdvGuiManager& gui = engine.GuiManager();
        if (_name.empty() && MayBeAll()) {
            for (AdvGuiObject* object : gui.GuiObjects()) Act(*object);
        } else if (AdvGuiObject* object = gui.TryGetGuiObject(_name)) {
            Act(*object);
        } else if (!gui.IsSilent()) {
            LogError(_name + " is not found in GuiManager", Arg1);
        }
    }
    virtual void Act(AdvGuiObject& object) const = 0;
    virtual bool MayBeAll() const { return false; }

  private:
    std::string _name;
};

class AdvCommandGuiReset : public AdvCommandGui {
  public:
    using AdvCommandGui::AdvCommandGui;
    void Act(AdvGuiObject& object) const override { object.Reset(); }
    bool MayBeAll() const override { return true; }
};
const CommandName<AdvCommandGuiReset> reset("GuiReset");

class AdvCommandGuiActive : public AdvCommandGui {
  public:
    explicit AdvCommandGuiActive(const StringGridRow& row)
        : AdvCommandGui(row), _isActive(row.ParseCell<bool>(Arg2)) {}
    void Act(AdvGuiObject& object) const override { object.SetActive(_isActive); }
    bool MayBeAll() const override { return true; }

  private:
    bool _isActive;
};
const CommandName<AdvCommandGuiActive> active("GuiActive");

template <void (AdvGuiObject::*Set)(std::optional<float>, std::optional<float>)>
class AdvCommandGuiNumbers : public AdvCommandGui {
  public:
    explicit AdvCommandGuiNumbers(const StringGridRow& row)
        : AdvCommandGui(row), _first(row.TryParseCell<float>(Arg2)), _second(row.TryParseCell<float>(Arg3)) {
        row.Require(Arg1);
    }
    void Act(AdvGuiObject& object) const override { (object.*Set)(_first, _second); }

  private:
    std::optional<float> _first, _second;
};
const CommandName<AdvCommandGuiNumbers<&AdvGuiObject::SetPosition>> position("GuiPosition");
const CommandName<AdvCommandGuiNumbers<&AdvGuiObject::SetSize>> size("GuiSize");

}  // namespace

}  // namespace game
