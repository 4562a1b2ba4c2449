#include "demo/server/DatabaseFile.h"

#include <sqlite3.h>

#include "engine/data/Files.h"

namespace demo {

namespace {

constexpr size_t writesPlace = 24;  // in a database's first page, where SQLite counts its writes

uint32_t NumberAt(std::string_view bytes, size_t place) {
    uint32_t number = 0;
    for (size_t i = place; i < place + sizeof number && i < bytes.size(); ++i) number = number << 8 | uint8_t(bytes[i]);
    return number;
}

uint32_t WritesTo(const std::filesystem::path& file) {
    return NumberAt(engine::ReadFile(file).value_or(""), writesPlace);
}

// A byte that the disk has spoiled doesn't count as a write.
bool IsOther(const std::filesystem::path& file, const std::filesystem::path& copy) {
    return WritesTo(file) != WritesTo(copy);
}

// How often the database had been written when the journal began, which keeps its pages as they were: a new one had
// none. Without an answer the journal doesn't tell.
std::optional<uint32_t> WritesBefore(const std::filesystem::path& journal) {
    const std::string bytes = engine::ReadFile(journal).value_or("");
    const size_t count = NumberAt(bytes, 8), start = NumberAt(bytes, 20);
    const size_t entrySize = NumberAt(bytes, 24) + 8;  // a number, the page, a checksum
    if (count == 0) return 0;
    const size_t end = std::min(bytes.size(), start + count * entrySize);
    for (size_t entry = start; entry < end; entry += entrySize)
        if (NumberAt(bytes, entry) == 1) return NumberAt(bytes, entry + 4 + writesPlace);
    return {};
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

DatabaseFile::DatabaseFile(std::filesystem::path file) : _file(std::move(file), IsOther) {
    const std::filesystem::path journal = Path().string() + "-journal";
    for (const auto& each : {Path(), journal}) MakeOwn(each);
    _file.Open();
    // SQLite takes back what a killed server has half written, and would mix that with a backup that has taken its
    // place since. The database itself is at most that one write ahead.
    const auto before = WritesBefore(journal);
    if (before && WritesTo(Path()) - *before > 1) std::filesystem::remove(journal);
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
