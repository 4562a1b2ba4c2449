#include "demo/server/TwinFile.h"

#include <sys/stat.h>

#include "engine/core/Log.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"

namespace demo {

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr const char* lost = ".damaged";

fs::path With(fs::path file, const char* ending) { return file += ending; }

// None when it is empty or can't be read.
std::string SumOf(const fs::path& file) {
    const auto bytes = ReadFile(file);
    return bytes && !bytes->empty() ? ToHex(Sha256(*bytes)) : "";
}

void GiveUp(const fs::path& file) {
    std::error_code ignored;  // there may be none
    fs::rename(file, With(file, lost), ignored);
}

// Whether somebody has written the file, or put another one there, since the other file was written. A disk that fails
// leaves no such trace, and a backup brings its old date along, but not this one.
bool IsChangedSince(const fs::path& other, const fs::path& file) {
    struct stat now {
    }, then{};
    if (stat(file.c_str(), &now) != 0 || stat(other.c_str(), &then) != 0) return false;
    return std::pair(now.st_ctim.tv_sec, now.st_ctim.tv_nsec) > std::pair(then.st_ctim.tv_sec, then.st_ctim.tv_nsec);
}

}  // namespace

TwinFile::TwinFile(fs::path file, IsOther isOther)
    : _file(std::move(file)), _copy(With(_file, ".copy")), _sum(With(_file, ".sum")) {
    const auto kept = ReadFile(_sum);
    const std::string now = SumOf(_file), copy = SumOf(_copy);
    const bool isEdited = isOther && (IsChangedSince(_sum, _file) || isOther(_file, _copy));
    // New, changed by others, or in use when the game was ended: then its reader looks at it, unless nothing is left.
    if (!kept || isEdited) {
        if (now.empty() && !copy.empty()) Replace();
        return;
    }
    if (now == *kept || (!now.empty() && now == copy)) return;
    if (copy != *kept) GiveUp(_copy);
    Replace();
}

void TwinFile::Keep() const {
    const auto bytes = ReadFile(_file);
    if (bytes && KeepFile(_copy, *bytes, FileAccess::Owner)) KeepFile(_sum, ToHex(Sha256(*bytes)), FileAccess::Owner);
}

void TwinFile::Open() const {
    std::error_code ignored;  // there may be none
    fs::remove(_sum, ignored);
}

void TwinFile::Replace() const {
    std::error_code ignored;
    fs::remove(With(_file, "-journal"), ignored);  // of a database that was being written: it would destroy another one
    if (fs::exists(_copy, ignored)) {
        SetAside(_file);
        fs::rename(_copy, _file, ignored);
        LogError(_file.string(),
                 " is damaged: its copy takes its place; what it was lies beside it as .old1, .old2 ...");
    } else {
        GiveUp(_file);
        LogError(_file.string(), " is damaged, and there is no sound copy: it begins anew");
    }
}

bool TwinFile::HasLost(const fs::path& folder) {
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(folder, ignored))
        if (entry.path().extension() == lost) return true;
    return false;
}

}  // namespace demo
