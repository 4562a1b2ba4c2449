#include "engine/motion/ClipSet.h"

#include <algorithm>
#include <map>
#include <optional>
#include <stdexcept>

#include "engine/core/Assets.h"
#include "engine/core/FieldText.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

using Words = std::vector<std::string_view>;

template <HasEnumNames T>
std::optional<T> FindName(std::string_view word) {
    for (const auto& entry : EnumNames(static_cast<T*>(nullptr)))
        if (entry.name == word) return entry.value;
    return {};
}

Vec4 ReadValue(ClipProperty property, std::string_view text) {
    switch (property) {
        case ClipProperty::color: {
            Color color;
            ReadText(color, text);
            return {color.r, color.g, color.b, color.a};
        }
        case ClipProperty::active: {
            bool active = false;
            ReadText(active, text);
            return Vec4(float(active));
        }
        case ClipProperty::alpha:
        case ClipProperty::angle: {
            float number = 0;
            ReadText(number, text);
            return Vec4(number);
        }
        default: {
            Vec2 both;
            ReadText(both, text);
            return {both, 0, 0};
        }
    }
}

ClipCondition ReadCondition(std::string_view word) {
    const size_t equal = word.find('=');
    if (word.starts_with('!')) return {std::string(word.substr(1)), 0, true};
    if (equal == word.npos) return {std::string(word), 0, false};
    ClipCondition condition{std::string(word.substr(0, equal)), 0, true};
    ReadText(condition.value, word.substr(equal + 1));
    return condition;
}

// After those of the same time.
template <class T>
void InsertByTime(std::vector<T>& list, T item) {
    const auto place = std::ranges::upper_bound(list, item.time, {}, &T::time);
    list.insert(place, std::move(item));
}

class Reader {
  public:
    ClipSet set;

    void ReadLine(std::string_view line) {
        Words words = SplitText(line, " \t\r");
        if (words.empty()) return;
        if (words[0] == "state") {
            if (words.size() != 2) throw std::runtime_error("expected: state NAME");
            if (set.Find(words[1])) throw std::runtime_error(Join("there are two states '", words[1], "'"));
            set.states.push_back({std::string(words[1])});
            return;
        }
        const bool hasTime = std::string_view("0123456789.").find(words[0][0]) != std::string_view::npos;
        float time = 0;
        if (hasTime) {
            ReadText(time, words[0]);
            words.erase(words.begin());
        }
        const auto arrow = std::ranges::find(words, "->");
        if (arrow != words.end()) return ReadWay(time, words, arrow);
        if (!hasTime || words.empty())
            throw std::runtime_error("expected a time and what happens then, or a way '-> STATE'");
        if (set.states.empty()) throw std::runtime_error("only ways can stand before the first state");

        ClipState& state = set.states.back();
        state.seconds = std::max(state.seconds, time);
        const size_t open = line.find('(');
        if (open != line.npos || (words.size() == 1 && !FindName<ClipProperty>(words[0]))) {
            const size_t close = line.find(')', open);
            if (open != line.npos && close == line.npos) throw std::runtime_error("a bracket isn't closed");
            InsertByTime(state.events, {time, std::string(words[0].substr(0, words[0].find('('))),
                                        open == line.npos ? "" : std::string(line.substr(open + 1, close - open - 1))});
        } else {
            ReadKeys(state, time, words);
        }
    }

    // What can only be told when all is read.
    template <class Report>
    void Finish(Report&& report) {
        const auto check = [&](const std::vector<ClipWay>& ways) {
            for (const ClipWay& way : ways) {
                if (set.Find(way.state)) continue;
                std::vector<std::string> known;
                for (const ClipState& state : set.states) known.push_back(state.name);
                report(Join("there is no state '", way.state, "'", Suggest(way.state, known)));
            }
        };
        check(set.ways);
        for (const ClipState& state : set.states) check(state.ways);
    }

  private:
    void ReadWay(float time, const Words& words, Words::const_iterator arrow) {
        if (words.end() - arrow != 2) throw std::runtime_error("expected the name of one state after '->'");
        ClipWay way{time, {}, std::string(arrow[1])};
        std::transform(words.begin(), arrow, std::back_inserter(way.conditions), ReadCondition);
        if (set.states.empty()) {
            set.ways.push_back(std::move(way));
            return;
        }
        set.states.back().seconds = std::max(set.states.back().seconds, time);
        set.states.back().ways.push_back(std::move(way));
    }

    // "panel  move 0 -60 OutBack  alpha 0"
    void ReadKeys(ClipState& state, float time, const Words& words) {
        size_t at = FindName<ClipProperty>(words[0]) ? 0 : 1;
        const Words objects = at == 0 ? Words{""} : SplitText(words[0], ",");
        while (at < words.size()) {
            ClipProperty property;
            ReadText(property, words[at++]);
            std::string value;
            while (at < words.size() && !FindName<ClipProperty>(words[at]) && !FindName<Ease>(words[at]))
                value += std::string(words[at++]) + " ";
            std::optional<Ease> ease = Ease::OutQuad;
            if (at < words.size() && FindName<Ease>(words[at])) ReadText(ease, words[at++]);
            if (property == ClipProperty::active) ease.reset();
            if (!value.empty()) value.pop_back();
            const Vec4 end = ReadValue(property, value);
            for (const std::string_view object : objects)
                InsertByTime(TrackOf(state, {std::string(object), property}).keys, {time, end, ease});
        }
    }

    ClipTrack& TrackOf(ClipState& state, const ClipSet::Part& part) {
        const size_t index = size_t(std::ranges::find(set.parts, part) - set.parts.begin());
        if (index == set.parts.size()) set.parts.push_back(part);
        const auto track = std::ranges::find(state.tracks, index, &ClipTrack::part);
        return track == state.tracks.end() ? state.tracks.emplace_back(ClipTrack{index, {}}) : *track;
    }
};

}  // namespace

Vec4 ClipTrack::At(float time) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const ClipKey& last = next[-1];
    if (!next->ease) return last.value;
    return glm::mix(last.value, next->value, Eased(*next->ease, (time - last.time) / (next->time - last.time)));
}

const ClipState* ClipSet::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &ClipState::name);
    return found == states.end() ? nullptr : &*found;
}

ClipSet ClipSet::Read(std::string_view text, const std::string& name) {
    Reader reader;
    std::string mistakes;
    int number = 0;
    while (!text.empty()) {
        ++number;
        const std::string_view whole = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(whole.size() + 1, text.size()));
        // A note is a # with a space; without one it is a colour.
        const std::string_view line = whole.starts_with('#') ? "" : whole.substr(0, whole.find("# "));
        try {
            reader.ReadLine(line);
        } catch (const std::exception& error) {
            mistakes += Join(mistakes.empty() ? "" : "\n", name, ":", number, ": ", error.what());
        }
    }
    reader.Finish([&](const std::string& what) { mistakes += Join(mistakes.empty() ? "" : "\n", name, ": ", what); });
    if (!mistakes.empty()) throw std::runtime_error(mistakes);
    return std::move(reader.set);
}

std::shared_ptr<const ClipSet> ClipSet::Load(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const ClipSet>> loaded;
    std::shared_ptr<const ClipSet>& set = loaded[name];
    if (!set) {
        const std::string file = "clips/" + name + ".clip";
        const auto text = ReadAsset(file);
        if (!text) throw std::runtime_error(file + " is missing");
        set = std::make_shared<const ClipSet>(Read(*text, file));
    }
    return set;
}

}  // namespace engine
