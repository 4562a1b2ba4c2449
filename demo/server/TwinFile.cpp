#include "demo/server/TwinFile.h"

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

void SetAside(const fs::path& file) {
    std::error_code ignored;  // there may be none
    fs::rename(file, With(file, lost), ignored);
}

}  // namespace

TwinFile::TwinFile(fs::path file) : _file(std::move(file)), _copy(With(_file, ".copy")), _sum(With(_file, ".sum")) {
    const auto kept = ReadFile(_sum);
    const std::string now = SumOf(_file), copy = SumOf(_copy);
    if (!kept) {  // new, or in use when the game was ended: then its reader looks at it, unless nothing is left
        if (now.empty() && !copy.empty()) Replace();
        return;
    }
    if (now == *kept || (!now.empty() && now == copy)) return;
    if (copy != *kept) SetAside(_copy);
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
    std::error_code none;
    fs::rename(_copy, _file, none);
    if (none) SetAside(_file);
    LogError(_file.string(), " is damaged: ", none ? "it begins anew" : "its copy takes its place");
}

bool TwinFile::HasLost(const fs::path& folder) {
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(folder, ignored))
        if (entry.path().extension() == lost) return true;
    return false;
}

}  // namespace demo
