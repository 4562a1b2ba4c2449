#include "engine/core/Assets.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(AssetsTest, ContentIsFoundFromAnyFolderAndReadersComeFirst) {
    std::filesystem::current_path("/");
    EXPECT_EQ(RootFolder(), SOURCE_DIR);
    EXPECT_TRUE(ReadAsset("shaders/Standard.glsl"));
    EXPECT_FALSE(ReadAsset("shaders"));
    SetAssetReader([](std::string_view path) -> std::optional<std::string> {
        if (path == "shaders/Standard.glsl") return "downloaded";
        return {};
    });
    EXPECT_EQ(ReadAsset("shaders/Standard.glsl"), "downloaded");
    EXPECT_TRUE(ReadAsset("shaders/Copy.glsl"));
    SetAssetReader(nullptr);
}
