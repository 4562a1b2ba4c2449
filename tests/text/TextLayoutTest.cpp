#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

#include "engine/text/Font.h"

using namespace engine;

namespace {

// The text as it stands, lines parted by "/".
std::string Shown(const TextLayout& layout) {
    std::string shown;
    for (auto& line : layout.Lines()) {
        if (&line != &layout.Lines()[0]) shown += '/';
        for (int i = line.first; i < line.first + line.count; ++i) {
            char32_t code = layout.Characters()[size_t(i)].code;
            if (code == '\n') continue;
            if (code < 0x80) shown += char(code);
            else if (code < 0x800) (shown += char(0xC0 | code >> 6)) += char(0x80 | (code & 63));
            else ((shown += char(0xE0 | code >> 12)) += char(0x80 | (code >> 6 & 63))) += char(0x80 | (code & 63));
        }
    }
    return shown;
}

TextStyle Tagged() { return {.size = 10, .readsTags = true}; }

TEST(TextLayoutTest, LinesEndWhereAReaderExpectsIt) {
    struct Case {
        const char* text;
        float width;
        const char* shown;
    };
    for (auto [text, width, shown] :
         std::initializer_list<Case>{{"one two three", 40, "one two /three"},  // spaces hang over the end
                                     {"one\ntwo\n", 100, "one/two/"},
                                     {"あいうえお", 30, "あいう/えお"},
                                     {"あいう。", 30, "あい/う。"},      // a full stop begins no line
                                     {"あい「う」", 30, "あい/「う」"},  // an opening bracket ends none
                                     {"あい……", 30, "あい/……"},          // pairs stay together
                                     {"1,234.5", 20, "1,2/34./5"},       // no place to part: cut where the box ends
                                     {"well-known", 35, "well-/known"},
                                     {"and I don’t know", 45, "and I /don’t /know"},
                                     {"Déjà vu at 3.50", 60, "Déjà vu /at 3.50"},
                                     {"He said \"stop.\"", 63, "He said /\"stop.\""},
                                     {"at 7 a.m. sharp", 35, "at 7 /a.m. /sharp"},
                                     {"Do you want to go?", 80, "Do you want /to go?"},  // no lone "go?"
                                     {"W i", 12, "W /i"},                                // no word above can come down
                                     {"extraordinary day", 75, "extraordinary /day"},    // nor is one torn for it
                                     {"", 100, ""}}) {
        TextLayout layout;
        layout.Set(text, {.size = 10}, {{0, 0}, {width, 1000}});
        EXPECT_EQ(Shown(layout), shown) << text;
    }
    TextLayout layout;
    layout.Set("Do you want to go?", {.size = 10, .align = TextAlign::Center}, {{0, 0}, {80, 1000}});
    EXPECT_EQ(Shown(layout), "Do you /want to go?");
}

TEST(TextLayoutTest, TagsChangeCharactersAndUnknownOnesStay) {
    struct Case {
        const char* text;
        const char* shown;
    };
    for (auto [text, shown] :
         std::initializer_list<Case>{{"a<b>b</b><i>c</i><u>d</u><s>e</s>", "abcde"},
                                     {"<color=red>a</color><#00ff00>b</color><size=20>c</size>", "abc"},
                                     {"<size=150%>a</size><cspace=1em>b</cspace><align=center>c</align>", "abc"},
                                     {"a<foo>b<color=nocolor>", "a<foo>b<color=nocolor>"},
                                     {"<noparse><b>a</noparse>", "<b>a"},
                                     {"a<space=2em>b", "ab"},
                                     {"1 < 2 and 3 > 2", "1 < 2 and 3 > 2"},
                                     {"a<br>b", "a/b"}}) {
        TextLayout layout;
        layout.Set(text, Tagged(), {{0, 0}, {1000, 1000}});
        EXPECT_EQ(Shown(layout), shown);
    }
    TextStyle markup = Tagged();
    markup.hidesOtherTags = true;
    TextLayout plain;
    plain.Set("a<foo>b<noparse><</noparse>c>", markup, {{0, 0}, {1000, 1000}});
    EXPECT_EQ(Shown(plain), "ab<c>");
    plain.Set("<b>a</b>", {.size = 10}, {{0, 0}, {1000, 1000}});
    EXPECT_EQ(Shown(plain), "<b>a</b>");

    TextLayout layout;
    layout.Set("a<color=#ff000080>b<size=20>c</size></color>d<space=1em>e", Tagged(), {{0, 0}, {1000, 1000}});
    auto& all = layout.Characters();
    EXPECT_EQ(all[1].color, Color::Hex(0xFF0000, 128 / 255.0f));
    EXPECT_EQ(all[3].color, Color());
    EXPECT_FLOAT_EQ(all[2].top - all[2].bottom, 20);
    EXPECT_FLOAT_EQ(all[3].top - all[3].bottom, 10);
    EXPECT_NEAR(all[4].left - all[3].right, 10, 0.01f);
    layout.Set("<cspace=1em>a——b", Tagged(), {{0, 0}, {1000, 1000}});
    EXPECT_NEAR(all[1].left - all[0].right, 10, 0.01f);
    EXPECT_NEAR(all[2].left - all[1].right, 0, 0.01f) << "two dashes are one line";
}

TEST(TextLayoutTest, SmallLettersStandAboveAndBelowTheOthers) {
    TextLayout layout;
    layout.Set("a<sup>2</sup><sub>i</sub>b", Tagged(), {{0, 0}, {100, 20}});
    const auto& all = layout.Characters();
    EXPECT_GT(all[1].bottom, all[0].bottom + 2);
    EXPECT_LT(all[2].top, all[0].top - 2);
    EXPECT_EQ(all[3].top, all[0].top);
}

TEST(TextLayoutTest, LaterLinesCanBeginBelowAPlace) {
    TextLayout layout;
    layout.Set("「<indent>あいう\nえ</indent>\nお", Tagged(), {{0, 0}, {30, 100}});
    EXPECT_EQ(Shown(layout), "「あい/う/え/お");
    const auto& all = layout.Characters();
    EXPECT_EQ(all[3].left, all[1].left);
    EXPECT_EQ(all[5].left, all[1].left);
    EXPECT_EQ(all[7].left, all[0].left);
}

TEST(TextLayoutTest, GroupsAreNotParted) {
    TextLayout layout;
    layout.Set("あああ<ruby=か>いい</ruby>", Tagged(), {{0, 0}, {40, 1000}});
    EXPECT_EQ(Shown(layout), "あああ/いい");
    layout.Set("ああ<nobr>いい</nobr><nobr>うう</nobr>", Tagged(), {{0, 0}, {30, 1000}});
    EXPECT_EQ(Shown(layout), "ああ/いい/うう");
}

// Where the letters of a ruby or mark stand that appear with the first `visible` characters.
std::vector<Box> Above(const TextLayout& layout, float visible) {
    Mesh mesh;
    layout.AddTo(mesh, visible);
    std::vector<Box> above;
    for (size_t i = 0; i < mesh.vertices.size(); i += 4) {
        const Vec2 low = mesh.vertices[i].position, high = mesh.vertices[i + 2].position;
        if (std::max(low.y, high.y) > layout.Lines()[0].ascender + 2)
            above.push_back({glm::min(low, high), glm::max(low, high)});
    }
    return above;
}

TEST(TextLayoutTest, RubiesStandAboveTheirCharactersAndAppearWithThem) {
    const Box area{{0, 0}, {1000, 1000}};
    const TextStyle style{.size = 40, .readsTags = true};
    TextLayout layout;
    layout.Set("あ<ruby=おと>音楽</ruby>い", style, area);
    const auto& all = layout.Characters();
    ASSERT_EQ(all.size(), 4u);
    EXPECT_EQ(Above(layout, 1).size(), 0u);
    EXPECT_EQ(Above(layout, 2).size(), 1u);
    const std::vector<Box> spread = Above(layout, 4);
    ASSERT_EQ(spread.size(), 2u);
    EXPECT_NEAR(spread[0].Center().x, (all[1].left + all[1].right) / 2, 4);
    EXPECT_NEAR(spread[1].Center().x, (all[2].left + all[2].right) / 2, 4);
    EXPECT_LE(layout.Lines()[0].ascender + 20, 1000.5f) << "the ruby stands within the box";

    // One that is wider makes room around what it explains.
    layout.Set("あ<ruby=ああああああ>い</ruby>う", style, area);
    EXPECT_NEAR(layout.Characters()[2].left - layout.Characters()[0].right, 6 * 20, 1);
    layout.Set("a <em=・>b c</em> d", style, area);
    EXPECT_EQ(Above(layout, 10).size(), 2u) << "a mark over each letter, none over a space";
    EXPECT_NEAR(layout.Size().x, TextLayout::Measure("a b c d", style).x, 0.5f) << "marks leave words as they are";
    for (const char* mark : {"・", "﹅", "●"}) {
        layout.Set(std::string("<em=") + mark + ">a</em>", style, area);
        const std::vector<Box> drawn = Above(layout, 1);
        ASSERT_EQ(drawn.size(), 1u);
        EXPECT_NEAR(std::max(drawn[0].Size().x, drawn[0].Size().y), 14, 2) << mark << " can be seen";
    }
    for (const char* odd : {"</ruby>a</em>", "a<ruby=b></ruby>", "<ruby=b>a", "<ruby=b><ruby=c>a</ruby>"})
        layout.Set(odd, style, area), Above(layout, 10);
}

TEST(TextLayoutTest, MeasuredTextFitsItsOwnBox) {
    for (const char* text : {"A line of text", "日本語と English を混ぜる", "two\nlines"}) {
        TextStyle style{.size = 37};
        Vec2 size = TextLayout::Measure(text, style);
        TextLayout layout;
        layout.Set(text, style, {{0, 0}, size});
        EXPECT_EQ(layout.FirstOverflow(), -1) << text;
        EXPECT_EQ(layout.Size(), size);
        Vec2 narrow = TextLayout::Measure(text, style, size.x * 0.7f);
        EXPECT_GT(narrow.y, size.y - 1);
        EXPECT_LE(narrow.x, size.x * 0.7f + 1);
    }
    EXPECT_GT(TextLayout::Measure("a·b", {.size = 10}).x, TextLayout::Measure("ab", {.size = 10}).x + 2);
}

TEST(TextLayoutTest, AnAccentBelongsToItsLetterWhicheverFontDrawsIt) {
    for (const auto& [whole, parts] : {std::pair("é", "e\u0301"), {"й", "и\u0306"}, {"ά", "α\u0301"}}) {
        Mesh meshes[2];
        for (int i = 0; i < 2; ++i) {
            TextLayout layout;
            layout.Set(i ? parts : whole, {.size = 20}, {{0, 0}, {100, 100}});
            layout.AddTo(meshes[i]);
        }
        EXPECT_EQ(meshes[0].vertices.size(), meshes[1].vertices.size()) << whole;
    }
}

TEST(TextLayoutTest, AlignmentPlacesLinesInTheBox) {
    Box area{{100, 100}, {300, 200}};
    TextLayout layout;
    auto set = [&](TextAlign align, TextAnchor anchor) -> const TextCharacter& {
        layout.Set("ab", {.size = 20, .align = align, .anchor = anchor}, area);
        return layout.Characters()[0];
    };
    EXPECT_FLOAT_EQ(set(TextAlign::Left, TextAnchor::Top).left, 100);
    EXPECT_FLOAT_EQ(layout.Characters()[0].top, 200);
    set(TextAlign::Right, TextAnchor::Bottom);
    EXPECT_FLOAT_EQ(layout.Characters()[1].right, 300);
    EXPECT_NEAR(layout.Characters()[1].bottom, 100, 0.01f);
    auto& middle = set(TextAlign::Center, TextAnchor::Middle);
    EXPECT_NEAR((middle.left + layout.Characters()[1].right) / 2, 200, 0.01f);
    EXPECT_NEAR((middle.top + middle.bottom) / 2, 150, 0.01f);
    set(TextAlign::Flush, TextAnchor::Top);
    EXPECT_FLOAT_EQ(layout.Characters()[0].left, 100);
    EXPECT_NEAR(layout.Characters()[1].right, 300, 0.01f);
}

TEST(TextLayoutTest, WhatDoesNotFitIsShortenedShrunkOrReported) {
    Box area{{0, 0}, {100, 12}};
    const char* text = "More words than this box can hold";
    TextLayout layout;
    layout.Set(text, {.size = 10, .wraps = false}, area);
    EXPECT_GT(layout.FirstOverflow(), 10);
    layout.Set(text, {.size = 10, .overflow = TextOverflow::Ellipsis}, area);
    EXPECT_EQ(layout.FirstOverflow(), -1);
    EXPECT_EQ(layout.Lines().size(), 1u);
    EXPECT_TRUE(Shown(layout).ends_with("…")) << Shown(layout);
    EXPECT_GT(layout.Size().x, 80);
    layout.Set("Only a little too wide", {.size = 10, .wraps = false, .overflow = TextOverflow::Shrink}, area);
    EXPECT_EQ(layout.FirstOverflow(), -1);
    EXPECT_EQ(Shown(layout), "Only a little too wide");
    layout.Set(text, {.size = 10, .overflow = TextOverflow::Ellipsis}, {{0, 0}, {0, 0}});  // no room at all
}

TEST(TextLayoutTest, TextAppearsLetterByLetterAndEqualTextCostsNothing) {
    TextLayout layout;
    TextStyle style{.size = 20, .outline = 1};
    EXPECT_TRUE(layout.Set("abc", style, {{0, 0}, {100, 100}}));
    EXPECT_FALSE(layout.Set("abc", style, {{0, 0}, {100, 100}}));
    Mesh mesh;
    layout.AddTo(mesh, 0);
    EXPECT_TRUE(mesh.IsEmpty());
    layout.AddTo(mesh, 2);
    EXPECT_EQ(mesh.vertices.size(), 2u * 2 * 4);  // outlines and letters
    mesh.Clear();
    layout.AddTo(mesh, 1.25f);
    EXPECT_EQ(mesh.vertices.back().color.a, 64);
}

TEST(TextLayoutTest, TextWithoutSizeDrawsNothing) {
    TextLayout layout;
    layout.Set("abc", {.size = 0, .lower = Color{0, 0, 0, 1}, .outline = 1}, {{0, 0}, {100, 100}});
    Mesh mesh;
    layout.AddTo(mesh);
    EXPECT_TRUE(mesh.IsEmpty());
}

TEST(TextLayoutTest, DamagedTextIsShownAsFarAsItGoes) {
    for (std::string text :
         {"a\xFF", "a\xE3\x81", "a\xC0\x80", "a\xED\xA0\x80", "<", "<color=", "</color></size></b>"}) {
        TextLayout layout;
        layout.Set(text, Tagged(), {{0, 0}, {100, 100}});
        Mesh mesh;
        layout.AddTo(mesh);
    }
    EXPECT_EQ(TextLayout::Measure("\xFF", {}).x, TextLayout::Measure("\xEF\xBF\xBD", {}).x);
}

TEST(FontTest, KnowsItsOwnGlyphs) {
    EXPECT_TRUE(Font::Get("Mplus1").HasGlyph(U'永'));
    EXPECT_FALSE(Font::Get("Mplus1").HasGlyph(U'★'));  // drawn by the font that stands in
    EXPECT_TRUE(Font::HasIcon("favorite"));
    EXPECT_FALSE(Font::HasIcon("nosuchicon"));
}

}  // namespace
