#include "demo/server/DatabaseFile.h"

#include <sqlite3.h>

namespace demo {

namespace {

constexpr const char* journal[] = {"-wal", "-shm"};

// What a killed server has left belongs to the database that is gone: it would destroy the copy.
std::filesystem::path WithoutOldJournal(std::filesystem::path file) {
    std::error_code isGone;
    if (std::filesystem::file_size(file, isGone) == 0 || isGone)
        for (const char* ending : journal) std::filesystem::remove(file.string() + ending);
    return file;
}

}  // namespace

DatabaseFile::DatabaseFile(std::filesystem::path file)
    : _file(WithoutOldJournal(std::move(file)), TwinFile::Edits::Welcome) {
    _file.Open();
    for (int copies = 1; copies >= 0 && IsDamaged(); --copies) {
        _file.Replace();
        for (const char* ending : journal) std::filesystem::remove(Path().string() + ending);
    }
    // A game that is killed never gets to its end: what was sound at its start is kept now.
    if (!std::filesystem::exists(Path())) return;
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
