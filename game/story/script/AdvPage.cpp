#include "game/story/script/AdvPage.h"

#include "engine/core/Guard.h"
#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/text/NovelTextParser.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvPage>(); });

namespace {
constexpr float readingTime = 0.05f;  // seconds for each character
}  // namespace

// ---- Pages

void AdvPage::BeginPage(AdvScenarioPageData& page) {
    Reset();
    _page = &page;
    _isReadPage = _engine->SystemSaveData().IsReadPage(HistoryLabel(), PageNo());
    OnBeginPage(*this);
    _engine->UiManager().HideMessageWindow();
    if (!page.IsInitMessageWindowFirst())
        _engine->MessageWindowManager().ChangeCurrentWindow(page.MessageWindowName());
    if (!page.IsEmptyText()) _engine->BacklogManager().AddPage();
}

void AdvPage::UpdateAutoSaveData() {
    NameSave();
    _engine->SaveManager().UpdateAutoSaveData(_saveTitle);
    _isSaved = true;
}

// Until its first line is there, a page is called like the one before.
void AdvPage::NameSave() {
    if (const std::string title = _page->ScenarioLabelData().Title(); !title.empty()) _saveTitle = title;
    else if (saveTitleType == AdvPageSaveTitleType::Parameter)
        _saveTitle = _engine->Param().GetParameterString(saveTitleParamName);
    else if (!_lines.empty()) _saveTitle = saveTitleType == AdvPageSaveTitleType::LogNoneMeta ? _data.noTagText : _text;
    if (_isSaved) _engine->SaveManager().CurrentAutoSaveData().SetTitle(_saveTitle);
}

void AdvPage::EndPage() {
    SetStatus(AdvPageStatus::None);
    if (!_page->IsEmptyText()) StopVoiceOnClick();
    _engine->ScenarioPlayer().MainThread().WaitManager().SkipOnPageEnd();
    _engine->BacklogManager().EndPage();
    _engine->SystemSaveData().AddReadPage(HistoryLabel(), PageNo());
    _engine->UiManager().HideMessageWindow();
    OnEndPage(*this);
    Reset();
}

void AdvPage::Clear() {
    Reset();
    _saveTitle.clear();
    SetCharacterInfo({});
}

void AdvPage::Reset() {
    _page = nullptr;
    _isReadPage = _isSaved = false;
    if (!_lines.empty()) ++_now->texts;
    _lines.clear();
    RemakeTextData();
    _reveal = {};
    SetStatus(AdvPageStatus::None);
    _isInput = _isInputDuringSend = IsWaitingInputCommand = false;
}

std::string AdvPage::ScenarioLabel() const { return _page ? _page->ScenarioLabelData().ScenarioLabel() : ""; }
std::string AdvPage::HistoryLabel() const {
    return _engine->DataManager().NameForSaves(_page->ScenarioLabelData());
}
bool AdvPage::IsSavePoint() const { return _page && PageNo() == 0 && _page->ScenarioLabelData().IsSavePoint(); }

void AdvPage::SetCharacterInfo(std::optional<AdvCharacterInfo> character) {
    _character = std::move(character);
    _now->characterLabel = _character ? _character->label : "";
}

// ---- Lines

void AdvPage::UpdatePageTextData(AdvCommandText& text) {
    std::string errors;
    Line line{std::static_pointer_cast<const AdvCommandText>(text.shared_from_this()),
              NovelTextData::ToNoTagText(text.Text(), &errors)};
    if (!errors.empty()) text.LogError(errors, AdvColumnName::Text);
    text.ApplySkipTextTag(line.text);
    _lines.push_back(line);
    ++_now->texts;
    RemakeTextData();
    NameSave();
    _engine->BacklogManager().AddData(text, _character ? &*_character : nullptr, std::move(line.text));

    Begin(text.PageCtrlType());
}

void AdvPage::UpdatePageTextData(AdvPageControllerType type) {
    if (IsSendChar()) EndSendChar();  // another thread asks in the middle of a line
    if (_engine->SelectionManager().TryStartWaitInput()) {
        _control = type;
        return ToNextCommand();
    }
    Begin(type);
}

