// Which files are loaded, when, and what becomes of them.
#include <gmock/gmock.h>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "game/story/files/AssetFileLoader.h"
#include "game/story/workshop/Rehearsal.h"
#include "tests/story/Episodes.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Comes when the test says so.
class SlowFile : public AssetFileBase {
  public:
    using AssetFileBase::AssetFileBase;

    static inline std::vector<std::string> started, unloaded;
    static inline std::set<std::string> arrived;
    static inline int failingDownloads = 0;

  protected:
    bool IsCachedOrLocal() const override { return !FileName().ends_with("/far") && failingDownloads == 0; }
    Task<bool> DownloadAsync(float) override {
        if (FileName().ends_with("/far")) co_await Arrival();
        co_return failingDownloads == 0 || --failingDownloads == 0;
    }
    Task<> LoadAsync() override {
        started.push_back(FileName().substr(5));
        co_await Arrival();
        if (FileName().ends_with("/broken")) throw std::runtime_error("it is damaged");
        if (failingDownloads > 0) throw std::runtime_error("it isn't there");
    }
    void Unload() override { unloaded.push_back(FileName().substr(5)); }

  private:
    Task<> Arrival() {
        const auto isHere = [this] { return arrived.contains(FileName().substr(5)); };
        co_await Until(isHere, CancelToken(this));
    }
};
const AssetFileKind slowFiles([](const AssetFileInfo& info) -> std::unique_ptr<AssetFileBase> {
    return info.name.starts_with("slow/") ? std::make_unique<SlowFile>(info) : nullptr;
});

class FileLoadingTest : public testing::Test {
  protected:
    FileLoadingTest() {
        SlowFile::started.clear(), SlowFile::unloaded.clear(), SlowFile::arrived.clear();
        SlowFile::failingDownloads = 0;
        SetLogSink([this](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) errors.emplace_back(text);
        });
    }
    ~FileLoadingTest() override { SetLogSink({}); }

    IAssetFile& File(const std::string& name) { return *files.GetFileCreateIfMissing("slow/" + name); }
    void Arrive(const std::string& name) {
        SlowFile::arrived.insert(name);
        world.Step(0.1f), world.Step(0.1f);
    }

    World world;
    Container services;
    AssetFileLoader& files =
        (services.Bind<Http>(), services.Bind<Content>(), services.Bind<AssetBundleInfoManager>(),
         services.Bind<StaticAssetManager>(), services.Bind<AssetFileLoader>(), services.Get<AssetFileLoader>());
    std::vector<std::string> errors;
};

TEST_F(FileLoadingTest, AFewLoadAtOnceAndTheMostUrgentOnesFirst) {
    files.loadFileMax = 2;
    for (const char* name : {"1", "2", "3", "4"}) files.Preload(File(name), this);
    files.BackGroundLoad(File("5"), this);
    EXPECT_THAT(SlowFile::started, ElementsAre("1", "2"));
    EXPECT_EQ(files.CountLoading(), 4);

    files.Load(File("4"), this);
    files.Load(File("5"), this);
    for (const char* name : {"2", "1", "4", "5", "3"}) Arrive(name);
    EXPECT_THAT(SlowFile::started, ElementsAre("1", "2", "4", "5", "3"));
    EXPECT_TRUE(files.IsLoadEnd() && File("3").IsLoaded());
}

TEST_F(FileLoadingTest, WhatNobodyHoldsLeavesTheMemoryWhenItIsFull) {
    files.minFilesOnMemory = 1, files.maxFilesOnMemory = 3;
    AssetFileReference held = files.Load(File("held"));
    for (const char* name : {"held", "a", "b", "c"}) {
        files.Load(File(name));  // let go at once
        Arrive(name);
    }
    EXPECT_THAT(SlowFile::unloaded, ElementsAre("a", "b", "c"));
    EXPECT_TRUE(held->IsLoaded());

    files.Load(File("a"));
    world.Step(0.1f);
    EXPECT_TRUE(File("a").IsLoaded()) << "it can be had again";
}

TEST_F(FileLoadingTest, AStandInTakesThePlaceOfWhatCannotBeHad) {
    SlowFile::failingDownloads = 3;
    files.retryPause = 0.3f;
    files.Load(File("late"), this);
    Arrive("late");
    EXPECT_FALSE(File("late").IsLoaded());
    for (int i = 0; i < 8; ++i) world.Step(0.1f);
    EXPECT_TRUE(File("late").IsLoaded());
    EXPECT_TRUE(errors.empty());

    files.Load(File("broken"), this);
    Arrive("broken");
    EXPECT_TRUE(File("broken").IsLoaded());
    EXPECT_THAT(errors, ElementsAre("Load Failed. Dummy file loaded:slow/broken\nit is damaged"));

    IAssetFile& picture = *files.GetFileCreateIfMissing("pictures/nobody_has_this.png");
    files.Load(picture, this);
    while (!picture.IsLoaded()) {
        Pictures::Finish();
        world.Step(0.1f);
    }
    EXPECT_TRUE(picture.Texture()->IsMissing());
}

