// What a reader sees of a page while reading, waiting and tapping.
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "game/story/workshop/Rehearsal.h"

using namespace game;

namespace {

// Columns of the sheets below, between "|".
constexpr const char* heading = "Command|Arg1|Text|PageCtrl|Arg2|Arg3|Arg4|Arg6|WaitType|Voice|LipSyncCharacters|LipSyncVoices\n*Start\n";

AdvImportScenarios MakeStory(std::string rows) {
    rows = heading + rows;
    std::ranges::replace(rows, '|', '\t');
    return {{{"test", {}, {{"Start", rows}}}}};
}

class Reader {
  public:
    explicit Reader(const std::string& rows) : _rehearsal(MakeStory(rows)) {
        engine.Config().Current().messageSpeed = 0.5f;  // 0.05 s for each character
        engine.StartGame();
        Wait(0.01f);
    }

    // Does what the words say, one after the other, and notes what is there after each:
    //   Koharu: Hel    so much of the line is there, said by Koharu      >   waits for a tap
    //   [Yes][No]      choices; (Yes)(No) can't be taken yet             -   nothing       END
    std::string Read(const std::string& words) {
        std::string seen;
        std::istringstream stream(words);
        for (std::string word; stream >> word;) {
            Do(word);
            seen += (seen.empty() ? "" : " / ") + Seen();
        }
        return seen;
    }

    Rehearsal& Player() { return _rehearsal; }

  private:
    Rehearsal _rehearsal;

  public:
    AdvEngine& engine = _rehearsal.Engine();

  private:
    void Wait(float seconds) {
        for (float frame = 1 / 60.f; seconds > 0; seconds -= frame) World::Current().Step(std::min(seconds, frame));
    }

    void Do(const std::string& word) {
        if (float seconds = 0; TryParseText(word, seconds)) return Wait(seconds);
        AdvUiManager& ui = engine.UiManager();
        if (word == "tap") ui.OnPointerDown();
        else if (word == "hide") ui.MightHideMessageWindow();
        else if (word == "show") ui.MightShowMessageWindow();
        else if (word == "menu") ui.SetMenuOpen(!ui.IsMenuOpen());
        else if (word == "log") ui.SetStatus(AdvUiStatus::Backlog);
        else if (word == "away") ui.SetStatus(AdvUiStatus::HideMessageWindow);
        else if (word == "back") ui.SetStatus(AdvUiStatus::Default);
        else if (word == "auto") engine.Config().ToggleAuto();
        else if (word == "skip") engine.Config().IsSkip = engine.Config().Current().isSkipUnread = true;
        else if (word == "first") engine.SelectionManager().Select(0);
        else ADD_FAILURE() << word;
        Wait(0.04f);
    }

