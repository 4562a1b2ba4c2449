#include "engine/data/Preferences.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "engine/data/Files.h"
#include "engine/data/FolderHold.h"
#include "tests/data/FullDisk.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

class PreferencesTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-preferences-" + std::to_string(getpid()));
    fs::path _file = _folder / "preferences.json";
    ~PreferencesTest() override { fs::remove_all(_folder); }
};

}  // namespace

TEST_F(PreferencesTest, SavedValuesOutlastTheProgramAndKeepTheirKind) {
    {
        Preferences preferences(_file);
        preferences.Set("speed", 0.1f);
        preferences.Set("count", -3);
        preferences.Set("on", true);
        preferences.Set("name", "Mio \"M\"");
        EXPECT_TRUE(preferences.Save());
        preferences.Set("count", 99);  // never saved
    }
    Preferences preferences(_file);
    EXPECT_EQ(preferences.Get("speed", 0.f), 0.1f);
    EXPECT_EQ(preferences.Get("count", 0), -3);
    EXPECT_EQ(preferences.Get("on", false), true);
    EXPECT_EQ(preferences.Get("name", ""), "Mio \"M\"");
    EXPECT_EQ(preferences.Get("name", 5), 5);
    EXPECT_FALSE(preferences.Has("other"));

    struct stat info {};
    stat(_file.c_str(), &info);
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    preferences.DeleteAll();
    EXPECT_FALSE(Preferences(_file).Has("count"));
}

TEST_F(PreferencesTest, AnInterruptedWriteLeavesTheOldValues) {
    Preferences preferences(_file);
    preferences.Set("token", "old");
    preferences.Save();
    {
        FullDisk disk(10);
        preferences.Set("token", "new");
        EXPECT_FALSE(preferences.Save());
    }
    // What a sudden end leaves beside the file doesn't count either.
    WriteFile(_folder / "preferences.json.new", "{\"to");
    EXPECT_EQ(Preferences(_file).Get("token", ""), "old");
}

TEST_F(PreferencesTest, OneFileIsEnoughAndNoneIsWrittenOverUnasked) {
    Preferences first(_file);
    first.Set("token", "old");
    first.Save();
    WriteFile(_file, "{\"token\":\"o");
    EXPECT_EQ(Preferences(_file).Get("token", ""), "old");

    // A folder in its place can't be read, like the file of another user.
    fs::remove(_folder / "preferences.json.copy");
    fs::create_directory(_folder / "preferences.json.copy");
    Preferences lost(_file);
    EXPECT_TRUE(lost.AreLost());
    lost.Set("token", "new");
    EXPECT_FALSE(lost.Save());
    EXPECT_EQ(ReadFile(_file), "{\"token\":\"o");

    lost.SetAside();
    lost.Set("token", "new");
    EXPECT_TRUE(lost.Save());
    EXPECT_EQ(Preferences(_file).Get("token", ""), "new");
    EXPECT_EQ(ReadFile(_folder / "preferences.json.old1"), "{\"token\":\"o");
    lost.SetAside();
    EXPECT_TRUE(fs::exists(_folder / "preferences.json.old2"));
    EXPECT_FALSE(Preferences(_file).AreLost());
}

TEST_F(PreferencesTest, OneProgramAtATimeHoldsAFolder) {
    {
        const FolderHold first(_folder / "new");
        EXPECT_THROW(FolderHold(_folder / "new"), std::runtime_error);
        const FolderHold other(_folder);
    }
    fs::permissions(_folder / "new", fs::perms::owner_read | fs::perms::owner_exec);  // as a backup may be
    EXPECT_NO_THROW(FolderHold(_folder / "new"));
    EXPECT_EQ(fs::status(_folder / "new").permissions(), fs::perms::owner_all);
}

TEST(FilesTest, WhatComesThroughAPipeIsReadWhole) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const std::string text(5000, '#');
    EXPECT_EQ(write(ends[1], text.data(), text.size()), ssize_t(text.size()));
    close(ends[1]);
    EXPECT_EQ(ReadFile("/dev/fd/" + std::to_string(ends[0])), text);
    close(ends[0]);
}
