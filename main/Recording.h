// Writes what a headless run sounds like into a WAV file.
#pragma once

#include <filesystem>
#include <fstream>
#include <span>

class Recording {
  public:
    // Throws std::runtime_error when the file can't be written.
    explicit Recording(const std::filesystem::path& path);
    ~Recording();  // completes the file

    void Add(std::span<const float> samples);  // stereo, as AlOutput renders them

  private:
    void WriteHeader();

    std::ofstream _file;
    uint32_t _bytes = 0;
};
