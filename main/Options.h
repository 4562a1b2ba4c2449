// What can be said on the command line.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

struct Options {
    bool headless = false;
    bool help = false;
    bool fine = false;                  // pictures as a graphics card draws them
    bool rehearse = false;              // a play comes with panels and doesn't count
    std::string scene;                  // opens this one alone
    std::filesystem::path story;        // an imported one, for M90_01
    std::filesystem::path tour;         // a file of steps
    std::filesystem::path shots = ".";  // where a tour's pictures go
    std::filesystem::path record;       // where the sound of a headless run goes
    std::filesystem::path data;         // preferences, cache, the demo server's state
    std::filesystem::path server;       // its deployment file; none: the demo server inside
    std::vector<std::string> faults;    // of the demo server
    int days = 0;                       // that its calendar is ahead
    int width = 0, height = 0;
    std::optional<unsigned> seed;

    // Throws std::runtime_error that says what is wrong.
    static Options Read(int count, char** words);
    static const char* Help();
};
