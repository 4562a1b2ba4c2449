// Files of the player's own: where they lie, and how they are written so that none is ever half there.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Preferences and saves; kept by backups.
std::filesystem::path DataFolder();
// What can be downloaded again; the player or the system may delete it at any time.
std::filesystem::path CacheFolder();
// Puts both below one folder, for a program or a test with a state of its own.
void SetDataFolder(std::filesystem::path folder);

enum class FileAccess { Everyone, Owner };

// The whole file, or nothing if it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);
// Written beside the old file, then put in its place: a full disk or a sudden end leaves the old one.
// Makes the folder if needed. False, with a line in the log, when it fails.
bool WriteFile(const std::filesystem::path& path, std::string_view data, FileAccess access = FileAccess::Everyone);
// The same for what is mostly there already: then the disk isn't waited for.
bool KeepFile(const std::filesystem::path& path, std::string_view data, FileAccess access = FileAccess::Everyone);

// Keeps a damaged file under another name, so that nothing is written over it.
void SetAside(const std::filesystem::path& path);

}  // namespace engine
