// Files of the game by their path below a content folder: "shaders/Standard.glsl", "pictures/logo.png".
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Where the program lies. What it loads or starts by itself is in lib/ below.
std::filesystem::path ProgramFolder();

// The folder that holds assets/: found upwards from the program, or named by VANTREL_ROOT.
const std::filesystem::path& RootFolder();

// The whole file, or none. Looks below assets/, then build/content/, unless a reader is set. Any thread.
std::optional<std::string> ReadAsset(std::string_view path);

// Asked first, for content that was downloaded; answers none for what it doesn't know. Called on any thread.
void SetAssetReader(std::function<std::optional<std::string>(std::string_view path)> reader);

// Another number whenever there may be other files: what was missing is worth another try then.
int AssetGeneration();
void AssetsChanged();

}  // namespace engine
