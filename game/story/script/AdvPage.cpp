#include "game/story/script/AdvPage.h"

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEngine.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvPage>(); });

void AdvPage::BeginPage(AdvScenarioPageData& page) {
    _page = &page;
    _text.clear();
    _status = AdvPageStatus::None;
    OnBeginPage(*this);
    _engine->UiManager().OnBeginPage();
}

void AdvPage::EndPage() {
    _status = AdvPageStatus::None;
    _engine->ScenarioPlayer().MainThread().WaitManager().SkipOnPageEnd();
    _engine->UiManager().OnEndPage();
    OnEndPage(*this);
    _page = nullptr;
}

void AdvPage::Clear() {
    _page = nullptr;
    _text.clear();
    _status = AdvPageStatus::None;
    _isInput = IsWaitingInputCommand = false;
}

std::string AdvPage::ScenarioLabel() const { return _page ? _page->ScenarioLabelData().ScenarioLabel() : ""; }

std::string AdvPage::SaveTitle() const { return _page ? _page->ScenarioLabelData().Title() : ""; }

void AdvPage::UpdatePageTextData(AdvCommandText& text) {
    _text += text.Text();
    if (IsNextBr(text.PageCtrlType())) _text += '\n';
    _control = text.PageCtrlType();
    _status = AdvPageStatus::SendChar;
    _engine->UiManager().ShowMessageWindow();
    OnChangeText(*this);
}

void AdvPage::UpdatePageTextData(AdvPageControllerType type) {
    _control = type;
    if (_engine->SelectionManager().TryStartWaitInput()) return;
    _status = AdvPageStatus::SendChar;
    _engine->UiManager().ShowMessageWindow();
}

bool AdvPage::IsWaitTextCommand() const {
    return _engine->SelectionManager().IsWaitInput() ||
           (_status != AdvPageStatus::None && _status != AdvPageStatus::OtherCommandInPage);
}

void AdvPage::UpdateText() {
    AdvWaitManager& effects = _engine->ScenarioPlayer().MainThread().WaitManager();
    const bool isInput = std::exchange(_isInput, false) || CheckSkip();
    switch (_status) {
        case AdvPageStatus::SendChar: return EndSendChar();
        case AdvPageStatus::WaitEffectOnInputInPage:
            if (!effects.IsWaitingInputInPage()) _status = AdvPageStatus::WaitInputInPage;
            else if (isInput) effects.SkipInputInPage();
            return;
        case AdvPageStatus::WaitEffectOnEndPage:
            if (!effects.IsWaitingPageEnd()) _status = AdvPageStatus::WaitInputBrPage;
            else if (isInput) effects.SkipPageEnd();
            return;
        case AdvPageStatus::WaitInputInPage:
        case AdvPageStatus::WaitInputBrPage:
            if (isInput) EndWaitInput();
            return;
        default: return;
    }
}

void AdvPage::TellNow() {
    _now->isSkipping = CheckSkip();
    _now->skippedSpeed = CheckSkip() ? _config->skipSpeed : 1;
    _now->isTapped = _engine->UiManager().IsInputTrig;
}

// The whole line is there.
void AdvPage::EndSendChar() {
    AdvWaitManager& effects = _engine->ScenarioPlayer().MainThread().WaitManager();
    if (IsPageEnd(_control) && _engine->SelectionManager().TryStartWaitInput()) return ToNextCommand();
    if (!IsWaitInput(_control)) return ToNextCommand();
    if (IsPageEnd(_control))
        _status = effects.IsWaitingPageEnd() ? AdvPageStatus::WaitEffectOnEndPage : AdvPageStatus::WaitInputBrPage;
    else
        _status =
            effects.IsWaitingInputInPage() ? AdvPageStatus::WaitEffectOnInputInPage : AdvPageStatus::WaitInputInPage;
}

void AdvPage::EndWaitInput() {
    if (!IsPageEnd(_control)) _engine->ScenarioPlayer().MainThread().WaitManager().SkipOnInput();
    ToNextCommand();
}

void AdvPage::ToNextCommand() {
    _status = IsPageEnd(_control) ? AdvPageStatus::None : AdvPageStatus::OtherCommandInPage;
}

}  // namespace game