TEST_F(FileLoadingTest, WhatTheNetworkHasLostIsThereWhenItIsAskedForAgain) {
    SlowFile::failingDownloads = 1000;
    SlowFile::arrived = {"lost", "next"};
    files.Load(File("lost"), this);
    for (int i = 0; i < 70; ++i) world.Step(0.1f);
    EXPECT_TRUE(File("lost").IsLoaded()) << "a stand-in";
    files.Load(File("next"), this);
    world.Step(0.1f);
    EXPECT_TRUE(File("next").IsLoaded()) << "nobody waits again and again";

    SlowFile::failingDownloads = 0;
    SlowFile::started.clear();
    files.Preload(File("lost"), this);
    world.Step(0.1f), world.Step(0.1f);
    EXPECT_THAT(SlowFile::started, ElementsAre("lost"));
    EXPECT_TRUE(File("lost").IsLoaded());
}

TEST_F(FileLoadingTest, WhoHoldsALostFileGetsItWhenTheNetworkIsBack) {
    SlowFile::failingDownloads = 1000;
    SlowFile::arrived = {"lost", "next/far"};
    files.Load(File("lost"), this);
    EXPECT_TRUE(world.StepUntil([&] { return File("lost").IsLoaded(); }));
    SlowFile::failingDownloads = 0;
    SlowFile::started.clear();
    files.Load(File("next/far"), this);
    EXPECT_TRUE(world.StepUntil([&] { return files.IsLoadEnd(); }));
    EXPECT_THAT(SlowFile::started, testing::UnorderedElementsAre("lost", "next/far"));

    SlowFile::failingDownloads = 2;  // what fails once from now on is tried again
    SlowFile::arrived.insert("late");
    errors.clear();
    files.Load(File("late"), this);
    EXPECT_TRUE(world.StepUntil([&] { return File("late").IsLoaded(); }));
    EXPECT_THAT(errors, ElementsAre());
}

TEST_F(FileLoadingTest, AnUnreadableListOfModelsHoldsNobodyUp) {
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path == "models/made.json") return "{";
        return {};
    });
    files.Load(*files.GetFileCreateIfMissing("models/koharu"), this);
    EXPECT_TRUE(world.StepUntil([&] { return Workers::Finish(), files.IsLoadEnd(); }));
    SetAssetReader({});
}

TEST_F(FileLoadingTest, AFileWantedWhileItIsDownloadedIsLoadedThen) {
    files.Download(File("far"));
    files.Download(File("near"));
    EXPECT_EQ(files.CountDownloading(), 1) << "a file that is there needs no download";
    EXPECT_TRUE(files.IsLoadEnd());
    files.Load(File("far"), this);
    Arrive("far");
    EXPECT_THAT(SlowFile::started, ElementsAre("far"));
    EXPECT_TRUE(File("far").IsLoaded());
}

TEST_F(FileLoadingTest, AChoiceCountsAlsoWhileTheNextLabelWaits) {
    Container episode{&services};
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    episode.BindInstance<AssetFileLoader, AssetFileManager>(files);
    const char* rows =
        "Command\tArg1\tArg6\tText\n*Start\nThread\t*Ask\nThread\t*Wind\nWait\t\t0.05\nJump\t*Next\n"
        "*Next\n\t\t\tNext\n*Taken\n\t\t\tTaken\n"
        "*Ask\nSelection\t*Taken\t\tYes\nEndThread\n*Wind\nSe\twind\n";
    const AdvImportedSheet sounds{"Sound", "Label\tType\tFileName\nwind\tSe\t/slow/wind\n"};
    Rehearsal story({{{"test", {sounds}, {{"Start", rows}}}}}, episode.Get<AdvEngine>());
    story.Engine().StartGame();
    world.Step(0.1f), world.Step(0.1f);
    story.Engine().SelectionManager().Select(0);
    Arrive("wind.wav");
    EXPECT_EQ(story.Engine().Page().Text(), "Taken");
}

// A name mistyped in a sheet shows a stand-in, which nobody may notice.
TEST_F(FileLoadingTest, EveryEpisodeFindsItsPictures) {
    std::set<std::string> names;
    ForEachEpisode([&](AdvDataManager& data) {
        for (const auto& [path, file] : data.Settings().Files().AllFiles()) names.insert(file->FileName());
    });
    for (const std::string& name : names) {
        IAssetFile& file = *files.GetFileCreateIfMissing(name);
        if (file.FileType() != AssetFileType::Sound) files.Load(file);
    }
    while (!files.IsLoadEnd()) {
        Pictures::Finish();
        Workers::Finish();
        world.Step(0.1f);
    }
    EXPECT_THAT(errors, ElementsAre());
}

}  // namespace
