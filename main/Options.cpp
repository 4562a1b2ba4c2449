#include "main/Options.h"

#include <functional>
#include <map>
#include <stdexcept>

const char* Options::Help() {
    return R"(Vantrel, a rhythm game.

  vantrel [options]

  --size WxH         window size in pixels
  --data DIR         keeps preferences and progress there
  --server ADDRESS   plays on that server (or its deployment file) instead of the demo world inside
  --scene NAME       opens one screen alone: Gallery, M03_01 ...
  --headless         no window and no sound, as fast as possible
  --tour FILE        plays the steps of the file; status 0 only if every step held
  --shots DIR        where the pictures of a tour go (default: here)
  --fault FAULT      lets the demo server fail: delay:3000, maintenance, error:TYPE ... (may be repeated)
  --seed N           the same chances every time
  --help             this text

In a play, D F J K press the lanes; with Space they flick. Escape goes back.
)";
}

Options Options::Read(int count, char** words) {
    Options options;
    const auto readSize = [&](const std::string& value) {
        if (std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height) != 2 || options.width < 100 ||
            options.height < 100 || options.width > 8192 || options.height > 8192)
            throw std::runtime_error("--size needs a width and a height such as 720x1280, not '" + value + "'");
    };
    const std::map<std::string, std::function<void(const std::string&)>> withValue = {
        {"--size", readSize},
        {"--data", [&](auto& value) { options.data = value; }},
        {"--server", [&](auto& value) { options.server = value; }},
        {"--scene", [&](auto& value) { options.scene = value; }},
        {"--tour", [&](auto& value) { options.tour = value; }},
        {"--shots", [&](auto& value) { options.shots = value; }},
        {"--fault", [&](auto& value) { options.faults.push_back(value); }},
        {"--seed", [&](auto& value) { options.seed = unsigned(std::stoul(value)); }},
    };
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--headless") options.headless = true;
        else if (word == "--help") options.help = true;
        else if (const auto found = withValue.find(word); found == withValue.end())
            throw std::runtime_error("there is no option '" + word + "'; --help lists them");
        else if (++i == count) throw std::runtime_error(word + " needs a value");
        else found->second(words[i]);
    }
    if (options.headless && options.tour.empty())
        throw std::runtime_error("--headless shows nothing by itself: give it a --tour to play");
    return options;
}