void AdvPage::RemakeTextData() {
    _text.clear();
    for (const Line& line : _lines) {
        _text += line.text;
        if (IsNextBr(line.command->PageCtrlType())) _text += '\n';
    }
    _data = NovelTextData(_text);
}

void AdvPage::TellText() {
    OnChangeText(*this);
    const std::string name = _lines.empty() ? "" : NameText();  // nobody says nothing
    _engine->MessageWindowManager().ChangeCurrentWindowText(
        {_text, name, CharacterLabel(), int(_reveal.Length()), LinesAhead()});
    _engine->OnPageTextChange(*_engine);
}

// Those that may still run. Parameters get their values then, and expressions may change them: here they are gaps.
std::string AdvPage::LinesAhead() const {
    std::string ahead;
    if (_lines.empty()) return ahead;
    const ScopeGuard restore(
        [params = std::exchange(NovelTextParser::Params, nullptr)] { NovelTextParser::Params = params; });
    for (const AdvCommandText* line : _page->TextDataList()) {
        if (line->RowData().RowIndex() <= _lines.back().command->RowData().RowIndex()) continue;
        ahead += NovelTextData::ToNoTagText(line->Text());
        if (IsNextBr(line->PageCtrlType())) ahead += '\n';
    }
    return ahead;
}

void AdvPage::Begin(AdvPageControllerType type) {
    _control = type;
    SetStatus(AdvPageStatus::SendChar);
    if (!_lines.empty() || IsWaitInput(type)) _engine->UiManager().ShowMessageWindow();
    if (_lines.size() == 1) OnBeginText(*this);
    TellText();
    if (CheckSkip() || _isInputDuringSend || IsInstantText()) EndSendChar();
}

bool AdvPage::IsInstantText() const {
    return _data.isNoWaitAll || (!_data.containsSpeedTag && _config->GetTimeSendChar(_isReadPage) <= 0);
}

void AdvPage::OnChangeLanguage() {
    if (!_page || _lines.empty()) return;
    for (Line& line : _lines) line.text = NovelTextData::ToNoTagText(line.command->Text());
    RemakeTextData();
    _reveal.SetLength(float(_data.Length()));
    TellText();
}

bool AdvPage::IsWaitTextCommand() const {
    return _engine->SelectionManager().IsWaitInput() ||
           (_status != AdvPageStatus::None && _status != AdvPageStatus::OtherCommandInPage);
}

bool AdvPage::IsWaitingForTap() const {
    if (!IsWaitInputInPage() && !IsWaitBrPage()) return false;
    return !_config->IsAutoBrPage() && !_engine->SelectionManager().IsWaitInput() && !_engine->Sound().IsPlayingVoice();
}

// ---- A frame

void AdvPage::UpdateText() {
    _isInputDuringSend = false;
    switch (_status) {
        case AdvPageStatus::SendChar: UpdateSendChar(); break;
        case AdvPageStatus::WaitEffectOnInputInPage:
        case AdvPageStatus::WaitEffectOnEndPage: UpdateWaitEffect(); break;
        case AdvPageStatus::WaitInputInPage:
        case AdvPageStatus::WaitInputBrPage: UpdateWaitInput(); break;
        case AdvPageStatus::None:
        case AdvPageStatus::OtherCommandInPage: break;
    }
    _isInput = false;
}

void AdvPage::TellNow() {
    _now->textLength = int(_reveal.Length());
    _now->isSendChar = IsSendChar();
    _now->isTapped = _engine->UiManager().IsInputTrig;
    _now->isSkipping = CheckSkip();
    _now->skippedSpeed = SkippedSpeed();
}

void AdvPage::SetStatus(AdvPageStatus status) {
    if (std::exchange(_status, status) == status) return;
    _isEffectSkipped = false;
    OnChangeStatus(*this);
    if (status == AdvPageStatus::WaitInputInPage) OnTrigWaitInputInPage(*this);
    if (status == AdvPageStatus::WaitInputBrPage) OnTrigWaitInputBrPage(*this);
}

