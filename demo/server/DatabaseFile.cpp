#include "demo/server/DatabaseFile.h"

#include <sqlite3.h>

#include "engine/data/Files.h"

namespace demo {

namespace {

// How often a database has been written: SQLite counts it in the file's head.
uint32_t WritesTo(const std::filesystem::path& file) {
    constexpr size_t place = 24;
    const std::string bytes = engine::ReadFile(file).value_or("");
    uint32_t count = 0;
    for (size_t i = place; i < place + sizeof count && i < bytes.size(); ++i) count = count << 8 | uint8_t(bytes[i]);
    return count;
}

// A backup may be read-only, or belong to somebody else.
void MakeOwn(const std::filesystem::path& file) {
    using std::filesystem::perms;
    std::error_code isForeign;
    std::filesystem::permissions(file, perms::owner_read | perms::owner_write, isForeign);
    if (!isForeign) return;
    if (const auto bytes = engine::ReadFile(file)) engine::WriteFile(file, *bytes, engine::FileAccess::Owner);
}

}  // namespace

DatabaseFile::DatabaseFile(std::filesystem::path file) : _file(std::move(file), TwinFile::Edits::Welcome) {
    const std::filesystem::path journal = Path().string() + "-journal";
    for (const auto& each : {Path(), journal}) MakeOwn(each);
    _file.Open();
    if (std::filesystem::exists(journal)) TakeBackHalfWritten();
    for (int copies = 1; copies >= 0 && IsDamaged(); --copies) _file.Replace();
    if (!std::filesystem::exists(Path())) return;
    // A backup took its place, perhaps the wrong one.
    if (WritesTo(Path()) < WritesTo(_file.Copy())) engine::SetAside(_file.Copy());
    // A game that is killed never gets to its end: what was sound at its start is kept now.
    _file.Keep();
    _file.Open();
}

// SQLite does it when it opens what a killed server has left, and would mix that with a backup that has taken its place
// since. The database itself can't go back by more than one write: a backup that did comes back as it was.
void DatabaseFile::TakeBackHalfWritten() const {
    const auto found = engine::ReadFile(Path());
    const uint32_t writes = WritesTo(Path());
    if (found && (IsDamaged() || writes - WritesTo(Path()) > 1))
        engine::WriteFile(Path(), *found, engine::FileAccess::Owner);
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
