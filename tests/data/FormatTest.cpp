#include "engine/data/Format.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Format, WritesNumbersByTheirPattern) {
    const std::tuple<const char*, FormatValue, const char*> cases[] = {
        {"{0}", 12345, "12345"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e21, "1000000000000000000000"},
        {"{0}", UINT64_MAX, "18446744073709551615"},
        {"{0:#,0}", 1234567, "1,234,567"},
        {"{0:#,0}", 0, "0"},
        {"{0:#,0}", -1000, "-1,000"},
        {"{0:#,0.00}", 1234.5, "1,234.50"},
        {"{0:F2}", 1.005, "1.01"},
        {"{0:F2}", 9.999f, "10.00"},
        {"{0:F1}", -0.04, "0.0"},
        {"{0:F7}", 0.5f, "0.5000000"},
        {"{0:N0}", 2500.5, "2,501"},
        {"{0:d2}", 7, "07"},
        {"{0:D3}", -7, "-007"},
        {"{0:00}", 7, "07"},
        {"{0:0}", 2.5, "3"},
        {"{0:0.#}", 3.0, "3"},
        {"{0:0.#}", 3.25, "3.3"},
        {"{0:+0;-0}", 5, "+5"},
        {"{0:+0;-0}", -5, "-5"},
        {"{0:+0;-0}", -0.2, "+0"},
        {"{0:+0.0;-0.0}", -1.25f, "-1.3"},
        {"{0:0.0;-0.0}", -0.01, "0.0"},
        {"{0:0%}", 0.125, "13%"},
        {"{0:X4}", 255, "00FF"},
        {"{0,5}|{0,-5}|", 42, "   42|42   |"},
        {"{{{0}}}", "x", "{x}"},
    };
    for (auto& [pattern, value, text] : cases) EXPECT_EQ(FormatList(pattern, {&value, 1}), text) << pattern;
    EXPECT_EQ(Format("{1:#,0} of {0}", "gold", 12345), "12,345 of gold");
}

TEST(Format, GivesNothingForAWrongPattern) {
    for (auto* pattern : {"{", "}", "{0", "{1}", "{x}", "{0,y}", "{0,-2147483648}", "{-1}", "{0:D2", "{0:0'a}"})
        EXPECT_EQ(Format(pattern, 1), std::nullopt) << pattern;
    EXPECT_EQ(Format("{0:D2}", 1.5), std::nullopt);
}

TEST(Format, WritesDates) {
    auto moment = DateTime::Parse("2026-05-01T08:03:09.045+09:00");
    ASSERT_TRUE(moment);
    EXPECT_EQ(Format("{0:yyyy/MM/dd HH:mm}", *moment), "2026/05/01 08:03");
    EXPECT_EQ(Format("{0:MM/dd HH:mm}", *moment), "05/01 08:03");
    EXPECT_EQ(Format("{0:yyyyMMddHHmmss}", *moment), "20260501080309");
    EXPECT_EQ(Format("{0:ddHHmmssfff}", *moment), "01080309045");
    EXPECT_EQ(Format("{0:d}", *moment), "2026/05/01");
    EXPECT_EQ(Format("{0:q}", *moment), std::nullopt);
}

TEST(DateTime, ReadsDatesWithAndWithoutOffset) {
    auto utc = DateTime::Parse("2026-05-01T03:00:00Z");
    ASSERT_TRUE(utc);
    for (auto* text : {"2026-05-01T12:00:00+09:00", "2026/05/01 12:00 +0900", "2026-04-30T22:30-04:30"})
        EXPECT_EQ(DateTime::Parse(text), utc) << text;
    EXPECT_EQ(DateTime::Parse("2026-05-01 03:00"), DateTime::Local(2026, 5, 1, 3));
    EXPECT_EQ(DateTime::Parse("2026/5/1"), DateTime::Local(2026, 5, 1));
    for (auto* text : {"", "soon", "2026-02-30", "2026-05-01T25:00", "2026-05-01T12:00:00+", "2026-05-01x"})
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
    EXPECT_EQ(DateTime::Parse("2026-05-01T12:00:00+09:00")->ToIso(), "2026-05-01T12:00:00+09:00");
}
