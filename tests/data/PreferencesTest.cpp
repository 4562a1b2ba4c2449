#include "engine/data/Preferences.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>

#include "engine/data/Files.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

class PreferencesTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-preferences-" + std::to_string(getpid()));
    fs::path _file = _folder / "preferences.json";
    ~PreferencesTest() override { fs::remove_all(_folder); }
};

// As if the disk were full: no file may grow beyond this size while it lives.
struct FullDisk {
    rlimit before{};
    explicit FullDisk(rlim_t bytes) {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        rlimit limit{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }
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

TEST_F(PreferencesTest, SetsADamagedFileAside) {
    WriteFile(_file, "{\"token\":\"abc");
    Preferences preferences(_file);
    EXPECT_EQ(preferences.Get("token", "none"), "none");
    preferences.Save();
    EXPECT_EQ(ReadFile(_folder / "preferences.json.damaged"), "{\"token\":\"abc");
}
