// The words that a program was started with.
//
//   CommandLine line;
//   line.Value("--port", port);      // --port 8080
//   line.Value("--fault", faults);   // a list takes one more at each time
//   line.Flag("--help", help);
//   line.Read(count, words);
#pragma once

#include <functional>
#include <map>

#include "engine/core/FieldText.h"

namespace engine {

class CommandLine {
  public:
    void Flag(const std::string& name, bool& value) { _flags[name] = &value; }
    // A function takes the text itself.
    template <class T>
    void Value(const std::string& name, T& value) {
        _values[name] = [&value](const std::string& text) {
            if constexpr (std::is_invocable_v<T&, const std::string&>) value(text);
            else if constexpr (std::is_same_v<T, std::vector<std::string>>) value.push_back(text);
            else if constexpr (std::is_assignable_v<T&, const std::string&>) value = text;
            else ReadText(value, text);
        };
    }

    // Throws std::runtime_error that tells the player what is wrong.
    void Read(int count, const char* const* words) const;

  private:
    std::map<std::string, bool*> _flags;
    std::map<std::string, std::function<void(const std::string&)>> _values;
};

}  // namespace engine
