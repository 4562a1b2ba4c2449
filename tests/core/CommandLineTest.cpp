#include "engine/core/CommandLine.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace engine;

TEST(CommandLine, SetsWhatItIsToldAndSaysWhatIsWrong) {
    int port = 8080;
    bool help = false;
    std::filesystem::path folder;
    std::vector<std::string> faults;
    CommandLine line;
    line.Value("--port", port);
    line.Value("--data", folder);
    line.Value("--fault", faults);
    line.Flag("--help", help);
    const auto read = [&](std::vector<const char*> words) -> std::string {
        words.insert(words.begin(), "program");
        try {
            line.Read(int(words.size()), words.data());
            return "";
        } catch (const std::runtime_error& error) {
            return error.what();
        }
    };

    EXPECT_EQ(read({"--fault", "a, b", "--port", "0", "--help", "--fault", "c", "--data", "my files"}), "");
    EXPECT_EQ(port, 0);
    EXPECT_TRUE(help);
    EXPECT_EQ(folder, "my files");
    EXPECT_EQ(faults, (std::vector<std::string>{"a, b", "c"}));

    EXPECT_EQ(read({"--port"}), "--port needs a value");
    EXPECT_EQ(read({"--port", "80a"}), "--port: '80a' is not a whole number");
    EXPECT_EQ(read({"--prot", "80"}), "there is no option '--prot' (did you mean '--port'?); --help lists them");
}
