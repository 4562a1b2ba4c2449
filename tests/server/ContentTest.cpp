#include "engine/content/Content.h"

#include <fstream>

#include "engine/core/Assets.h"
#include "engine/data/Files.h"
#include "game/server/AssetDownloadService.h"
#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"
#include "tests/server/ScriptedScreens.h"

using namespace game;
namespace fs = std::filesystem;

namespace {

struct Stage {
    std::string song;
    int notes = 0;
    FIELDS(Stage, (), song, notes)
};

// Bundles packed by the real tool, on a host that can be told to fail.
class ContentTest : public testing::Test {
  protected:
    fs::path _folder = fs::temp_directory_path() / ("vantrel-content-" + std::to_string(getpid()));
    World _world;
    ScriptedScreens _screens{_world.services};
    std::function<void(const std::string& path, LocalServer::Answer&)> _spoil;
    std::atomic<int> _active{0}, _mostActive{0};
    LocalServer _server{[this](const LocalServer::Call& call) {
        _mostActive = std::max(_mostActive.load(), ++_active);
        LocalServer::Answer answer;
        auto file = ReadFile(_folder / "host" / fs::path(call.path).filename());
        if (file) answer.body = *file;
        else answer.status = 404;
        if (_spoil) _spoil(call.path, answer);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        --_active;
        return answer;
    }};

    Observable<float> _progress;

    ContentTest() {
        SetDataFolder(_folder / "data");
        for (int i = 1; i <= 8; ++i)
            Put("stages/Song_" + std::to_string(i) + ".json", R"({"song":"s)" + std::to_string(i) + R"(","notes":7})");
        Put("sound/hit.ogg", std::string(5000, 'h'));
        Put("data/Dialogs.json", "{}");
        WriteFile(_folder / "rules.json", R"--([{"bundle":"song-{}","files":"Song_(\\d)","needs":["sound"]},
            {"bundle":"sound","files":"^sound/"},
            {"bundle":"data","files":"^data/","labels":["@Tutorial"],"needs":["sound"]}])--");
        Pack();
        support().InitializeAsync(_server.Url("/content/"));
    }
    ~ContentTest() override {
        _world.services.Clear();
        SetDataFolder({});
        fs::remove_all(_folder);
    }

    void Put(const std::string& path, const std::string& text) { WriteFile(_folder / "content" / path, text); }
    void Pack() {
        std::string command = SOURCE_DIR "/demo/tools/pack.py " + (_folder / "content").string() + " " +
                              (_folder / "rules.json").string() + " " + (_folder / "host").string();
        ASSERT_EQ(std::system(command.c_str()), 0);
    }
    AddressableSupport& support() { return _world.services.Get<AddressableSupport>(); }
    UpdatedContentsInfo Missing(AddressableSupport::FileList files = {}) {
        return Await(support().GetUpdatedFilesInfoAsync(std::move(files)));
    }
    float Size() { return Await(downloads().GetDownloadSizeAsync()); }
    bool Download() { return Await(downloads().DownloadUpdatesAsync(_progress)); }
    AssetDownloadService& downloads() { return _world.services.Get<AssetDownloadService>(); }
    Content& content() { return _world.services.Get<Content>(); }
    size_t BundleRequests() const {
        size_t count = 0;
        for (auto& call : _server.Calls()) count += call.path.ends_with(".tar");
        return count;
    }
};

}  // namespace

TEST_F(ContentTest, DownloadsEachBundleOnceAndReadsFromIt) {
    EXPECT_FALSE(ReadAsset("stages/Song_3.json"));
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    EXPECT_EQ(_server.Calls().at(0).path, "/content/Android/catalog_latest.json");

    auto missing = Missing();
    EXPECT_EQ(missing.Entries.size(), 9u);  // the shared bundle is counted with the first that needs it
    uint64_t size = 0;
    for (auto& file : fs::directory_iterator(_folder / "host"))
        if (file.path().extension() == ".tar") size += file.file_size();
    EXPECT_EQ(missing.TotalSize, size);
    EXPECT_EQ(Missing({{"Song_2"}}).Entries.size(), 1u);
    EXPECT_TRUE(Missing(std::vector<std::string>{}).Entries.empty());

    EXPECT_GT(Size(), 0);
    std::vector<float> shown;
    _progress.Subscribe(&downloads(), [&](float value) { shown.push_back(value); });
    EXPECT_TRUE(Download());
    EXPECT_EQ(BundleRequests(), 10u);
    EXPECT_LE(_mostActive, 5);
    EXPECT_TRUE(std::ranges::is_sorted(shown));
    EXPECT_EQ(shown.back(), 1);

    EXPECT_EQ(Size(), 0);
    auto stage = Await(content().Load<Stage>("stages/Song_3"));
    EXPECT_EQ(stage->song, "s3");
    EXPECT_EQ(Await(content().Load<Stage>("stages/Song_3")), stage);
    EXPECT_EQ(ReadAsset("sound/hit.ogg"), std::string(5000, 'h'));
    EXPECT_THROW(Await(content().Load<Stage>("stages/Song_9")), std::runtime_error);

    // A new version of one song: only its bundle comes again, and the others are still there.
    Put("stages/Song_3.json", R"({"song":"s3","notes":8})");
    EXPECT_EQ(Await(support().CheckCatalogForUpdateAsync()), CatalogCheckResult::NoUpdateAvailable);
    Pack();
    EXPECT_EQ(Await(support().CheckCatalogForUpdateAsync()), CatalogCheckResult::UpdateAvailable);
    ASSERT_EQ(Await(support().UpdateCatalogAsync()), CatalogUpdateResult::Succeeded);
    EXPECT_EQ(Missing().Entries.size(), 1u);
    EXPECT_GT(Size(), 0);
    EXPECT_TRUE(Download());
    EXPECT_EQ(BundleRequests(), 11u);
    EXPECT_EQ(Await(content().Load<Stage>("stages/Song_3"))->notes, 8);

    // What no catalog names any more goes, and so does the half of a download that was killed.
    WriteFile(CacheFolder() / "content" / (std::string(64, 'a') + ".part"), "half");
    ASSERT_EQ(Await(support().UpdateCatalogAsync()), CatalogUpdateResult::Succeeded);
    const auto cached = fs::directory_iterator(CacheFolder() / "content");
    EXPECT_EQ(std::distance(begin(cached), end(cached)), 10);
    EXPECT_EQ(Missing().TotalSize, 0u);

    support().DeleteAllAssetBundleCache();
    EXPECT_EQ(Missing().Entries.size(), 9u);
}

