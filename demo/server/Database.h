// The server's one SQLite file. Values reach a statement only as bound parameters.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace demo {

// The disk takes nothing more. Whoever asked can make room and ask again.
struct DiskError : std::runtime_error {
    using runtime_error::runtime_error;
};

class Database {
  public:
    class Row {
      public:
        int64_t Int(size_t column) const;
        const std::string& Text(size_t column) const { return _values[column]; }

      private:
        friend Database;
        std::vector<std::string> _values;
    };

    // Undone when it goes out of scope without Commit.
    class Transaction {
      public:
        explicit Transaction(Database& database);
        ~Transaction();
        void Commit();

      private:
        Database& _database;
        bool _open = true;
    };

    explicit Database(const std::filesystem::path& file);  // made when missing
    ~Database();
    Database(const Database&) = delete;

    // Runs a statement and gives its rows. Errors throw std::runtime_error, a DiskError for one.
    template <class... Values>
    std::vector<Row> Run(const char* sql, const Values&... values) {
        auto* statement = Prepare(sql);
        int index = 0;
        (Bind(statement, ++index, values), ...);
        return Step(statement);
    }
    int64_t LastId() const;

  private:
    sqlite3_stmt* Prepare(const char* sql);
    void Bind(sqlite3_stmt* statement, int index, std::string_view text);
    void Bind(sqlite3_stmt* statement, int index, std::integral auto number) {
        BindNumber(statement, index, int64_t(number));
    }
    void BindNumber(sqlite3_stmt* statement, int index, int64_t number);
    std::vector<Row> Step(sqlite3_stmt* statement);
    [[noreturn]] void Fail(std::string_view what);

    sqlite3* _connection = nullptr;
    std::unordered_map<std::string, sqlite3_stmt*> _statements;
};

}  // namespace demo
