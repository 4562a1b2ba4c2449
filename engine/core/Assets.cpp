/*
 * Loads whole files for callers on different threads: ReadAsset checks the path, asks the
 * installed reader, then tries two folders below the root on disk. The mutex guards the reader
 * alone; the generation is atomic and needs no lock. The root is worked out at the first call of
 * RootFolder and kept for the rest of the run.
 */
#include "engine/core/Assets.h"

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <mutex>

namespace engine {

namespace fs = std::filesystem;

namespace {

std::mutex mutex;
std::atomic<int> generation = 1;
std::function<std::optional<std::string>(std::string_view)> reader;

fs::path FindRoot() {
    if (const char* given = std::getenv("VANTREL_ROOT")) return given;
    std::error_code ignored;
    fs::path folder = ProgramFolder();
    // An empty ProgramFolder, from a link that could not be read, skips the walk and leaves the
    // working folder.
    for (; folder.has_relative_path(); folder = folder.parent_path())
        if (fs::is_directory(folder / "assets", ignored)) return folder;
    return fs::current_path();
}

std::optional<std::string> ReadFile(const fs::path& path) {
    std::error_code error;
    if (!fs::is_regular_file(path, error)) return {};
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    // Opened at its end, the file gives its size through tellg. An empty file yields an empty
    // string, not none.
    std::string bytes(size_t(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    if (!file) return {};
    return bytes;
}

}  // namespace

fs::path ProgramFolder() {
    std::error_code ignored;
    return fs::read_symlink("/proc/self/exe", ignored).parent_path();
}

const fs::path& RootFolder() {
    static const fs::path root = FindRoot();
    return root;
}

std::optional<std::string> ReadAsset(std::string_view path) {
    // Paths come from downloaded tables too: none leads out of the content folders.
    if (path.starts_with('/') || path.find("..") != path.npos) return {};
    // Called as a copy outside the lock, so a slow reader does not block other threads and may
    // itself call SetAssetReader without a deadlock.
    std::function<std::optional<std::string>(std::string_view)> first;
    {
        std::lock_guard lock(mutex);
        first = reader;
    }
    if (first)
        if (auto bytes = first(path)) return bytes;
    for (const char* folder : {"assets", "build/content"})
        if (auto bytes = ReadFile(RootFolder() / folder / path)) return bytes;
    return {};
}

void SetAssetReader(std::function<std::optional<std::string>(std::string_view)> newReader) {
    std::lock_guard lock(mutex);
    reader = std::move(newReader);
    AssetsChanged();
}

int AssetGeneration() { return generation; }
void AssetsChanged() { ++generation; }

}  // namespace engine
