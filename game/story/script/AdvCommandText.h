// A line: what somebody says, or the story itself.
//
// The column PageCtrl says what comes after it:
//   InputBrPage (or empty)  waits for a tap, then turns the page      BrPage  turns it without waiting
//   Input, InputBr          waits for a tap; the page goes on, perhaps on a new line
//   KeepText, Next, Br      goes on at once, perhaps on a new line
// The tag <skip_text> in the line takes the wait away: a page's end stays one, everything else is as Next.
//
// Voice is heard with it. ExText has more: LipSyncCharacters "Riku, Nagi" and LipSyncVoices "01_01_013, 01_01_014" speak at
// the same time. WindowType names the window for the page.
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
    void OnLanguageChanged(AdvEngine& engine) override;

    AdvPageControllerType PageCtrlType() const;
    void ApplySkipTextTag(std::string_view line);
    IAssetFile* VoiceFile() const { return _voice; }  // perhaps none
    struct ExtraVoice {
        std::string label;  // who speaks
        IAssetFile* file;
    };
    const std::vector<ExtraVoice>& ExtraVoices() const { return _extraVoices; }
    std::string Text() const;     // in the reader's language, with its tags
    bool IsSkipPageText() const;  // this language leaves the line out
    bool IsBlankLocalizedText() const;

  private:
    void LoadVoiceFiles(AdvSettingDataManager& settings);
    void PlayVoices(AdvEngine& engine) const;

    AdvPageControllerType _pageCtrlType;
    bool _isWithoutWait = false;
    IAssetFile* _voice = nullptr;
    std::vector<ExtraVoice> _extraVoices;
};

}  // namespace game
