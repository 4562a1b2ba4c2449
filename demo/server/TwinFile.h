// A file of the server that is kept twice, with a checksum: one damaged byte must not cost anybody his player.
#pragma once

#include <filesystem>

namespace demo {

class TwinFile {
  public:
    // Whether a file that isn't as it was kept is another one, not a damaged one: then its reader judges it.
    using IsOther = bool (*)(const std::filesystem::path& file, const std::filesystem::path& copy);

    // Puts the copy in place of a file that has been damaged since it was kept. When both are, they are set aside, and
    // there is no file. Without `isOther` every change is damage.
    explicit TwinFile(std::filesystem::path file, IsOther isOther = nullptr);

    const std::filesystem::path& Path() const { return _file; }
    const std::filesystem::path& Copy() const { return _copy; }
    // It is complete, and nobody writes to it any more.
    void Keep() const;
    // It is about to change: until it is kept again, only whoever reads it can tell whether it is sound.
    void Open() const;
    // Whoever reads it has found it damaged: it is set aside, and the copy takes its place, if there still is one.
    void Replace() const;

    // Whether a file in that folder was damaged beyond repair.
    static bool HasLost(const std::filesystem::path& folder);

  private:
    std::filesystem::path _file, _copy, _sum;
};

}  // namespace demo
