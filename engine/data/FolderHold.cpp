#include "engine/data/FolderHold.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

FolderHold::FolderHold(const std::filesystem::path& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    using std::filesystem::perms, std::filesystem::perm_options;
    std::filesystem::permissions(folder, perms::owner_all, perm_options::add, ignored);  // a backup may be read-only
    // The folder itself is locked: that needs no room on a full disk.
    _folder = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (flock(_folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(_folder);
    throw std::runtime_error("another game or server is open with the data in " + folder.string());
}

FolderHold::~FolderHold() {
    if (_folder >= 0) close(_folder);
}

}  // namespace engine
