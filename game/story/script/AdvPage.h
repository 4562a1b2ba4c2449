// The page that is being read: its lines so far, and what it waits for.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Event.h"
#include "game/story/PageNow.h"
#include "game/story/script/AdvCommandText.h"
#include "game/story/script/AdvScenarioPageData.h"
#include "game/story/settings/AdvConfig.h"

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

class AdvPage {
  public:
    Event<AdvPage&> OnBeginPage, OnChangeText, OnEndPage;

    void BeginPage(AdvScenarioPageData& page);
    void EndPage();
    void Clear();

    void UpdatePageTextData(AdvCommandText& text);
    // Without a line: shows the choices if there are any, or waits like a line.
    void UpdatePageTextData(AdvPageControllerType type);
    bool IsWaitTextCommand() const;

    void UpdateText();  // one frame of what is read
    void TellNow();     // writes PageNow, in every frame
    void InputSendMessage() { _isInput = true; }
    bool IsWaitingInputCommand = false;  // a command waits for a tap

    AdvPageStatus Status() const { return _status; }
    const AdvScenarioPageData* CurrentData() const { return _page; }
    std::string ScenarioLabel() const;
    int PageNo() const { return _page ? _page->PageNo() : 0; }
    // The lines that ran, each with the break that follows it.
    const std::string& Text() const { return _text; }
    std::string SaveTitle() const;  // in the list of saves

    const std::string& CharacterLabel() const { return _now->characterLabel; }
    void SetCharacter(std::string label) { _now->characterLabel = std::move(label); }

    // The reader skips this page: effects are shorter.
    bool CheckSkip() const { return _config->CheckSkip(); }
    float ToSkippedTime(float seconds) const { return CheckSkip() ? seconds / _config->skipSpeed : seconds; }

  private:
    void EndSendChar();
    void EndWaitInput();
    void ToNextCommand();

    Inject<AdvEngine> _engine;
    Inject<AdvConfig> _config;
    Inject<PageNow> _now;
    AdvScenarioPageData* _page = nullptr;
    std::string _text;
    AdvPageControllerType _control = AdvPageControllerType::InputBrPage;
    AdvPageStatus _status = AdvPageStatus::None;
    bool _isInput = false;
};

}  // namespace game