TEST_F(ContentTest, WhatTheCatalogDoesntKnowIsNoSuccess) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    EXPECT_EQ(content().Download("stages/Song_99")->failure, ContentDownload::Failure::Data);
}

TEST_F(ContentTest, TheLastQuestionDecidesWhatComes) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    Size();
    EXPECT_GT(downloads().GetTutorialDownloadSize(), 0);
    EXPECT_TRUE(Download());
    EXPECT_EQ(BundleRequests(), 2u);  // the tutorial's own and the one it needs
    EXPECT_TRUE(ReadAsset("data/Dialogs.json"));
}

TEST_F(ContentTest, AFailureIsToldAndTheRestComesNextTime) {
    const std::pair<const char*, std::function<void(LocalServer::Answer&)>> cases[] = {
        {"D01_01_02", [](auto& answer) { answer.cutInHalf = true; }},
        {"D01_01_02", [](auto& answer) { answer.status = 500; }},
        {"D01_02_01", [](auto& answer) { answer.body[700] ^= 1; }},
        {"D01_02_01", [](auto& answer) { answer.body += "more"; }},
    };
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    Size();
    for (auto& [dialog, damage] : cases) {
        _spoil = [&](const std::string& path, auto& answer) {
            if (path.find("song-5") != path.npos) damage(answer);
        };
        _screens.log.clear();
        EXPECT_FALSE(Download());
        EXPECT_EQ(_screens.log, (std::vector<std::string>{dialog, "fade", "unload", "title"}));
        EXPECT_FALSE(ReadAsset("stages/Song_5.json"));
    }
    _spoil = nullptr;
    EXPECT_TRUE(Download());
    EXPECT_TRUE(ReadAsset("stages/Song_5.json"));
    EXPECT_EQ(Missing().TotalSize, 0u);
}

TEST_F(ContentTest, AShortLossOfTheNetworkPassesUnseen) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    const auto load = [&](const char* address) {
        const auto stage = content().Load<Stage>(address);
        while (!stage.IsDone()) _world.Step(0.1f);
        return stage.Result();
    };
    std::atomic<int> losses{2};
    _spoil = [&](auto&, auto& answer) { answer.cutInHalf = losses-- > 0; };
    EXPECT_EQ(load("stages/Song_3")->song, "s3");
    losses = 1000;
    EXPECT_THROW(load("stages/Song_4"), std::runtime_error);
}

TEST_F(ContentTest, WhoWaitsForAnAbortedDownloadFetchesItself) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    const auto first = content().Download("sound/hit"), second = content().Download("sound/hit");
    first->Abort();
    ASSERT_TRUE(StepUntil([&] { return second->finished.IsDone(); }));
    EXPECT_EQ(first->failure, ContentDownload::Failure::Network);
    EXPECT_LT(first->Progress(), 1);
    EXPECT_EQ(second->error, "");
    EXPECT_TRUE(ReadAsset("sound/hit.ogg"));
}

TEST_F(ContentTest, WhatIsDamagedInTheCacheIsNotUsed) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    EXPECT_TRUE(Download());
    for (auto& file : fs::directory_iterator(CacheFolder() / "content")) {
        std::fstream stream(file.path(), std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(600).put('?');
    }
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    EXPECT_FALSE(ReadAsset("stages/Song_1.json"));
    EXPECT_GT(Missing().TotalSize, 0u);
    EXPECT_EQ(Await(content().Load<Stage>("stages/Song_2"))->song, "s2") << "it comes anew";
}

TEST_F(ContentTest, ACatalogThatMakesNoSenseIsRefused) {
    ASSERT_TRUE(Await(support().LoadRemoteCatalog()));
    const CatalogFile file{.path = "a.json", .bundle = 0, .offset = 5, .size = 4};
    const std::string hash(64, 'a');
    for (const CatalogBundle& bundle : {CatalogBundle{"../x.tar", 9, hash}, CatalogBundle{"x.tar", 9, "../../x"},
                                        CatalogBundle{"x.tar", 9, hash, {1}}, CatalogBundle{"x.tar", 8, hash}}) {
        _spoil = [&](auto&, auto& answer) { answer.body = WriteJson(Catalog{{bundle}, {file}}); };
        EXPECT_FALSE(Await(support().LoadRemoteCatalog())) << WriteJson(bundle);
    }
    _spoil = [](auto&, auto& answer) { answer.status = 404; };
    EXPECT_EQ(Await(support().CheckCatalogForUpdateAsync()), CatalogCheckResult::Failed);
    EXPECT_EQ(Await(support().UpdateCatalogAsync()), CatalogUpdateResult::Failed);
    EXPECT_EQ(Missing().Entries.size(), 9u);
}
