#include "engine/data/DateTime.h"

#include <cstdio>
#include <ctime>

namespace engine {

using namespace std::chrono;

namespace {

std::optional<DateTime> fixedNow;

minutes ZoneAt(std::time_t moment) {
    std::tm local{};
    localtime_r(&moment, &local);
    return duration_cast<minutes>(seconds(local.tm_gmtoff));
}

// Reads from the front of a text; every step leaves the rest.
struct Scanner {
    std::string_view text;

    bool Letter(std::string_view allowed) {
        if (text.empty() || allowed.find(text[0]) == allowed.npos) return false;
        text.remove_prefix(1);
        return true;
    }
    bool Number(size_t maxDigits, int& value) {
        size_t digits = 0;
        value = 0;
        while (digits < maxDigits && digits < text.size() && text[digits] >= '0' && text[digits] <= '9')
            value = value * 10 + (text[digits++] - '0');
        text.remove_prefix(digits);
        return digits > 0;
    }
};

}  // namespace

DateTime DateTime::Now() {
    if (fixedNow) return *fixedNow;
    return DateTime{floor<Span>(system_clock::now())}.ToLocal();
}

void DateTime::SetNow(std::optional<DateTime> now) { fixedNow = now; }

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    Scanner scan{text};
    int year, month, day, hour = 0, minute = 0, second = 0, thousandths = 0;
    if (!scan.Number(4, year) || !scan.Letter("-/") || !scan.Number(2, month) || !scan.Letter("-/") ||
        !scan.Number(2, day))
        return {};
    if (scan.Letter("T ")) {
        if (!scan.Number(2, hour) || !scan.Letter(":") || !scan.Number(2, minute)) return {};
        if (scan.Letter(":") && !scan.Number(2, second)) return {};
        if (scan.Letter(".")) {
            int digit;
            for (int weight = 100; scan.Number(1, digit); weight /= 10) thousandths += digit * weight;
        }
        scan.Letter(" ");
    }
    year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day))};
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return {};

    bool east = !scan.text.empty() && scan.text[0] == '+';
    if (scan.Letter("+-")) {
        int hours, rest = 0;
        if (!scan.Number(2, hours) || hours > 14) return {};
        scan.Letter(":");
        scan.Number(2, rest);
        if (!scan.text.empty() || rest > 59) return {};
        auto offset = hours * 60min + rest * 1min;
        if (!east) offset = -offset;
        auto shown = sys_days(date) + hour * 1h + minute * 1min + second * 1s + thousandths * 1ms;
        return DateTime{shown - offset, offset};
    }
    if (scan.Letter("Z")) {
        if (!scan.text.empty()) return {};
        return DateTime{sys_days(date) + hour * 1h + minute * 1min + second * 1s + thousandths * 1ms};
    }
    if (!scan.text.empty()) return {};
    return Local(year, month, day, hour, minute, second) + Span(thousandths);
}

DateTime DateTime::Local(int year, int month, int day, int hour, int minute, int second) {
    std::tm local{};
    local.tm_year = year - 1900, local.tm_mon = month - 1, local.tm_mday = day;
    local.tm_hour = hour, local.tm_min = minute, local.tm_sec = second;
    local.tm_isdst = -1;
    return DateTime{sys_seconds(seconds(std::mktime(&local)))}.ToLocal();
}

// Without the nanoseconds of the system's clock, which end in the year 2262.
DateTime DateTime::ToLocal() const { return {moment, ZoneAt(floor<seconds>(moment).time_since_epoch().count())}; }

std::string DateTime::ToIso() const {
    auto date = Date();
    hh_mm_ss time(floor<seconds>(Shown() - floor<days>(Shown())));
    auto ahead = offset < 0min ? -offset : offset;
    char text[48];
    std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d%c%02d:%02d", int(date.year()),
                  unsigned(date.month()), unsigned(date.day()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()), offset < 0min ? '-' : '+', int(ahead.count() / 60),
                  int(ahead.count() % 60));
    return text;
}

year_month_day DateTime::Date() const { return floor<days>(Shown()); }

}  // namespace engine
