#include "game/menu/home/ArtistLines.h"

#include <numeric>

#include "engine/core/Chance.h"
#include "engine/data/Format.h"

namespace game {

namespace {

auto Slashes(std::string_view text) { return std::ranges::count(text, '/'); }  // 0: every day, 1: every year

bool ComesBack(std::string_view text) { return Slashes(text) < 2; }

std::optional<DateTime> Complete(const std::string& text, const DateTime& now) {
    if (!ComesBack(text)) return DateTime::Parse(text);
    const bool isDaily = text.find('/') == text.npos;
    return DateTime::Parse(*Format(isDaily ? "{0:yyyy/MM/dd} " : "{0:yyyy}/", now.ToLocal()) + text);
}

}  // namespace

bool ArtistLines::IsOpen(const AssetCharacterLineParam& line, const DateTime& now) {
    const auto open = Complete(line.open_at, now), close = Complete(line.close_at, now);
    if ((!open && !line.open_at.empty()) || (!close && !line.close_at.empty())) return false;
    const bool hasBegun = !open || *open <= now, isOver = close && *close <= now;
    const bool wraps = open && close && *open >= *close && ComesBack(line.close_at);
    if (!wraps) return hasBegun && !isOver;
    // What begins as often as it ends may go on from the day or the year before.
    return hasBegun || (!isOver && Slashes(line.open_at) == Slashes(line.close_at));
}

void ArtistLines::Load(const std::string& cardId, const std::vector<Line>& lines, const DateTime& now) {
    _lines.clear();
    for (const Line& line : lines)
        if ((line->card_id.empty() || line->card_id == cardId) && IsOpen(*line, now)) _lines.push_back(line);
    std::ranges::stable_sort(_lines, std::greater(), [](const Line& line) { return line->weight; });
}

std::string ArtistLines::Pick() {
    if (_lines.empty()) return "";
    std::vector<int> weights;
    for (const Line& line : _lines) weights.push_back(std::max(line->weight, 0));
    int index = 0;
    if (std::accumulate(weights.begin(), weights.end(), 0) > 0)
        index = std::discrete_distribution<int>(weights.begin(), weights.end())(Chance());
    if (index == _last) index = index > 0 ? index - 1 : std::min(1, int(_lines.size()) - 1);
    _last = index;
    return _lines[size_t(index)]->text;
}

}  // namespace game
