// One program at a time in a folder: two would write over each other's files.
#pragma once

#include <filesystem>

namespace engine {

class FolderHold {
  public:
    // Makes the folder if needed, and writable. Throws std::runtime_error when another program holds it.
    explicit FolderHold(const std::filesystem::path& folder);
    ~FolderHold();  // the end of the program lets go, too, however it comes
    FolderHold(const FolderHold&) = delete;

  private:
    int _folder;
};

}  // namespace engine
