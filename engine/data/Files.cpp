#include "engine/data/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>

#include "engine/core/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path ownFolder;

// By the desktop's convention: a variable names the place, or it lies in the home folder.
fs::path UserFolder(const char* variable, const char* inHome) {
    if (const char* folder = std::getenv(variable); folder && *folder == '/') return fs::path(folder) / "vantrel";
    const char* home = std::getenv("HOME");
    return fs::path(home && *home ? home : "/tmp") / inHome / "vantrel";
}

bool WriteAll(int file, std::string_view data) {
    while (!data.empty()) {
        ssize_t written = write(file, data.data(), data.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        data.remove_prefix(size_t(written));
    }
    return fsync(file) == 0;
}

}  // namespace

fs::path DataFolder() { return ownFolder.empty() ? UserFolder("XDG_DATA_HOME", ".local/share") : ownFolder; }
fs::path CacheFolder() { return ownFolder.empty() ? UserFolder("XDG_CACHE_HOME", ".cache") : ownFolder / "cache"; }
void SetDataFolder(fs::path folder) { ownFolder = std::move(folder); }

std::optional<std::string> ReadFile(const fs::path& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return {};
    struct stat info {};
    fstat(file, &info);
    std::string data(size_t(info.st_size) + 1, 0);
    size_t size = 0;
    ssize_t count;
    while ((count = read(file, data.data() + size, data.size() - size)) > 0)
        if ((size += size_t(count)) == data.size()) data.resize(size * 2);  // a pipe has no size of its own
    close(file);
    if (count < 0) return {};
    data.resize(size);
    return data;
}

bool WriteFile(const fs::path& path, std::string_view data, FileAccess access) {
    std::error_code noFolder;
    fs::create_directories(path.parent_path(), noFolder);
    fs::path beside = path;
    beside += ".new";
    unlink(beside.c_str());
    int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, access == FileAccess::Owner ? 0600 : 0644);
    bool written = file >= 0 && WriteAll(file, data);
    int reason = errno == ENOENT && noFolder ? noFolder.value() : errno;
    if (file >= 0) close(file);
    if (written && rename(beside.c_str(), path.c_str()) == 0) return true;
    if (written) reason = errno;
    unlink(beside.c_str());
    LogError(path.string(), ": not written (", std::strerror(reason), "); what was there stays");
    return false;
}

bool KeepFile(const fs::path& path, std::string_view data, FileAccess access) {
    return ReadFile(path) == data || WriteFile(path, data, access);
}

void SetAside(const fs::path& path) {
    std::error_code ignored;  // there may be none
    fs::path aside;
    int number = 0;
    do (aside = path) += ".old" + std::to_string(++number);
    while (fs::exists(aside, ignored));
    fs::rename(path, aside, ignored);
}

}  // namespace engine
