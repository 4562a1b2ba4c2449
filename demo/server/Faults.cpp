#include "demo/server/Faults.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace demo {

namespace {

constexpr std::string_view kinds[] = {"delay",   "lose",        "drop",      "signature",
                                      "error",   "maintenance", "announced", "closed",
                                      "caution", "update",      "truncated", "damaged"};

// Cuts off what follows the last `mark`.
std::string TakeAfter(std::string_view& text, char mark) {
    auto at = text.rfind(mark);
    if (at == text.npos) return {};
    std::string after(text.substr(at + 1));
    text = text.substr(0, at);
    return after;
}

}  // namespace

void Faults::Add(std::string_view text) {
    std::string_view rest = text;
    Fault fault;
    auto times = TakeAfter(rest, '*');
    fault.path = TakeAfter(rest, '@');
    auto colon = rest.find(':');
    fault.kind = rest.substr(0, colon);
    if (colon != rest.npos) fault.value = rest.substr(colon + 1);
    bool isCounted =
        times.empty() ||
        std::from_chars(times.data(), times.data() + times.size(), fault.times).ec == std::errc();
    if (!isCounted || std::find(std::begin(kinds), std::end(kinds), fault.kind) == std::end(kinds))
        throw std::invalid_argument("no such fault: " + std::string(text));
    std::lock_guard lock(_mutex);
    _faults.push_back(fault);
}

void Faults::Clear() {
    std::lock_guard lock(_mutex);
    _faults.clear();
}

std::optional<std::string> Faults::Strike(std::string_view kind, std::string_view path) {
    std::lock_guard lock(_mutex);
    for (auto& fault : _faults)
        if (fault.kind == kind && path.starts_with(fault.path) && fault.times != 0) {
            if (fault.times > 0) --fault.times;
            return fault.value;
        }
    return {};
}

}  // namespace demo
