/*
 * Walks the words once, from left to right, and sets each target as soon as its option is read.
 * Targets set before a bad word therefore keep their new values when Read throws.
 */
#include "engine/core/CommandLine.h"

#include <stdexcept>

#include "engine/core/Log.h"

namespace engine {

void CommandLine::Read(int count, const char* const* words) const {
    for (int i = 1; i < count; ++i) {
        const std::string name = words[i];
        if (const auto flag = _flags.find(name); flag != _flags.end()) {
            *flag->second = true;
            continue;
        }
        const auto value = _values.find(name);
        if (value == _values.end()) {
            std::vector<std::string> known;
            for (const auto& [word, set] : _flags) known.push_back(word);
            for (const auto& [word, set] : _values) known.push_back(word);
            throw std::runtime_error(
                Join("there is no option '", name, "'", Suggest(name, known), "; --help lists them"));
        }
        // Steps onto the value: for "--port 8080" at i = 1 it moves to 2, and the loop goes on at
        // 3. With count = 2 it throws.
        if (++i == count) throw std::runtime_error(name + " needs a value");
        try {
            value->second(words[i]);
        } catch (const std::exception& error) {
            throw std::runtime_error(Join(name, ": ", error.what()));
        }
    }
}

}  // namespace engine
