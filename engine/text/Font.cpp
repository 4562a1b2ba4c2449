/*
 * Finds font files by family and weight, opens them in HarfBuzz and tells which font can draw a
 * character. Get is the way in: it keeps each Font in a list that is never emptied, so references
 * to fonts and the standIn pointers between them stay good. The list has no lock, so fonts are got
 * from one thread at a time; a finished font is only read.
 */
#include "engine/text/Font.h"

#include <harfbuzz/hb-ot.h>
#include <harfbuzz/hb.h>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view iconFont = "Icons", symbolFont = "Symbols";

struct Weight {
    int value;
    std::string_view name;
};
constexpr Weight weights[] = {{100, "Thin"},    {200, "ExtraLight"}, {300, "Light"},
                              {400, "Regular"}, {500, "Medium"},     {600, "SemiBold"},
                              {700, "Bold"},    {800, "ExtraBold"},  {900, "Black"}};

// The build copies the fonts beside the game's content; a developer's machine has them from its packages.
fs::path FindFile(const std::string& name) {
    const fs::path folders[] = {
        RootFolder() / "build/content/fonts", RootFolder() / "assets/fonts", "/usr/share/fonts/opentype/mplus",
        "/usr/share/fonts/truetype/material-design-icons-iconfont", "/usr/share/fonts/truetype/dejavu"};
    // Taken so that a folder which can't be read counts as a miss instead of throwing.
    std::error_code error;
    for (auto& folder : folders)
        for (const char* ending : {".otf", ".ttf"})
            if (fs::path file = folder / (name + ending); fs::is_regular_file(file, error)) return file;
    return {};
}

std::string FileName(std::string_view name, const Weight& weight) {
    if (name == iconFont) return "MaterialIcons-Regular";
    if (name == symbolFont) return weight.value < 600 ? "DejaVuSans" : "DejaVuSans-Bold";
    return Join(name, '-', weight.name);
}

}  // namespace

Font::Font(const fs::path& file) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    shaped = hb_font_create(face);
    hb_font_set_scale(shaped, 1000, 1000);
    hb_font_extents_t extents{};
    hb_font_get_h_extents(shaped, &extents);
    if (extents.ascender > 0) lineHeight = float(extents.ascender - extents.descender) / 1000;
    hb_position_t capitals = 0;
    // Puts the middle of the capitals halfway between ascender and descender: capitals of 700 give
    // 0.85 and -0.15, whose middle, 0.35, is half their height. Without a capital height the
    // font's own ascender is used, and without that the default stays.
    if (hb_ot_metrics_get_position(shaped, HB_OT_METRICS_TAG_CAP_HEIGHT, &capitals) && capitals > 0)
        ascender = 0.5f + float(capitals) / 2000;
    else if (extents.ascender > 0) ascender = float(extents.ascender) / 1000;
    descender = ascender - 1;
    hb_font_make_immutable(shaped);  // workers draw its outlines
    // The font holds its own reference to the face, and the face to the blob, so only ours are
    // dropped.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

const Font& Font::Get(std::string_view name, int weight) {
    struct Entry {
        std::string name;
        int weight;
        std::unique_ptr<Font> font;
    };
    static auto& fonts = *new std::vector<Entry>;
    for (auto& entry : fonts)
        if (entry.weight == weight && entry.name == name) return *entry.font;

    // On a tie the first in the table wins, so 450 takes Regular. The entry is stored under the
    // weight that was asked for, so the next request for 450 ends in the loop above.
    const Weight& nearest = *std::ranges::min_element(weights, {}, [&](auto& w) { return std::abs(w.value - weight); });
    fs::path file = FindFile(FileName(name, nearest));
    if (file.empty()) LogWarning("The font ", FileName(name, nearest), " is missing; its letters are plain boxes");
    auto font = std::unique_ptr<Font>(new Font(file));
    if (name != iconFont && name != symbolFont) font->standIn = &Get(symbolFont, nearest.value);
    return *fonts.emplace_back(std::string(name), weight, std::move(font)).font;
}

bool Font::HasGlyph(char32_t character) const {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(shaped, character, &glyph);
}

const Font& Font::For(char32_t character) const {
    // If neither font has the character this one keeps it, and shows its own sign for a missing
    // glyph.
    return standIn && !HasGlyph(character) && standIn->HasGlyph(character) ? *standIn : *this;
}

bool Font::HasIcon(std::string_view name) {
    hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_add_utf8(buffer, name.data(), int(name.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(Get(iconFont).shaped, buffer, nullptr, 0);
    // The icon font joins the letters of a known name into one glyph. A single letter is one glyph
    // anyway and proves nothing.
    bool isOne = name.size() > 1 && hb_buffer_get_length(buffer) == 1;
    hb_buffer_destroy(buffer);
    return isOne;
}

}  // namespace engine
