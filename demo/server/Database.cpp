#include "demo/server/Database.h"

#include <sqlite3.h>

#include <cstdlib>

namespace demo {

namespace {

constexpr const char* schema = R"(
PRAGMA journal_mode = DELETE;  -- between two writes the file alone is all there is: anybody may copy it and put it back
PRAGMA busy_timeout = 5000;
BEGIN;
CREATE TABLE IF NOT EXISTS players(
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    save TEXT NOT NULL,
    made_by TEXT UNIQUE,                      -- the message that created the player
    token_version INTEGER NOT NULL DEFAULT 1, -- tokens of another one are worth nothing
    email TEXT UNIQUE);
INSERT INTO sqlite_sequence(name, seq) SELECT 'players', 10000000
    WHERE NOT EXISTS (SELECT * FROM sqlite_sequence WHERE name = 'players');
CREATE TABLE IF NOT EXISTS sessions(
    token_hash TEXT PRIMARY KEY, player INTEGER NOT NULL, day TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS answers(           -- so that a repeated message is not obeyed twice
    player INTEGER, message TEXT, body TEXT NOT NULL, made_at TEXT NOT NULL, PRIMARY KEY(player, message));
CREATE TABLE IF NOT EXISTS friendships(       -- what `other` is to `player`: friend, request or approval
    player INTEGER, other INTEGER, relation TEXT NOT NULL, since TEXT NOT NULL, is_new INTEGER NOT NULL DEFAULT 1,
    PRIMARY KEY(player, other));
CREATE TABLE IF NOT EXISTS gifts(
    id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, type TEXT NOT NULL, object_id TEXT NOT NULL,
    count INTEGER NOT NULL, message TEXT NOT NULL, deadline TEXT NOT NULL, created_at TEXT NOT NULL,
    received_at TEXT NOT NULL DEFAULT '');
CREATE INDEX IF NOT EXISTS gifts_of_player ON gifts(player, received_at);
CREATE TABLE IF NOT EXISTS event_points(
    event TEXT, month TEXT, player INTEGER, points INTEGER NOT NULL, paid INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY(event, month, player));
CREATE TABLE IF NOT EXISTS identities(        -- accounts of the sign-in page
    email TEXT PRIMARY KEY, salt TEXT NOT NULL, hash TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS sign_ins(
    id TEXT PRIMARY KEY, state TEXT NOT NULL, code TEXT, email TEXT, made_at TEXT NOT NULL, used_by TEXT);
COMMIT;
)";

}  // namespace

Database::Database(const std::filesystem::path& file) {
    if (sqlite3_open(file.c_str(), &_connection) != SQLITE_OK) Fail("open");
    std::filesystem::permissions(file, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    if (sqlite3_exec(_connection, schema, nullptr, nullptr, nullptr) != SQLITE_OK) Fail("prepare its tables");
}

Database::~Database() {
    for (auto& [sql, statement] : _statements) sqlite3_finalize(statement);
    sqlite3_close(_connection);
}

int64_t Database::Row::Int(size_t column) const { return std::strtoll(_values[column].c_str(), nullptr, 10); }

int64_t Database::LastId() const { return sqlite3_last_insert_rowid(_connection); }

sqlite3_stmt* Database::Prepare(const char* sql) {
    auto& statement = _statements[sql];
    if (!statement && sqlite3_prepare_v2(_connection, sql, -1, &statement, nullptr) != SQLITE_OK) Fail(sql);
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int index, std::string_view text) {
    sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

void Database::BindNumber(sqlite3_stmt* statement, int index, int64_t number) {
    sqlite3_bind_int64(statement, index, number);
}

std::vector<Database::Row> Database::Step(sqlite3_stmt* statement) {
    std::vector<Row> rows;
    int state;
    while ((state = sqlite3_step(statement)) == SQLITE_ROW) {
        auto& row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(statement); ++column) {
            auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            row._values.emplace_back(text ? text : "", size_t(sqlite3_column_bytes(statement, column)));
        }
    }
    sqlite3_reset(statement);
    if (state != SQLITE_DONE) Fail(sqlite3_sql(statement));
    return rows;
}

void Database::Fail(std::string_view what) {
    const std::string error = "the server's database can't " + std::string(what) + ": " + sqlite3_errmsg(_connection);
    const int code = sqlite3_errcode(_connection) & 0xFF;
    if (code == SQLITE_FULL || code == SQLITE_IOERR) throw DiskError(error);
    throw std::runtime_error(error);
}

Database::Transaction::Transaction(Database& database) : _database(database) { _database.Run("BEGIN IMMEDIATE"); }

Database::Transaction::~Transaction() {
    if (_open) sqlite3_exec(_database._connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::Commit() {
    _database.Run("COMMIT");
    _open = false;
}

}  // namespace demo
