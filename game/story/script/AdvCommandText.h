// A line: what somebody says, or the story itself.
//
// The column PageCtrl says what comes after it:
//   InputBrPage (or empty)  waits for a tap, then turns the page      BrPage  turns it without waiting
//   Input, InputBr          waits for a tap; the page goes on, perhaps on a new line
//   KeepText, Next, Br      goes on at once, perhaps on a new line
#pragma once

#include "game/story/script/AdvCommand.h"

namespace game {

enum class AdvPageControllerType { InputBrPage, KeepText, Next, Input, Br, InputBr, BrPage };
ENUM_NAMES(AdvPageControllerType, InputBrPage, KeepText, Next, Input, Br, InputBr, BrPage)

constexpr bool IsPageEnd(AdvPageControllerType type) {
    return type == AdvPageControllerType::InputBrPage || type == AdvPageControllerType::BrPage;
}
constexpr bool IsNextBr(AdvPageControllerType type) {
    return type == AdvPageControllerType::Br || type == AdvPageControllerType::InputBr;
}
constexpr bool IsWaitInput(AdvPageControllerType type) {
    using enum AdvPageControllerType;
    return type == InputBrPage || type == Input || type == InputBr;
}

class AdvCommandText : public AdvCommand {
  public:
    AdvCommandText(const StringGridRow& row, AdvSettingDataManager& settings);

    void DoCommand(AdvEngine& engine) override;
    bool UpdateWait(AdvEngine& engine) override;
    bool EndsPage() const override { return IsPageEnd(_pageCtrlType); }
    bool IsPageContent() const override { return true; }
    void InitWithPage(AdvScenarioPageData& page) override;

    AdvPageControllerType PageCtrlType() const { return _pageCtrlType; }
    std::string Text() const;     // in the reader's language, with its tags
    bool IsSkipPageText() const;  // this language leaves the line out
    bool IsBlankLocalizedText() const;

  private:
    AdvPageControllerType _pageCtrlType;
};

}  // namespace game
