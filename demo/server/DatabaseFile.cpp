#include "demo/server/DatabaseFile.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <fstream>

#include "engine/data/Crypto.h"
#include "engine/data/Files.h"

namespace demo {

namespace {

// Each start and end of the server leaves a new mark in the database and in its copy, where SQLite leaves a number to its
// user. Opening the database to read it would be too late: that already takes over what lies in the journal.
constexpr size_t markPlace = 60;
constexpr size_t markSize = 4;

// A file that isn't there has the mark of a database that never had a copy. None: it is damaged.
std::optional<std::string> MarkOf(const std::filesystem::path& file) {
    if (!std::filesystem::exists(file)) return std::string(markSize, 0);
    std::string head(markPlace + markSize, 0);
    std::ifstream(file, std::ios::binary).read(head.data(), std::streamsize(head.size()));
    if (!head.starts_with("SQLite format 3")) return {};
    return head.substr(markPlace);
}

// In place, as a full disk has no room for more; before anything else is written, as a battery may end.
void SetMark(const std::filesystem::path& file, const std::string& mark) {
    const int opened = open(file.c_str(), O_WRONLY | O_CLOEXEC);
    if (opened < 0) return;
    if (pwrite(opened, mark.data(), mark.size(), markPlace) > 0) fsync(opened);
    close(opened);
}

}  // namespace

DatabaseFile::DatabaseFile(std::filesystem::path file) : _file(std::move(file), TwinFile::Edits::Welcome) {
    const bool isPutBack = IsPutBack();
    // The journal that a killed server has left belongs to another state, and would destroy this one.
    if (isPutBack || (HasJournal() && _file.IsKept())) _file.SetJournalAside();
    _file.Open();
    for (int copies = 1; copies >= 0 && IsDamaged(); --copies) _file.Replace();
    if (isPutBack) engine::SetAside(_file.Copy());  // it may have been the wrong backup
    Mark();
}

DatabaseFile::~DatabaseFile() {
    if (HasJournal()) return;
    Mark();
    _file.Keep();
}

// Whether somebody has put another database here since the last start.
bool DatabaseFile::IsPutBack() const {
    const auto mark = MarkOf(Path()), copy = MarkOf(_file.Copy());
    if (!mark || !copy || *mark == *copy) return false;
    if (HasJournal()) return true;
    auto bytes = engine::ReadFile(Path());  // or the server was killed while it left its mark
    return bytes && bytes->replace(markPlace, markSize, *copy) != engine::ReadFile(_file.Copy());
}

// A killed server leaves one, and a full disk: then the file alone isn't all.
bool DatabaseFile::HasJournal() const {
    const std::filesystem::path journal = Path().string() + "-wal";
    return std::filesystem::exists(journal) && std::filesystem::file_size(journal) > 0;
}

// A game that is killed never gets to its end: what was sound at its start is kept now.
void DatabaseFile::Mark() const {
    auto bytes = engine::ReadFile(Path());
    if (!bytes || bytes->size() < markPlace + markSize) return;
    std::string mark = engine::RandomBytes(markSize);
    bytes->replace(markPlace, markSize, mark);
    const bool isKept = !HasJournal() && engine::WriteFile(_file.Copy(), *bytes, engine::FileAccess::Owner);
    if (!isKept) mark = MarkOf(_file.Copy()).value_or(mark);
    SetMark(Path(), mark);
}

// For a file without a checksum that holds: the game was killed while using it, or it was put back from a backup. A disk
// that fails is another matter.
bool DatabaseFile::IsDamaged() const {
    if (!std::filesystem::exists(Path())) return false;
    constexpr const char* look =
        "SELECT * FROM pragma_quick_check UNION ALL "
        "SELECT 'the save of ' || id FROM players WHERE NOT json_valid(save)";
    sqlite3* connection = nullptr;
    sqlite3_stmt* statement = nullptr;
    std::string found;
    if (sqlite3_open(Path().c_str(), &connection) == SQLITE_OK &&
        sqlite3_prepare_v2(connection, look, -1, &statement, nullptr) == SQLITE_OK)
        while (sqlite3_step(statement) == SQLITE_ROW)
            found += reinterpret_cast<const char*>(sqlite3_column_text(statement, 0));
    const int problem = sqlite3_errcode(connection);
    sqlite3_finalize(statement);
    sqlite3_close(connection);
    return problem == SQLITE_CORRUPT || problem == SQLITE_NOTADB || (!found.empty() && found != "ok");
}

}  // namespace demo
