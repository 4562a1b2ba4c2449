#include "demo/server/DatabaseFile.h"

#include <sqlite3.h>

#include <fstream>

#include "engine/data/Files.h"

namespace demo {

namespace {

// The server counts its starts where SQLite leaves a number to its user. Opening the database would be too late: that
// already takes over what lies in the journal. 0: there is no such file, or it is none.
uint32_t StartsOf(const std::filesystem::path& file) {
    constexpr std::streamoff place = 60;
    unsigned char bytes[4] = {};
    std::ifstream(file, std::ios::binary).seekg(place).read(reinterpret_cast<char*>(bytes), sizeof bytes);
    return uint32_t(bytes[0]) << 24 | uint32_t(bytes[1]) << 16 | uint32_t(bytes[2]) << 8 | bytes[3];
}

}  // namespace

DatabaseFile::DatabaseFile(std::filesystem::path file) : _file(std::move(file), TwinFile::Edits::Welcome) {
    _file.Open();
    // The copy is never ahead of the database, unless somebody has put back an older one. The journal that a killed
    // server has left would bring the newer state back.
    const bool isPutBack = StartsOf(Path()) < StartsOf(_file.Copy());
    if (isPutBack) _file.SetJournalAside();
    for (int copies = 1; copies >= 0 && IsDamaged(); --copies) _file.Replace();
    if (!std::filesystem::exists(Path())) return;
    CountStart();
    if (isPutBack) engine::SetAside(_file.Copy());  // it may have been the wrong backup
    // A game that is killed never gets to its end: what was sound at its start is kept now.
    _file.Keep();
    _file.Open();
}

// A full disk is no reason not to start: then the copy doesn't count this one either.
void DatabaseFile::CountStart() const {
    sqlite3* connection = nullptr;
    sqlite3_open(Path().c_str(), &connection);
    const uint32_t starts = std::max(StartsOf(Path()), StartsOf(_file.Copy()));
    const std::string count = "PRAGMA user_version = " + std::to_string(starts + 1);
    sqlite3_exec(connection, count.c_str(), nullptr, nullptr, nullptr);
    sqlite3_close(connection);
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