void AdvPage::UpdateSendChar() {
    OnUpdateSendChar(*this);
    const int next = int(_reveal.Length());
    const bool isSlowed = next < _data.Length() && _data.charList[size_t(next)].customInfo.speed;
    if ((_isInput || CheckSkip()) && (enableSkipSpeedTag || !isSlowed)) {
        _isInputDuringSend = _isInput;
        return EndSendChar();
    }
    _reveal.Update(_data, _data.Length(), _time->DeltaTime(), _config->GetTimeSendChar(_isReadPage));
    if (_reveal.Length() >= float(_data.Length())) EndSendChar();
}

// The whole line is there.
void AdvPage::EndSendChar() {
    const float missing = float(_data.Length()) - _reveal.Length();
    _displayTime = 0;
    _quietTime = -missing * readingTime;
    // A rest at its end counts only where nobody taps.
    if (missing > 0 || IsWaitInput(_control)) _reveal.SetLength(float(_data.Length()));
    OnEndText(*this);
    if (IsPageEnd(_control) && _engine->SelectionManager().TryStartWaitInput()) return ToNextCommand();
    if (!IsWaitInput(_control)) return ToNextCommand();
    AdvWaitManager& effects = _engine->ScenarioPlayer().MainThread().WaitManager();
    if (IsPageEnd(_control))
        SetStatus(effects.IsWaitingPageEnd() ? AdvPageStatus::WaitEffectOnEndPage : AdvPageStatus::WaitInputBrPage);
    else
        SetStatus(effects.IsWaitingInputInPage() ? AdvPageStatus::WaitEffectOnInputInPage
                                                 : AdvPageStatus::WaitInputInPage);
}

void AdvPage::UpdateWaitEffect() {
    AdvWaitManager& effects = _engine->ScenarioPlayer().MainThread().WaitManager();
    const bool isEnd = IsPageEnd(_control);
    const auto isWaiting = [&](bool isEndedByTap) {
        return isEnd ? effects.IsWaitingPageEnd(isEndedByTap) : effects.IsWaitingInputInPage(isEndedByTap);
    };
    if (isWaiting(true)) {
        // In auto mode nobody taps: what is endless ends when the line has been read.
        const bool isRead = !isWaiting(false) && IsAutoWaitOver();
        if (!_isInput && !CheckSkip() && !isRead) return;
        isEnd ? effects.SkipPageEnd() : effects.SkipInputInPage();
        _isEffectSkipped = true;
    } else if (_isEffectSkipped && (isEnd ? autoBrPageOnEffectSkipped : autoInputOnEffectSkipped)) {
        EndWaitInput();
    } else {
        SetStatus(isEnd ? AdvPageStatus::WaitInputBrPage : AdvPageStatus::WaitInputInPage);
    }
}

void AdvPage::UpdateWaitInput() {
    if (IsAutoWaitOver()) return EndWaitInput();
    if (!_isInput && !CheckSkip()) return;
    if (_isInput) OnTrigInput(*this);
    StopVoiceOnClick();
    EndWaitInput();
}

void AdvPage::StopVoiceOnClick() {
    if (_config->Current().voiceStopType == VoiceStopType::OnClick) _engine->Sound().StopVoiceIgnoreLoop();
}

bool AdvPage::IsAutoWaitOver() {
    if (_engine->UiManager().IsHidden()) {
        _displayTime = _quietTime = 0;  // reading begins when it can be seen
        return false;
    }
    const float seconds = _time->DeltaTime();
    _displayTime += seconds;
    _quietTime += seconds;
    if (_engine->Sound().IsPlayingVoice()) {
        _isVoiced = true;
        _quietTime = 0;
        return false;
    }
    if (!_config->IsAutoBrPage()) return false;
    const float wait = _isVoiced ? _config->autoPageVoiceWaitSec : _config->AutoPageWaitTime();
    return _displayTime >= _config->autoPageDisplaySecMin && _quietTime >= wait;
}

void AdvPage::EndWaitInput() {
    _isVoiced = false;
    _engine->Sound().CurrentVoiceCharacterLabel.clear();
    if (!IsPageEnd(_control)) _engine->ScenarioPlayer().MainThread().WaitManager().SkipOnInput();
    ToNextCommand();
}

void AdvPage::ToNextCommand() {
    SetStatus(IsPageEnd(_control) ? AdvPageStatus::None : AdvPageStatus::OtherCommandInPage);
}

}  // namespace game
