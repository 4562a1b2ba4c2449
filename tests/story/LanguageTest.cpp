// Which text a reader of each language gets.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

namespace {
StringGrid Sheet(const char* text) { return StringGrid("Main", StringGridType::Tsv, text); }
}  // namespace

TEST(LanguageTest, RowsAreReadInTheReadersLanguage) {
    using Blank = LanguageBlankTextType;
    const StringGrid sheet("Main", StringGridType::Tsv,
                           "Command\tPageCtrl\tText\tFrench\tJapanese\n"
                           "\t\tHello\tBonjour\t\n"
                           "\t\tBye\t\t<skip_page>\n");
    const struct {
        const char *language, *data, *otherwise;
        Blank blank;
        const char *first, *second;
    } cases[] = {
        {"English", "English", "English", Blank::SwapDefaultLanguage, "Hello", "Bye"},
        {"French", "English", "English", Blank::SwapDefaultLanguage, "Bonjour", "Bye"},
        {"French", "English", "English", Blank::AllowBlankText, "Bonjour", ""},
        {"German", "English", "English", Blank::AllowBlankText, "Hello", "Bye"},   // a language that nobody prepared
        {"German", "English", "French", Blank::SwapDefaultLanguage, "Bonjour", "Bye"},
        {"German", "", "", Blank::NoBlankText, "Hello", "Bye"},
    };
    for (auto& [language, data, otherwise, blank, first, second] : cases) {
        SCOPED_TRACE(Join(language, " ", int(blank)));
        const LanguageManager manager({.language = language, .defaultLanguage = otherwise, .dataLanguage = data,
                                       .textColumnLanguages = {"French", "Japanese"}, .blankTextType = blank});
        EXPECT_EQ(manager.GetLocalizedCellText(sheet.Rows()[1], AdvColumnName::Text), first);
        EXPECT_EQ(manager.GetLocalizedCellText(sheet.Rows()[2], AdvColumnName::Text), second);
    }
    LanguageManager manager({.language = "Japanese", .textColumnLanguages = {"French", "Japanese"}});
    EXPECT_FALSE(manager.IsSkipPage(sheet.Rows()[1]));
    EXPECT_TRUE(manager.IsEmptyLocalizedText(sheet.Rows()[1]));
    EXPECT_TRUE(manager.IsSkipPage(sheet.Rows()[2]));
}

TEST(LanguageTest, AMissingColumnIsSaidOnce) {
    int errors = 0;
    SetLogSink([&](LogLevel, std::string_view) { ++errors; });
    const StringGrid sheet = Sheet("Text\nHello\nBye\n");
    const LanguageManager manager({.language = "Dutch", .textColumnLanguages = {"Dutch"},
                                   .blankTextType = LanguageBlankTextType::NoBlankText});
    EXPECT_EQ(manager.GetLocalizedCellText(sheet.Rows()[1], AdvColumnName::Text), "Hello");
    EXPECT_EQ(manager.GetLocalizedCellText(sheet.Rows()[2], AdvColumnName::Text), "Bye");
    EXPECT_EQ(errors, 1);
    SetLogSink({});
}

TEST(LanguageTest, TextsByKey) {
    LanguageManager manager({.language = "French"});
    int changes = 0;
    manager.OnChangeLanugage.Subscribe([&] { ++changes; });
    manager.OverwriteData(Sheet("Key\tEnglish\tFrench\nOk\tOK\tD'accord\\nalors\nBlank\tx\t\n//No\ta\tb\n"));
    manager.OverwriteData(Sheet("Key\tEnglish\nBack\tBack\n"));
    EXPECT_EQ(manager.LocalizeText("Ok"), "D'accord\nalors");
    EXPECT_EQ(manager.LocalizeText("Blank"), "");
    EXPECT_EQ(manager.LocalizeText("Back"), "Back");
    EXPECT_EQ(manager.LocalizeText("Nobody"), "Nobody");
    manager.SetCurrentLanguage("French");
    EXPECT_EQ(changes, 2);
    manager.SetCurrentLanguage("German");
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(manager.LocalizeText("Ok"), "OK");
    EXPECT_EQ(manager.CurrentVoiceLanguage(), "German");
}

}  // namespace game
