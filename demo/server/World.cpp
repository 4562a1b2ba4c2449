#include "demo/server/World.h"

#include <charconv>

#include "engine/data/Crypto.h"
#include "engine/data/Files.h"

namespace demo {

using namespace std::chrono;

namespace {

constexpr auto dayStart = 4h;

std::string ReadTables(const std::filesystem::path& path) {
    auto text = ReadFile(path);
    if (!text) throw std::runtime_error("the demo world's data is missing: " + path.string());
    return std::move(*text);
}

DateTime At(year_month_day date) {
    return DateTime::Local(int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())), dayStart.count());
}

// "month+1m-3d" without the "@"
DateTime CalendarMoment(std::string_view rule, DateTime now) {
    auto today = (now.ToLocal() - dayStart).Date();
    auto date = today;
    if (rule.starts_with("week")) date = sys_days(today) - (weekday(sys_days(today)) - Monday);
    else date = today.year() / today.month() / 1;
    for (size_t at = rule.find_first_of("+-"); at < rule.size(); at = rule.find_first_of("+-", at + 1)) {
        int count = 0;
        auto end = std::from_chars(rule.data() + at + 1, rule.data() + rule.size(), count).ptr;
        if (rule[at] == '-') count = -count;
        if (end != rule.data() + rule.size() && *end == 'm') date += months(count);
        else date = sys_days(date) + days(count);
    }
    return At(date);
}

}  // namespace

std::string FillIn(std::string_view text, std::string_view webAddress, DateTime now) {
    static constexpr std::string_view dateMark = "\"@", webMark = "{web}";
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) {
        size_t date = text.find(dateMark), web = text.find(webMark), at = std::min(date, web);
        result += text.substr(0, at);
        if (at == text.npos) break;
        text.remove_prefix(at);
        if (date < web) {
            size_t end = text.find('"', 1);
            result += '"' + CalendarMoment(text.substr(2, end - 2), now).ToIso();
            text.remove_prefix(end);
        } else {
            result += webAddress;
            text.remove_prefix(webMark.size());
        }
    }
    return result;
}

std::shared_ptr<const World> World::Load(const std::filesystem::path& folder, std::string_view webAddress,
                                         DateTime now) {
    auto world = std::make_shared<World>();
    ReadJsonInto<Tables>(*world, FillIn(ReadTables(folder / "world.json"), webAddress, now), "world.json");
    world->document = FillIn(ReadTables(folder / "master.json"), webAddress, now);
    world->version = ToHex(Sha256(world->document)).substr(0, 16);
    world->day = GameDay(now);
    return world;
}

const std::string& World::Text(std::string_view constant) const {
    static const std::string none;
    auto* row = constants.Find(constant);
    return row ? row->value : none;
}

int World::Number(std::string_view constant) const { return int(Fraction(constant)); }

double World::Fraction(std::string_view constant) const {
    auto& text = Text(constant);
    return text.empty() ? 0 : std::stod(text);
}

int World::ForRarity(std::string_view constant, int rarity) const {
    return int(ReadJson<Json>(Text(constant), constant)[std::to_string(rarity)].Int());
}

int World::PiecesFor(const CardRow& card) const { return ForRarity("CONVERT_PIECE_COUNT", card.rarity); }

int World::MaxCardLevel(int rarity, int rank) const {
    for (auto& row : cardRanks)
        if (row.rarity == rarity && row.rank == rank) return row.max_level;
    return 1;
}

std::string_view World::NextLevel(std::string_view level) const {
    static constexpr std::string_view levels[] = {"level_1", "level_2", "level_3", "level_4", ""};
    for (int i = 0; i < 4; ++i)
        if (levels[i] == level) return levels[i + 1];
    return "";
}

int StepFor(const std::vector<CurveRow>& curves, std::string_view group, int exp) {
    int step = 1;
    for (auto& row : curves)
        if (row.group_id == group && row.exp <= exp) step = std::max(step, row.Step());
    return step;
}

int ExpFor(const std::vector<CurveRow>& curves, std::string_view group, int step) {
    for (auto& row : curves)
        if (row.group_id == group && row.Step() == step) return row.exp;
    return 0;
}

bool IsOpen(std::string_view openAt, std::string_view closeAt, DateTime now) {
    auto open = DateTime::Parse(openAt), close = DateTime::Parse(closeAt);
    return (openAt.empty() || (open && *open <= now)) && (closeAt.empty() || (close && now <= *close));
}

std::string GameDay(DateTime now) { return GameDayThere(now.ToLocal()); }

std::string GameDayThere(DateTime moment) { return (moment - dayStart).ToIso().substr(0, 10); }

std::string GameWeek(DateTime now) { return CalendarMoment("week", now).ToIso().substr(0, 10); }

std::string GameMonth(DateTime now) { return GameDay(now).substr(0, 8) + "01"; }

bool BeginsAnew(std::string_view present, std::string_view kept, DateTime now) {
    return present.substr(0, 10) > kept.substr(0, 10) || IsMistaken(kept, now);
}

bool IsMistaken(std::string_view date, DateTime now) { return date.substr(0, 10) > GameDay(now + 48h); }

DateTime StartOfDay(std::string_view day) {
    auto date = DateTime::Parse(day);
    return date ? At(date->Date()) : DateTime{};
}

int RankIndex(std::string_view rank) {
    static constexpr std::string_view order = "DCBAS";
    return rank.size() == 1 ? std::max(0, int(order.find(rank))) : 0;
}

}  // namespace demo
