// Files of a story that lie at addresses of their own.
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "game/story/files/AssetFileLoader.h"
#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"

using namespace game;

namespace {

class StoryFileTest : public testing::Test {
  protected:
    StoryFileTest() {
        SetDataFolder(folder);
        services.Bind<Http>();
        services.Bind<Content>();
        services.Bind<AssetBundleInfoManager>();
        services.Bind<StaticAssetManager>();
        services.Bind<AssetFileLoader>();
    }
    ~StoryFileTest() override { std::filesystem::remove_all(folder); }

    SpritePtr Load(const std::string& path) {
        auto& files = services.Get<AssetFileLoader>();
        files.retryPause = 0.01f;
        const AssetFileReference file = files.Load(*files.GetFileCreateIfMissing(path));
        while (!file->IsLoaded()) Pictures::Finish(), world.Step(0.01f);
        return file->Texture();
    }

    const std::string folder =
        std::filesystem::temp_directory_path() / ("vantrel-story-bundles-" + std::to_string(getpid()));
    const std::string snow = Image(7, 1).EncodePng();
    std::atomic<bool> isDamaged{false};
    LocalServer server{[this](const LocalServer::Call& call) -> LocalServer::Answer {
        if (isDamaged) return {.body = "<html>Log in to this network"};
        if (call.path.starts_with("/list"))
            return {.body = R"({"bundles": {"snow.png": ")" + ToHex(Sha256(snow)) + R"(", "rain.png": "00"}})"};
        if (call.path == "/snow.png") return {.body = "what a cache on the way still has"};
        return {.body = snow};
    }};
    World world;
    Container services;
};

TEST_F(StoryFileTest, FilesOfAManifestAreKeptOnTheDevice) {
    auto& bundles = services.Get<AssetBundleInfoManager>();
    EXPECT_TRUE(Await(bundles.DownloadManifestAsync(server.Url("/"), "list")));
    EXPECT_NE(bundles.FindAssetBundleInfo(server.Url("/SNOW.png")), nullptr);
    EXPECT_EQ(Load(server.Url("/snow.png"))->size, Vec2(7, 1));
    EXPECT_TRUE(std::filesystem::exists(AssetBundleInfoManager::CachePath(ToHex(Sha256(snow)))));
    EXPECT_NE(Load(server.Url("/rain.png"))->size, Vec2(7, 1)) << "it isn't the promised picture";
    EXPECT_EQ(Load(server.Url("/strong wind.png"))->size, Vec2(7, 1)) << "an address that nobody lists";

    Container later{&services};
    later.Bind<AssetBundleInfoManager>();
    isDamaged = true;
    EXPECT_TRUE(Await(later.Get<AssetBundleInfoManager>().DownloadManifestAsync(server.Url("/"), "list")));
    EXPECT_NE(later.Get<AssetBundleInfoManager>().FindAssetBundleInfo(server.Url("/snow.png")), nullptr);

    AssetBundleInfoManager::DeleteAllCache();
    EXPECT_FALSE(std::filesystem::exists(AssetBundleInfoManager::CachePath(ToHex(Sha256(snow)))));
}

TEST_F(StoryFileTest, APictureInMemoryStandsForItsFile) {
    const auto picture = std::make_shared<Sprite>(std::make_shared<Texture>(Image(3, 3)));
    services.Get<StaticAssetManager>().Add("last_frame", picture);
    EXPECT_EQ(Load("scene/last_frame.png"), picture);
}

}  // namespace