    std::string Seen() const {
        if (engine.IsEndScenario()) return "END";
        const AdvPage& page = engine.Page();
        std::string seen;
        if (engine.UiManager().IsShowingMessageWindow() && engine.UiManager().IsOpen(AdvUiStatus::Default)) {
            if (!page.NameText().empty()) seen = page.NameText() + ": ";
            const auto& characters = page.TextData().charList;
            for (int i = 0; i < int(page.CurrentTextLength() + 0.01f); ++i)
                seen += characters[size_t(i)].code == '\n' ? '_' : char(characters[size_t(i)].code);
            if (page.IsWaitingForTap()) seen += ">";
        }
        const AdvSelectionManager& selections = engine.SelectionManager();
        if (selections.IsShowing())
            for (const AdvSelectionItem& item : selections.Selections())
                seen += selections.IsWaitInput() ? "[" + item.text + "]" : "(" + item.text + ")";
        return seen.empty() ? "-" : seen;
    }
};

struct Case {
    const char* what;
    const char* rows;
    const char* words;
    const char* seen;
};

void Check(const std::vector<Case>& cases) {
    for (const auto& [what, rows, words, seen] : cases) {
        World world;
        SetLogSink([what](LogLevel level, std::string_view line) {
            if (level == LogLevel::Error) ADD_FAILURE() << what << ": " << line;  // pictures of other tests may warn
        });
        EXPECT_EQ(Reader(rows).Read(words), seen) << what;
        SetLogSink({});
    }
}

TEST(PageTest, OneTapDoesOneThing) {
    Check({
        {"it completes a line or goes on", "|Koharu|Hello there.\n||Next one.\n", "0.25 tap tap 0.2 tap tap", "Koharu: Hello / Koharu: Hello there.> / - / Next / Next one.> / END"},
        {"a page may have several lines", "||One|Br\n|Riku|Two|Input\n||Three\n", "0.5 tap 0.5 tap", "Riku: One_Two> / One_Two / One_TwoThree> / END"},
        {"<skip_text> takes the wait and the break", "||One<skip_text>|InputBr\n||Two\n", "1 tap", "OneTwo> / END"},
        {"a rest at a line's end doesn't keep the next one", "||One<interval=2>|Input\n||Two\n", "0.5 tap 0.1", "One> / One / OneTw"},
        {"a rest counts where nobody taps", "||One<interval=0.3>|Next\n||Two\n", "0.2 0.2 0.2", "One / One / OneTw"},
        {"a tap completes all lines up to the next wait", "||One|Next\n||Two|Next\n||Three\n", "0.1 tap tap", "On / OneTwoThree> / END"},
        {"an effect that is waited for takes a tap of its own",
         "WaitEffectTime|||||||1|InputWaitSkippable\n||One\n", "0.3 tap tap", "One / One> / END"},
    });
}

TEST(PageTest, AHiddenInterfaceHidesAndNoMore) {
    Check({
        {"lines go on underneath, and the window comes back with them", "||One|Br\n||Two\n", "hide 1 show tap",
         "- / - / One_Two> / END"},
        {"also when it was hidden before the window came", "Wait||||||| 0.1\n||One\n", "hide 1 show", "- / - / One>"},
        {"what the story hides meanwhile stays hidden", "||One|Next\nWait|||||||0.5\nHideMessageWindow\nWait|||||||1\n",
         "0.3 hide 0.5 show", "One / - / - / -"},
        {"a tap brings it back and does nothing else", "||One\n||Two\n", "0.5 away tap tap 0.2",
         "One> / - / One> / - / Two>"},
        {"auto mode doesn't turn pages that can't be seen", "||One\n||Two\n", "auto hide 5 show 2.75",
         "- / - / - / One / Two"},
    });
}

TEST(PageTest, AutoModeWaitsForTheReader) {
    Check({
        {"until a line can be read", "||One\n||Two\n", "auto 2.4 0.4 3", "- / One / Two / END"},
        {"longer, where a tap has brought what isn't read", "||One word is followed by many more\n||Two\n",
         "auto tap 1.3 1.7", "- / One word is followed by many more / One word is followed by many more / Two"},
        {"and where it was there at once", "||<speed=0>One word is followed by many more</speed>\n||Two\n",
         "auto 1.3 2", "One word is followed by many more / One word is followed by many more / Two"},
        {"and goes on behind the log", "||One\n||Two\n", "auto 1 log 2 back", "- / One / - / - / Two"},
    });
}

TEST(PageTest, TheStoryStandsStillWhileTheReaderLooksElsewhere) {
    Check({
        {"lines", "||One word\n||Two\n", "0.1 log 5 back 0.2", "On / - / - / On / One wo"},
        {"and waits", "Wait|||||||1\n||One\n", "0.5 menu 5 menu 0.2 0.5", "- / - / - / - / - / One>"},
    });
}

TEST(PageTest, ChoicesWaitForTheLine) {
    Check({
        {"and go on at their label", "||One|Next\nSelection|*A|Yes\nSelection|*B|No\n*A\n||Taken\n*B\n",
         "0.1 first tap first 0.5", "On / On / One[Yes][No] / - / Taken>"},
        {"conditions leave some out", "Selection|*A|Yes||1 == 2\nSelection|*B|No\n*A\n||A\n*B\n||B\n", "0.1 first 0.1", "[No] / - / B>"},
        {"a page that waits without any, or without a line, shows its window",
         "PageControl\nSelection|*A|Yes||1 == 2\n*A\n||A\n", "0.1 tap tap 0.1", "> / > / - / A>"},
        {"another thread may ask, also in the middle of a line",
         "Thread|*Aside\n||One\n||Two\n*Aside\nWait|||||||0.1\nSelection|*A|Yes\nEndThread\n*A\n||A\n",
         "0.1 first 0.1", "One[Yes] / - / A>"},
        {"or has nothing to ask", "Thread|*Aside\n||One\n*Aside\nSelection|*Aside|Yes||1 == 2\nEndThread\n", "0.5", "One>"},
        {"skipping stops at them", "||One\n||Two\nSelection|*A|Yes\n*A\n||A\n", "skip first 1", "[Yes] / - / A>"},
    });
}

TEST(PageTest, AThreadThatBeginsAnewAsksOnce) {
    World world;
    Reader reader("Thread|*Aside\nSelection|*A|No|Input\nWait|||||||0.3\nEndPage\nSelection|*A|No\nWait|||||||9\n"
                  "*Aside\nSelection|*A|Yes\nEndThread\n*A\n||A\n");
    reader.engine.SaveManager().restartSubThread = true;
    EXPECT_EQ(reader.Read("0.5"), "[No][Yes][No]");
    reader.engine.OpenLoadGame(reader.engine.SaveManager().CurrentAutoSaveData());
    EXPECT_EQ(reader.Read("0.5"), "[No][No][Yes]");
}

TEST(PageTest, AChoiceStaysTheSameWithOtherValues) {
    World world;
    Reader reader("Selection|*Start|Pay <param=Random(1, 1000000)>\n");
    const AdvSelectionManager& selections = reader.engine.SelectionManager();
    EXPECT_FALSE(selections.IsSelectedBefore(selections.Selections().at(0)));
    reader.Read("first 0.1");
    EXPECT_TRUE(selections.IsSelectedBefore(selections.Selections().at(0)));
}

// Each record as "name: text {voice, ...}".
std::string ReadLog(const AdvBacklogManager& log) {
    std::string read;
    for (const auto& record : log.Backlogs()) {
        read += record->MainCharacterNameText() + ": " + NovelTextData(record->Text()).noTagText;
        if (record->CountVoice()) read += " {" + record->MainVoicePath();
        for (const std::string& path : record->ExtraVoicePaths()) read += ", " + path;
        read += record->CountVoice() ? "}\n" : "\n";
    }
    return read;
}

TEST(PageTest, TheLogHasWhatWasSaidAndByWhom) {
    World world;
    const std::string rows =
        "||<param=Random(1, 1000000)> coins.\n"
        "|Riku|One|Br||||||v_1\n|Riku|more.|Next\n|Noa|Two.\n"
        "Wait|||||||0.1\nPageControl\n"
        "|Riku|All.|||||||v_2|Noa, Nagi|v_3,\n"
        "||Last.\n";
    Reader reader(rows);
    AdvEngine& engine = reader.engine;
    std::string shown, log;
    std::optional<AdvSaveData> save, saveWithoutLine;
    engine.Page().OnEndPage.Subscribe([&](AdvPage& page) {
        if (shown.empty()) shown = page.TextData().noTagText;
        const std::string& text = page.TextData().noTagText;
        if (!text.empty()) EXPECT_EQ(engine.SaveManager().CurrentAutoSaveData().Title(), text);
        log = ReadLog(engine.BacklogManager());
        save = engine.SaveManager().CurrentAutoSaveData();
        if (text.empty()) saveWithoutLine = save;
    });
    EXPECT_TRUE(reader.Player().ReadOn());
    const std::string voices = "ScenarioResources/Sound/Voice/";
    const std::string before = ": " + shown + "\nRiku: One\nmore. {" + voices + "v_1.wav}\nNoa: Two.\nRiku: All. {" +
                               voices + "v_2.wav";
    EXPECT_GT(shown.size(), std::string(" coins.").size());
    EXPECT_EQ(log, before + ", " + voices + "v_3.wav}\n: Last.\n");

    engine.OpenLoadGame(*save);  // the page begins again; who spoke beside others isn't kept
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_EQ(ReadLog(engine.BacklogManager()), before + "}\n: Last.\n");
    engine.OpenLoadGame(*saveWithoutLine);
    world.Step(0.01f);
    world.Step(0.01f);
    EXPECT_EQ(engine.SaveManager().CurrentAutoSaveData().Title(), "One\nmore.Two.");
    engine.BacklogManager().maxLog = 2;
    engine.OpenLoadGame(*save);
    EXPECT_TRUE(reader.Player().ReadOn());
    EXPECT_EQ(log, "Riku: All. {" + voices + "v_2.wav}\n: Last.\n");
}

}  // namespace
