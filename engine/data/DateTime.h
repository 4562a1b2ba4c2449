// A moment together with the clock of the place it was written for.
#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct DateTime {
    using Span = std::chrono::milliseconds;

    std::chrono::sys_time<Span> moment{};
    std::chrono::minutes offset{};  // of that place's clock, ahead of universal time

    // The device's clock and zone. Tests set their own moment, which then stands still.
    static DateTime Now();
    static void SetNow(std::optional<DateTime> now);

    // "2026-05-01T12:00:00.5+09:00", "2026/05/01 12:00", "2026-05-01" and the like; without an offset
    // the device's zone counts.
    static std::optional<DateTime> Parse(std::string_view text);
    static DateTime Local(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    DateTime ToLocal() const;   // the same moment on the device's clock
    std::string ToIso() const;  // "2026-05-01T12:00:00+09:00"

    // What the place's calendar and clock show.
    std::chrono::sys_time<Span> Shown() const { return moment + offset; }
    std::chrono::year_month_day Date() const;

    DateTime operator+(Span span) const { return {moment + span, offset}; }
    DateTime operator-(Span span) const { return {moment - span, offset}; }
    Span operator-(const DateTime& other) const { return moment - other.moment; }
    // Compares moments, whatever the places.
    bool operator==(const DateTime& other) const { return moment == other.moment; }
    auto operator<=>(const DateTime& other) const { return moment <=> other.moment; }
};

}  // namespace engine
