#include <cstdio>
#include <exception>

#include "engine/audio/AlOutput.h"
#include "engine/core/Memory.h"
#include "main/Program.h"

int main(int count, char** words) {
    engine::TakeLargePages();
    bool isSeen = false;  // somebody who has clicked an icon sees no other output
    try {
        const Options options = Options::Read(count, words);
        if (options.help) {
            std::fputs(Options::Help(), stdout);
            return 0;
        }
        isSeen = !options.headless;
        engine::AlOutput::SetUpLibraries();
        Program program(options);
        return program.Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "vantrel: %s\n", error.what());
        if (isSeen) engine::Screen::ShowError(error.what());
        return 2;
    }
}
