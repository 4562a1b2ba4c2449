// The server's database before anybody opens it and after it is closed: a damaged one gives way to its copy.
#pragma once

#include "demo/server/TwinFile.h"

namespace demo {

class DatabaseFile {
  public:
    // When the copy is damaged, too, the database begins anew.
    explicit DatabaseFile(std::filesystem::path file);
    ~DatabaseFile() { _file.Keep(); }
    DatabaseFile(const DatabaseFile&) = delete;

    const std::filesystem::path& Path() const { return _file.Path(); }

  private:
    bool IsDamaged() const;

    TwinFile _file;
};

}  // namespace demo
