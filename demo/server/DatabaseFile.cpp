#include "demo/server/DatabaseFile.h"

#include <sqlite3.h>
#include <unistd.h>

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

}  // namespace

DatabaseFile::DatabaseFile(std::filesystem::path file) : _file(std::move(file), TwinFile::Edits::Welcome) {
    // A backup may be read-only, or belong to somebody else.
    if (access(Path().c_str(), R_OK) == 0 && access(Path().c_str(), W_OK) != 0)
        engine::WriteFile(Path(), engine::ReadFile(Path()).value(), engine::FileAccess::Owner);
    _file.Open();
    for (int copies = 1; copies >= 0 && IsDamaged(); --copies) _file.Replace();
    if (!std::filesystem::exists(Path())) return;
    // A backup took its place, perhaps the wrong one.
    if (WritesTo(Path()) < WritesTo(_file.Copy())) engine::SetAside(_file.Copy());
    // A game that is killed never gets to its end: what was sound at its start is kept now.
    _file.Keep();
    _file.Open();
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
