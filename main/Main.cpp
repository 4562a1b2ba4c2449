#include <cstdio>
#include <exception>

#include "main/Program.h"

int main(int count, char** words) {
    try {
        const Options options = Options::Read(count, words);
        if (options.help) {
            std::fputs(Options::Help(), stdout);
            return 0;
        }
        Program program(options);
        return program.Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "vantrel: %s\n", error.what());
        return 2;
    }
}
