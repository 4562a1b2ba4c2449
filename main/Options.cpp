#include "main/Options.h"

#include <cstdio>
#include <stdexcept>

#include "engine/core/CommandLine.h"

const char* Options::Help() {
    return R"(Vantrel, a rhythm game.

  vantrel [options]

  --size WxH         window size in pixels
  --data DIR         keeps preferences and progress there
  --server FILE      plays on the server of that deployment file instead of the demo world inside
  --scene NAME       opens one screen alone, for a player who is far in the game: M03_02, Gallery ...
  --story FILE       what --scene M90_01 shows instead of the first episode; build/story FOLDER --import makes it
  --rehearse         lays panels over a play: chart, place in the song, speed, camera ...; it never counts
  --headless         no window and no sound, as fast as possible
  --fine             pictures as a graphics card draws them, also without one: slow
  --tour FILE        plays the steps of the file; status 0 only if every step held
  --shots DIR        where the pictures of a tour go (default: here)
  --record FILE      writes the sound of a headless run there, as WAV
  --fault FAULT      lets the demo server fail (may be repeated); build/vantrel-server --help lists the faults
  --days N           plays so many days later in the demo world
  --seed N           the same chances every time
  --help             this text

In a play, D F J K press the lanes; with Space they flick. In a story, Space and the wheel read on. Escape goes back.
)";
}

Options Options::Read(int count, char** words) {
    Options options;
    const auto readSize = [&](const std::string& value) {
        if (std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height) != 2 || options.width < 100 ||
            options.height < 100 || options.width > 8192 || options.height > 8192)
            throw std::runtime_error("a width and a height are needed, such as 720x1280, not '" + value + "'");
    };
    engine::CommandLine line;
    line.Flag("--headless", options.headless);
    line.Flag("--fine", options.fine);
    line.Flag("--rehearse", options.rehearse);
    line.Flag("--help", options.help);
    line.Value("--size", readSize);
    line.Value("--data", options.data);
    line.Value("--server", options.server);
    line.Value("--scene", options.scene);
    line.Value("--story", options.story);
    line.Value("--tour", options.tour);
    line.Value("--shots", options.shots);
    line.Value("--record", options.record);
    line.Value("--fault", options.faults);
    line.Value("--days", options.days);
    line.Value("--seed", options.seed);
    line.Read(count, words);
    if (options.headless && options.tour.empty())
        throw std::runtime_error("--headless shows nothing by itself: give it a --tour to play");
    if (!options.record.empty() && !options.headless) throw std::runtime_error("--record belongs to a --headless run");
    if (!options.server.empty() && !options.faults.empty())
        throw std::runtime_error("--fault is for the demo server inside; give it to vantrel-server instead");
    return options;
}
