#include "demo/server/Faults.h"

#include <algorithm>
#include <charconv>
#include <iomanip>
#include <sstream>
#include <stdexcept>

namespace demo {

namespace {

constexpr struct Kind {
    std::string_view name, usage, meaning;
} kinds[] = {
    {"delay", "delay:3000", "answers so many milliseconds later"},
    {"lose", "lose", "the request is lost: nothing is done, the connection breaks"},
    {"drop", "drop", "the request is done, but the connection breaks before its answer"},
    {"signature", "signature", "the answer's signature is wrong"},
    {"error", "error:TYPE", "refuses with this error, such as error:BANNED_PLAYER"},
    {"maintenance", "maintenance:TEXT", "the whole game is under maintenance"},
    {"announced", "announced:TEXT", "a maintenance begins in an hour"},
    {"closed", "closed:TEXT", "lives are under maintenance"},
    {"gone", "gone", "the chosen supporter can't help any more, another one does"},
    {"caution", "caution", "the login brings a caution for the player"},
    {"update", "update", "no version of the game is admitted any more"},
    {"truncated", "truncated", "the answer ends halfway, such as truncated@master"},
    {"damaged", "damaged", "one byte of the answer is wrong, such as damaged@content"},
};

// Cuts off what follows the last `mark`.
std::string TakeAfter(std::string_view& text, char mark) {
    auto at = text.rfind(mark);
    if (at == text.npos) return {};
    std::string after(text.substr(at + 1));
    text = text.substr(0, at);
    return after;
}

}  // namespace

std::string Faults::Help() {
    std::ostringstream text;
    for (auto& kind : kinds) text << "  " << std::left << std::setw(19) << kind.usage << kind.meaning << '\n';
    return text.str();
}

void Faults::Add(std::string_view text) {
    std::string_view rest = text;
    Fault fault;
    auto times = TakeAfter(rest, '*');
    fault.path = TakeAfter(rest, '@');
    auto colon = rest.find(':');
    fault.kind = rest.substr(0, colon);
    if (colon != rest.npos) fault.value = rest.substr(colon + 1);
    bool isCounted =
        times.empty() || std::from_chars(times.data(), times.data() + times.size(), fault.times).ec == std::errc();
    if (!isCounted || !std::ranges::count(kinds, fault.kind, &Kind::name))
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
