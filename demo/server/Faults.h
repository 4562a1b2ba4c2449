// What shall go wrong, as Server::SetFault describes it.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace demo {

class Faults {
  public:
    static std::string Help();  // a line for each kind

    void Add(std::string_view text);
    void Clear();

    // The fault's value when it strikes a request of this path now; counts it as used.
    std::optional<std::string> Strike(std::string_view kind, std::string_view path);

  private:
    struct Fault {
        std::string kind, value, path;
        int times = -1;  // -1: always
    };
    std::mutex _mutex;
    std::vector<Fault> _faults;
};

}  // namespace demo
