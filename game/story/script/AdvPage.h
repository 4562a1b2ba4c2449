// The page that is being read: its lines so far, how much of them is there, who speaks, and what it waits for.
//
//   text.SetNovelTextData(page.TextData(), page.CurrentTextLength());     // in every frame; OnChangeText: another text
//   name.SetText(page.NameText());                                        // empty: nobody
//   mark.SetActive(page.IsWaitingForTap());
//
// A line appears evenly in time. A tap completes it, the next one goes on; in auto mode the page waits for the voices and
// then for the reader.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/AdvTime.h"
#include "game/story/PageNow.h"
#include "game/story/script/AdvCharacterInfo.h"
#include "game/story/script/AdvCommandText.h"
#include "game/story/script/AdvScenarioPageData.h"
#include "game/story/settings/AdvConfig.h"
#include "game/story/text/NovelTextReveal.h"

namespace game {

enum class AdvPageStatus {
    None,  // nothing holds the line
    SendChar,
    WaitEffectOnInputInPage,
    WaitInputInPage,  // a line in mid-page: first the effects, then a tap
    OtherCommandInPage,
    WaitEffectOnEndPage,
    WaitInputBrPage  // the same at the page's end
};

// What a save is called in the list, where its label has no title.
enum class AdvPageSaveTitleType {
    Default,      // the page's lines so far, with their tags
    Log,          // the same
    LogNoneMeta,  // without tags
    Parameter     // what a parameter says
};

class AdvPage {
  public:
    AdvPageSaveTitleType saveTitleType = AdvPageSaveTitleType::LogNoneMeta;
    std::string saveTitleParamName;
    bool enableSkipSpeedTag = true;           // taps and skipping hurry what a tag has slowed down, too
    bool autoInputOnEffectSkipped = false;    // the tap that ends the effects goes on at once, in mid-page
    bool autoBrPageOnEffectSkipped = false;   // and at the page's end

    Event<AdvPage&> OnBeginPage, OnBeginText, OnChangeText, OnUpdateSendChar, OnEndText, OnEndPage;
    Event<AdvPage&> OnChangeStatus, OnTrigWaitInputInPage, OnTrigWaitInputBrPage, OnTrigInput;

    // ---- What is read
    const NovelTextData& TextData() const { return _data; }  // the lines that ran
    float CurrentTextLength() const { return _reveal.Length(); }
    int CurrentTextLengthMax() const { return _data.Length(); }
    // The same with tags, each line with the break that follows it.
    const std::string& Text() const { return _text; }

    const std::optional<AdvCharacterInfo>& CharacterInfo() const { return _character; }
    void SetCharacterInfo(std::optional<AdvCharacterInfo> character);
    const std::string& CharacterLabel() const { return _now->characterLabel; }
    std::string NameText() const { return _character ? _character->LocalizedNameText() : ""; }

    // ---- What it waits for
    AdvPageStatus Status() const { return _status; }
    bool IsSendChar() const { return _status == AdvPageStatus::SendChar; }
    bool IsWaitInputInPage() const { return _status == AdvPageStatus::WaitInputInPage || IsWaitingInputCommand; }
    bool IsWaitBrPage() const { return _status == AdvPageStatus::WaitInputBrPage; }
    // For nothing else: no voice sounds that auto mode waits for.
    bool IsWaitingForTap() const;
    bool IsWaitingInputCommand = false;  // a command waits for a tap
    void InputSendMessage() { _isInput = true; }  // the reader taps
    void StopVoiceOnClick();                      // the reader has gone on, and may like silence then

    // ---- Where it is
    const AdvScenarioPageData* CurrentData() const { return _page; }
    std::string ScenarioLabel() const;
    int PageNo() const { return _page ? _page->PageNo() : 0; }
    bool IsSavePoint() const;
    const std::string& SaveDataTitle() const { return _saveTitle; }
    void SetSaveDataTitle(std::string title) { _saveTitle = std::move(title); }  // until a line is there
    void UpdateAutoSaveData();  // the reader stands here

    // ---- The reader skips this page: effects are shorter
    bool CheckReadPage() const { return _isReadPage; }  // read before
    bool CheckSkip() const { return _config->CheckSkip(_isReadPage); }
    bool EnableSkip() const { return _config->Current().isSkipUnread || _isReadPage; }
    float SkippedSpeed() const { return CheckSkip() ? _config->skipSpeed : 1; }
    float ToSkippedTime(float seconds) const { return seconds / SkippedSpeed(); }

    // ---- For the run
    void BeginPage(AdvScenarioPageData& page);
    void EndPage();
    void Clear();
    void UpdatePageTextData(AdvCommandText& text);
    // Without a line: shows the choices if there are any, or waits like a line.
    void UpdatePageTextData(AdvPageControllerType type);
    bool IsWaitTextCommand() const;  // its command holds the thread
    void OnChangeLanguage();
    void UpdateText();  // one frame of what is read
    void TellNow();     // writes PageNow, in every frame

  private:
    struct Line {
        std::shared_ptr<const AdvCommandText> command;  // perhaps made for this run alone
        std::string text;  // with the values that its parameters had when it ran
    };

    void Reset();
    void Begin(AdvPageControllerType type);
    bool IsInstantText() const;
    void RemakeTextData();
    void TellText();
    std::string LinesAhead() const;
    void NameSave();
    std::string HistoryLabel() const;  // for the marks of pages that were read
    void SetStatus(AdvPageStatus status);

    void UpdateSendChar();
    void EndSendChar();
    void UpdateWaitEffect();
    void UpdateWaitInput();
    bool IsAutoWaitOver();
    void EndWaitInput();
    void ToNextCommand();

    Inject<AdvEngine> _engine;
    Inject<AdvConfig> _config;
    Inject<AdvTime> _time;
    Inject<PageNow> _now;

    AdvScenarioPageData* _page = nullptr;
    bool _isReadPage = false;
    bool _isSaved = false;  // the auto save is of this page
    std::string _saveTitle;
    std::optional<AdvCharacterInfo> _character;

    std::vector<Line> _lines;
    std::string _text;
    NovelTextData _data;
    NovelTextReveal _reveal;
    AdvPageControllerType _control = AdvPageControllerType::InputBrPage;

    AdvPageStatus _status = AdvPageStatus::None;
    bool _isInput = false;          // a tap of this frame
    bool _isInputDuringSend = false;  // it has completed a line: one that follows without a wait is there, too
    bool _isEffectSkipped = false;
    float _displayTime = 0;  // seconds that the whole line was there
    float _quietTime = 0;    // without a voice; it begins below 0 where a tap has brought what isn't read yet
    bool _isVoiced = false;
};

}  // namespace game
