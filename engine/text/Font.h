// The fonts that come with the game, by family name and weight.
#pragma once

#include <filesystem>

struct hb_font_t;

namespace engine {

class Font {
  public:
    // "Mplus1" in weights 100 to 900 (the nearest is taken) or "Icons", whose glyphs are drawn by writing
    // their names ("favorite"). A missing font is logged once; its letters are plain boxes. Fonts live as
    // long as the program.
    static const Font& Get(std::string_view name, int weight = 400);

    // Whether this font itself draws the character; others may stand in when it is written.
    bool HasGlyph(char32_t character) const;
    // The one that draws it: this, or what stands in for it.
    const Font& For(char32_t character) const;
    static bool HasIcon(std::string_view name);

    // Heights of a text of size 1, seen from its baseline. Capitals stand in the middle between
    // ascender (above) and descender (below, negative), so centred labels look centred.
    float ascender = 0.88f, descender = -0.12f;
    float lineHeight = 1.4f;

    // For engine/text: the font in HarfBuzz, in thousandths of its size. The font that stands in for
    // characters which are missing here, or none.
    hb_font_t* shaped = nullptr;
    const Font* standIn = nullptr;

  private:
    explicit Font(const std::filesystem::path& file);
};

}  // namespace engine
