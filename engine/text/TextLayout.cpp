#include "engine/text/TextLayout.h"

#include <harfbuzz/hb.h>

#include <map>
#include <set>

#include "engine/core/Log.h"
#include "engine/text/Glyphs.h"
#include "engine/text/Markup.h"

namespace engine {

namespace {

float pixelsPerUnit = 1;
int scaleGeneration = 0;

bool IsSpace(char32_t c) { return LineBreakRules::IsSpace(c); }
bool IsAccent(char32_t c) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), c) ==
           HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

// A glyph of the text, its lengths for a text of size 1.
struct Placed {
    const Font* font;
    unsigned glyph;
    uint32_t character;
    Vec2 offset;
    float scale = 1;  // icons are a little larger than the letters around them
};

// Of a ruby, which has half the size of what it stands over; lengths for a text of size 1, too.
struct RubyGlyph {
    const Font* font;
    unsigned glyph;
    uint32_t ruby;
    Vec2 offset;
    float left, width;  // from the ruby's start
    int letter;
    float scale;
};
constexpr float rubyScale = 0.5f;

constexpr float iconScale = 1.15f;
bool IsPicture(std::string_view icon) { return icon.find('/') != icon.npos; }

}  // namespace

struct TextLayout::State {
    std::string text;
    TextStyle style;
    Box area;
    bool isSet = false;

    MarkupText markup;
    std::vector<Placed> glyphs;
    std::vector<float> advances;  // per character, at its size, without spacing
    std::vector<float> margins;   // per character, on both sides: room for a wider ruby above
    std::vector<RubyGlyph> rubyGlyphs;
    float scale = 1;              // below 1 if the text had to shrink
    std::vector<TextCharacter> characters;
    std::vector<TextLine> lines;
    std::vector<float> shifts;  // per character: from its line's start, with spaces of the line spread
    std::map<int, float> hangs;  // where characters stand below which other lines begin
    bool cutsWord = false;       // one that is longer than a line
    std::vector<TextPicture> pictures;
    Vec2 size{0};

    void Build();
    void Shape();
    void ShapeRun(const Font& font, size_t first, size_t end);
    void ShapeIcon(size_t index);
    void ShapeRubies();
    void ShapeMark(uint32_t index);
    const LineBreakRules& Rules() const { return style.lineBreaks ? *style.lineBreaks : LineBreakRules::Usual(); }
    bool MayBreakBefore(size_t character) const;
    float SpacingAfter(size_t character) const;
    void BreakLines(float width);
    bool HasLoneWord() const;
    void AccompanyLoneWord();
    void EndLine(size_t first, size_t end);
    float StartOfLine(size_t first) const;
    void Measure();
    bool Fits() const;
    void Shorten();
    void Place();
    void PlaceRubies();
    void PlacePictures();

    // Hangs over the end of a line.
    bool IsBlank(size_t character) const {
        const auto& at = markup.characters[character];
        return at.icon < 0 && IsSpace(at.code) && !StyleOf(character).isStruck;
    }
    const CharacterStyle& StyleOf(size_t character) const { return markup.styles[markup.characters[character].style]; }
    float SizeOf(size_t character) const { return StyleOf(character).size * scale; }
    float RaiseOf(size_t character) const { return StyleOf(character).raise * scale; }
    const Font& FontOf(size_t character) const { return Font::Get(style.font, StyleOf(character).weight); }

    void AddGlyphs(Mesh& mesh, float visible, float bolder, float softness, Vec2 shift, const Color* color) const;
    void AddLines(Mesh& mesh, int visible) const;
};

// ---- Characters to glyphs

void TextLayout::State::Shape() {
    glyphs.clear();
    advances.assign(markup.characters.size(), 0);
    auto& all = markup.characters;
    auto fontOf = [&](size_t i) { return &FontOf(i).For(all[i].code); };
    // Only the letter's own font knows where an accent goes.
    auto isFor = [&](const Font* font, size_t i) {
        return fontOf(i) == font || (IsAccent(all[i].code) && font->HasGlyph(all[i].code));
    };
    for (size_t i = 0; i < all.size();) {
        if (all[i].icon >= 0) {
            ShapeIcon(i++);
        } else if (all[i].code == '\n') {
            ++i;
        } else {
            const Font* font = fontOf(i);
            size_t end = i + 1;
            while (end < all.size() && all[end].icon < 0 && all[end].code != '\n' && isFor(font, end) &&
                   StyleOf(end).size == StyleOf(i).size)
                ++end;
            ShapeRun(*font, i, end);
            i = end;
        }
    }
    ShapeRubies();
}

void TextLayout::State::ShapeRubies() {
    static hb_buffer_t* buffer = hb_buffer_create();
    rubyGlyphs.clear();
    margins.assign(markup.characters.size(), 0);
    for (size_t k = 0; k < markup.rubies.size(); ++k) {
        const MarkupText::Ruby& ruby = markup.rubies[k];
        if (ruby.first >= ruby.end || ruby.end > markup.characters.size()) continue;
        if (ruby.isMark) {
            ShapeMark(uint32_t(k));
            continue;
        }
        size_t start = 0;
        const Font* font = &FontOf(ruby.first).For(NextCharacter(ruby.text, start));
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf8(buffer, ruby.text.data(), int(ruby.text.size()), 0, -1);
        hb_buffer_guess_segment_properties(buffer);
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_shape(font->shaped, buffer, nullptr, 0);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
        float width = 0;
        for (unsigned i = 0; i < count; ++i) {
            const float advance = float(positions[i].x_advance) / 1000 * rubyScale;
            rubyGlyphs.push_back({font, infos[i].codepoint, uint32_t(k),
                                  Vec2(positions[i].x_offset, positions[i].y_offset) / 1000.0f * rubyScale, width,
                                  advance, int(i), rubyScale});
            width += advance;
        }
        float below = 0;
        for (size_t i = ruby.first; i < ruby.end; ++i) below += advances[i];
        const float missing = width * StyleOf(ruby.first).size - below;
        if (missing <= 0) continue;
        for (size_t i = ruby.first; i < ruby.end; ++i) margins[i] = missing / float(ruby.end - ruby.first) / 2;
    }
}

// Fonts draw marks as dots that nobody would see at this size: each is made equally large.
void TextLayout::State::ShapeMark(uint32_t index) {
    constexpr float size = 0.22f;
    // Few fonts have the first.
    constexpr std::pair<char32_t, char32_t> alike[] = {{U'\uFE45', U'、'}, {U'\uFE46', U'。'}};
    const MarkupText::Ruby& ruby = markup.rubies[index];
    size_t at = 0;
    char32_t mark = NextCharacter(ruby.text, at);
    const Font* font = &FontOf(ruby.first).For(mark);
    for (const auto& [missing, other] : alike)
        if (mark == missing && !font->HasGlyph(mark)) font = &FontOf(ruby.first).For(mark = other);
    hb_codepoint_t glyph = 0;
    hb_glyph_extents_t ink{};
    hb_font_get_nominal_glyph(font->shaped, mark, &glyph);
    hb_font_get_glyph_extents(font->shaped, glyph, &ink);
    const float scale = size / float(std::max({ink.width, -ink.height, 1}));
    rubyGlyphs.push_back({font, glyph, index, -Vec2(ink.x_bearing, ink.y_bearing + ink.height) * scale, 0,
                          float(ink.width) * scale, 0, scale * 1000});
}

void TextLayout::State::ShapeRun(const Font& font, size_t first, size_t end) {
    static hb_buffer_t* buffer = hb_buffer_create();
    static const hb_language_t language = hb_language_from_string("ja", -1);
    // Every character keeps its own glyph, so that a text can appear letter by letter.
    constexpr hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)},
                                         {HB_TAG('c', 'l', 'i', 'g'), 0, 0, unsigned(-1)}};
    hb_buffer_clear_contents(buffer);
    for (size_t i = first; i < end; ++i) hb_buffer_add(buffer, markup.characters[i].code, unsigned(i));
    hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_set_language(buffer, language);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font.shaped, buffer, features, std::size(features));

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
    float size = StyleOf(first).size;
    for (unsigned i = 0; i < count; ++i) {
        uint32_t character = infos[i].cluster;
        float pen = advances[character] / size;
        glyphs.push_back({&font, infos[i].codepoint, character,
                          Vec2(pen + float(positions[i].x_offset) / 1000, float(positions[i].y_offset) / 1000)});
        // The font takes the middle dot for an accent, which has no width.
        const bool isDot = markup.characters[character].code == 0xB7;
        const hb_position_t advance =
            isDot ? hb_font_get_glyph_h_advance(font.shaped, infos[i].codepoint) : positions[i].x_advance;
        advances[character] += float(advance) / 1000 * size;
    }
}

void TextLayout::State::ShapeIcon(size_t index) {
    const std::string& name = markup.icons[size_t(markup.characters[index].icon)];
    if (IsPicture(name)) {
        advances[index] = iconScale * StyleOf(index).size;
        return;
    }
    static hb_buffer_t* buffer = hb_buffer_create();
    const Font& font = Font::Get("Icons");
    auto shape = [&](std::string_view name) {
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf8(buffer, name.data(), int(name.size()), 0, -1);
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(font.shaped, buffer, nullptr, 0);
        return hb_buffer_get_length(buffer) == 1;
    };
    if (!shape(name)) {
        static std::set<std::string, std::less<>> reported;
        if (reported.insert(name).second) LogWarning("There is no icon \"", name, "\"; a question mark stands for it");
        shape("help_outline");
    }
    // Alone it fills its size; among letters it stands in the middle of a capital's height.
    bool isAlone = style.font == "Icons";
    float part = isAlone ? 1 : iconScale;
    const Font& letters = isAlone ? font : FontOf(index);
    float middle = (letters.ascender + letters.descender) / 2;
    glyphs.push_back({&font, hb_buffer_get_glyph_infos(buffer, nullptr)[0].codepoint, uint32_t(index),
                      Vec2(0, middle - part / 2), part});
    advances[index] = part * StyleOf(index).size;
}

// ---- Glyphs to lines

void TextLayout::State::EndLine(size_t first, size_t end) {
    lines.push_back({.first = int(first), .count = int(end - first)});
}

float TextLayout::State::StartOfLine(size_t first) const {
    if (first >= markup.characters.size()) return 0;
    const auto found = hangs.find(StyleOf(first).hang);
    return found == hangs.end() ? 0 : found->second;
}

bool TextLayout::State::MayBreakBefore(size_t i) const {
    const auto& all = markup.characters;
    if (StyleOf(i).group && StyleOf(i).group == StyleOf(i - 1).group) return false;
    return all[i].icon >= 0 || all[i - 1].icon >= 0 || Rules().MayBreak(all[i - 1].code, all[i].code);
}

float TextLayout::State::SpacingAfter(size_t i) const {
    const auto& all = markup.characters;
    const bool isLine = i + 1 < all.size() && all[i].code == all[i + 1].code &&
                        Rules().staysTogether.find(all[i].code) != std::u32string::npos;
    return isLine ? 0 : StyleOf(i).spacing;  // two dashes are one line
}

void TextLayout::State::BreakLines(float width) {
    lines.clear();
    hangs.clear();
    cutsWord = false;
    auto& all = markup.characters;
    size_t first = 0, lastBreak = 0;  // a line may begin at lastBreak, if it is behind `first`
    float pen = 0;
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].code == '\n') {
            EndLine(first, i + 1);
            first = lastBreak = i + 1;
            pen = StartOfLine(first);
            continue;
        }
        if (StyleOf(i).hang == int(i)) hangs[int(i)] = pen;
        if (i > first && MayBreakBefore(i)) lastBreak = i;
        float advance = (all[i].before + margins[i] + advances[i]) * scale;
        constexpr float tolerance = 0.01f;  // a box measured for its text must hold it
        if (style.wraps && i > first && !IsBlank(i) && pen + advance > width + tolerance) {
            size_t next = lastBreak > first ? lastBreak : i;
            cutsWord |= lastBreak == first;
            EndLine(first, next);
            first = lastBreak = next;
            i = next - 1;  // the rest of the word goes again, on its new line
            pen = StartOfLine(first);
            continue;
        }
        pen += advance + (margins[i] + SpacingAfter(i)) * scale;
    }
    if (first < all.size() || all.empty() || all.back().code == '\n') EndLine(first, all.size());
}

// Whether a paragraph ends with a line of one word.
bool TextLayout::State::HasLoneWord() const {
    const auto endsParagraph = [this](const TextLine& line) {
        return line.count > 0 && markup.characters[size_t(line.first + line.count - 1)].code == '\n';
    };
    for (size_t i = 1; i < lines.size(); ++i) {
        const bool isLast = i + 1 == lines.size() || endsParagraph(lines[i]);
        if (!isLast || lines[i].count == 0 || endsParagraph(lines[i - 1])) continue;
        const auto first = size_t(lines[i].first), end = first + size_t(lines[i].count);
        size_t next = first + 1;
        while (next < end && (IsBlank(next) || !MayBreakBefore(next))) ++next;
        if (next == end && MayBreakBefore(first)) return true;  // and not the rest of a word
    }
    return false;
}

// Sends it words from the lines above, without a line more. Centred lines become about as long as each other.
void TextLayout::State::AccompanyLoneWord() {
    const size_t count = lines.size();
    float enough = size.x;
    const bool cutsAnyway = cutsWord;
    while (true) {
        BreakLines(enough - 1);
        Measure();
        if (lines.size() > count || size.x >= enough || cutsWord != cutsAnyway) break;  // nothing is left to part
        enough = size.x;
        if (style.align != TextAlign::Center && !HasLoneWord()) return;
    }
    BreakLines(enough);
    Measure();
}

// Places characters within their lines, and lines below each other from 0.
void TextLayout::State::Measure() {
    auto& all = markup.characters;
    shifts.resize(all.size());
    size = {0, 0};
    float baseline = 0;
    for (size_t i = 0; i < lines.size(); ++i) {
        TextLine& line = lines[i];
        float pen = StartOfLine(size_t(line.first)), height = 0, rubies = 0;
        line.width = line.ascender = line.descender = 0;
        auto measure = [&](const Font& font, float textSize) {
            line.ascender = std::max(line.ascender, font.ascender * textSize);
            line.descender = std::min(line.descender, font.descender * textSize);
            height = std::max(height, font.lineHeight * textSize * style.lineSpacing);
        };
        for (int k = line.first; k < line.first + line.count; ++k) {
            auto at = size_t(k);
            pen += (all[at].before + margins[at]) * scale;
            shifts[at] = pen;
            pen += (advances[at] + margins[at]) * scale;
            if (!IsBlank(at)) line.width = std::max(line.width, pen);
            pen += SpacingAfter(at) * scale;
            measure(FontOf(at), SizeOf(at));
            if (all[at].hasRuby) rubies = std::max(rubies, rubyScale * SizeOf(at));
        }
        constexpr float gap = 1.2f;  // to the line above
        if (rubies > 0) height = std::max(height, line.ascender - line.descender + rubies * gap);
        if (!line.count) measure(Font::Get(style.font, style.weight), style.size * scale);
        baseline = i == 0 ? -line.ascender - rubies : baseline - height;
        line.baseline = baseline;
        size.x = std::max(size.x, line.width);
        size.y = -(baseline + line.descender);
    }
}

bool TextLayout::State::Fits() const {
    constexpr float tolerance = 0.5f;
    return size.x <= area.Size().x + tolerance && size.y <= area.Size().y + tolerance;
}

// Cuts the text where the area ends and puts an ellipsis there.
void TextLayout::State::Shorten() {
    constexpr char32_t ellipsis = 0x2026;
    size_t shown = 1;
    while (shown < lines.size() && -(lines[shown].baseline + lines[shown].descender) <= area.Size().y + 0.5f) ++shown;
    const TextLine& last = lines[shown - 1];
    constexpr float ellipsisWidth = 0.6f;
    float width = area.Size().x, room = width - ellipsisWidth * style.size * scale;
    auto end = size_t(last.first + last.count);
    while (end > size_t(last.first) + 1 && shifts[end - 1] + advances[end - 1] * scale > std::max(room, 0.0f)) --end;
    auto& all = markup.characters;
    do {
        while (end > 0 && (IsSpace(all[end - 1].code) || all[end - 1].code == '\n') && all[end - 1].icon < 0) --end;
        if (end == 0) break;
        all.resize(end);
        all.push_back({ellipsis, all.back().source, all.back().style});
        Shape();
        BreakLines(width);
        Measure();
        --end;
    } while (!Fits() && end > 0);
}

void TextLayout::State::Build() {
    scale = 1;
    markup.Parse(text, style);
    Shape();
    auto lay = [this](float newScale) {
        scale = newScale;
        BreakLines(area.Size().x);
        Measure();
        return Fits();
    };
    if (!lay(1) && style.overflow == TextOverflow::Shrink && !lay(style.smallest)) {
        Shorten();
    } else if (!Fits() && style.overflow == TextOverflow::Ellipsis) {
        Shorten();
    } else if (scale < 1) {
        float fits = style.smallest, tooLarge = 1;
        constexpr int steps = 6;
        for (int i = 0; i < steps; ++i) {
            float middle = (fits + tooLarge) / 2;
            (lay(middle) ? fits : tooLarge) = middle;
        }
        lay(fits);
    }
    if (style.wraps && !style.lineBreaks && Fits() && HasLoneWord()) AccompanyLoneWord();
    Place();
}

// Moves the lines into the area and tells each character's corners.
void TextLayout::State::Place() {
    float top = style.anchor == TextAnchor::Top      ? area.max.y
                : style.anchor == TextAnchor::Bottom ? area.min.y + size.y
                                                     : area.Center().y + size.y / 2;
    characters.resize(markup.characters.size());
    for (size_t i = 0; i < lines.size(); ++i) {
        TextLine& line = lines[i];
        line.baseline += top;
        line.ascender += line.baseline;
        line.descender += line.baseline;
        TextAlign align = line.count ? StyleOf(size_t(line.first)).align : style.align;
        float room = area.Size().x - line.width;
        line.left = area.min.x + (align == TextAlign::Center ? room / 2 : align == TextAlign::Right ? room : 0);

        int gaps = line.count - 1;
        while (gaps > 0 && IsSpace(markup.characters[size_t(line.first + gaps)].code)) --gaps;
        float stretch = align == TextAlign::Flush && gaps > 0 ? room / float(gaps) : 0;
        if (stretch != 0) line.width = area.Size().x;
        for (int k = 0; k < line.count; ++k) {
            auto at = size_t(line.first + k);
            const auto& from = markup.characters[at];
            const Font& font = FontOf(at);
            float left = line.left + shifts[at] + stretch * float(k), textSize = SizeOf(at);
            characters[at] = {.code = from.code,
                              .source = from.source,
                              .line = int(i),
                              .left = left,
                              .right = left + advances[at] * scale,
                              .bottom = line.baseline + RaiseOf(at) + font.descender * textSize,
                              .top = line.baseline + RaiseOf(at) + font.ascender * textSize,
                              .color = StyleOf(at).color};
        }
    }
    PlaceRubies();
    PlacePictures();
}

// Each of their glyphs belongs to the character below it, so it appears, moves and is coloured with that one.
void TextLayout::State::PlaceRubies() {
    for (size_t i = 0; i < rubyGlyphs.size();) {
        size_t end = i + 1;
        while (end < rubyGlyphs.size() && rubyGlyphs[end].ruby == rubyGlyphs[i].ruby) ++end;
        const MarkupText::Ruby& ruby = markup.rubies[rubyGlyphs[i].ruby];
        if (ruby.end <= characters.size()) {
            const float textSize = SizeOf(ruby.first), count = float(end - i);
            const float left = characters[ruby.first].left, right = characters[ruby.end - 1].right;
            const float room = right - left - (rubyGlyphs[end - 1].left + rubyGlyphs[end - 1].width) * textSize;
            // Kana spread over what they explain, Latin words stay words.
            size_t start = 0;
            const bool spreads = room > 0 && NextCharacter(ruby.text, start) >= 0x2E80;
            for (; i < end; ++i) {
                const RubyGlyph& from = rubyGlyphs[i];
                const float share = spreads ? (float(from.letter) + 0.5f) / count : 0.5f;
                const float x = left + room * share + from.left * textSize;
                uint32_t below = ruby.first;
                while (below + 1 < ruby.end && characters[below].right < x) ++below;
                const TextLine& line = lines[size_t(characters[below].line)];
                const Vec2 pen(x - characters[below].left,
                               line.ascender - line.baseline - from.font->descender * rubyScale * textSize);
                glyphs.push_back({from.font, from.glyph, below, pen / SizeOf(below) + from.offset,
                                  from.scale * textSize / SizeOf(below)});
            }
        }
        i = end;
    }
}

void TextLayout::State::PlacePictures() {
    pictures.clear();
    if (markup.icons.empty()) return;
    for (size_t i = 0; i < characters.size(); ++i) {
        const int icon = markup.characters[i].icon;
        if (icon < 0 || !IsPicture(markup.icons[size_t(icon)])) continue;
        const TextCharacter& at = characters[i];
        const Vec2 center{(at.left + at.right) / 2, (at.bottom + at.top) / 2}, half((at.right - at.left) / 2);
        pictures.push_back({markup.icons[size_t(icon)], int(i), {center - half, center + half}});
    }
}

// ---- Glyphs to triangles

void TextLayout::State::AddGlyphs(Mesh& mesh, float visible, float bolder, float softness, Vec2 shift,
                                  const Color* color) const {
    for (const Placed& placed : glyphs) {
        const float shown = std::min(visible - float(placed.character), 1.0f);
        if (shown <= 0 || placed.character >= characters.size()) continue;
        const TextCharacter& at = characters[placed.character];
        float textSize = SizeOf(placed.character) * placed.scale;
        if (textSize <= 0) continue;  // no share of its height could be told
        const Glyph& glyph = Glyphs::Get({placed.font, placed.glyph, Glyphs::SizeFor(textSize * pixelsPerUnit)});
        if (glyph.texels == Box()) continue;

        float unit = textSize / glyph.texelSize;  // that a texel covers
        float baseline = lines[size_t(at.line)].baseline + RaiseOf(placed.character);
        Vec2 pen = Vec2(at.left, baseline) + placed.offset * SizeOf(placed.character) + shift;
        const auto fade = [shown](Color whole) { return whole.WithAlpha(whole.a * shown); };
        Vertex like{.color = fade(color ? *color : at.color),
                    .radius = glyph.reach,
                    .border = std::min(bolder / unit, glyph.reach * 0.8f),
                    .fill = Fill::Glyph};
        like.softness = std::min(softness / unit, glyph.reach - like.border);
        // The picture reaches far around the outline, for wide shadows: most letters need only a pixel of that.
        constexpr float pixels = 1.5f;
        const float unseen =
            std::max(glyph.reach - like.border - like.softness - pixels / (unit * pixelsPerUnit), 0.0f);
        const Box texels{glyph.texels.min + unseen, glyph.texels.max - unseen};
        const Vec2 corner = pen + (glyph.offset + unseen) * unit;
        auto corners = mesh.AddQuad({corner, corner + texels.Size() * unit}, texels, like);
        const float slant = StyleOf(placed.character).isItalic ? 0.2f : style.slant;
        if (slant != 0) {
            for (auto& corner : corners) corner.position.x += (corner.position.y - baseline) * slant;
        }
        if (!color && style.lower) {
            auto mix = [&](float y) {
                float part = std::clamp((y - at.bottom) / (at.top - at.bottom), 0.0f, 1.0f);
                const Color& low = *style.lower;
                return Color{low.r + (at.color.r - low.r) * part, low.g + (at.color.g - low.g) * part,
                             low.b + (at.color.b - low.b) * part, low.a + (at.color.a - low.a) * part};
            };
            for (auto& corner : corners) corner.color = fade(mix(corner.position.y));
        }
    }
}

// Underlines and strokes, each as long as its style lasts on a line.
void TextLayout::State::AddLines(Mesh& mesh, int visible) const {
    auto add = [&](bool CharacterStyle::*isOn, auto heightOf) {
        size_t count = std::min(characters.size(), size_t(std::max(visible, 0)));
        for (size_t i = 0; i < count;) {
            size_t end = i + 1;
            if (StyleOf(i).*isOn) {
                while (end < count && characters[end].line == characters[i].line &&
                       markup.characters[end].style == markup.characters[i].style)
                    ++end;
                float size = SizeOf(i), middle = lines[size_t(characters[i].line)].baseline + RaiseOf(i) + heightOf(i) * size;
                float half = std::max(size * 0.03f, 0.75f);
                mesh.AddBox({{characters[i].left, middle - half}, {characters[end - 1].right, middle + half}},
                            {.color = characters[i].color});
            }
            i = end;
        }
    };
    add(&CharacterStyle::isUnderlined, [](size_t) { return -0.13f; });
    add(&CharacterStyle::isStruck, [&](size_t i) { return StyleOf(i).stroke; });
}

void TextLayout::AddTo(Mesh& mesh, float visible) const {
    static std::vector<Glyphs::Request> requests;
    requests.clear();
    for (const Placed& placed : _state->glyphs)
        requests.push_back({placed.font, placed.glyph,
                            Glyphs::SizeFor(_state->SizeOf(placed.character) * placed.scale * pixelsPerUnit)});
    Glyphs::Prepare(requests);

    const TextStyle& style = _state->style;
    if (style.shadowColor.a > 0)
        _state->AddGlyphs(mesh, visible, style.outline, style.shadowSoftness, style.shadow, &style.shadowColor);
    if (style.outline > 0) _state->AddGlyphs(mesh, visible, style.outline, 0, {0, 0}, &style.outlineColor);
    _state->AddGlyphs(mesh, visible, 0, 0, {0, 0}, nullptr);
    _state->AddLines(mesh, int(std::clamp(visible, 0.0f, float(_state->characters.size()))));
}

// ---- The rest of the interface

TextLayout::TextLayout() : _state(std::make_unique<State>()) {}
TextLayout::~TextLayout() = default;
TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;

bool TextLayout::Set(std::string_view text, const TextStyle& style, Box area) {
    if (_state->isSet && _state->text == text && _state->area == area && _state->style == style) return false;
    _state->isSet = true;
    _state->text = text;
    _state->style = style;
    _state->area = area;
    _state->Build();
    return true;
}

const std::vector<TextCharacter>& TextLayout::Characters() const { return _state->characters; }
const std::vector<TextLine>& TextLayout::Lines() const { return _state->lines; }

const std::vector<TextPicture>& TextLayout::Pictures() const { return _state->pictures; }
Vec2 TextLayout::Size() const { return _state->size; }

int TextLayout::FirstOverflow() const {
    constexpr float tolerance = 0.5f;
    const Box& area = _state->area;
    for (size_t i = 0; i < _state->characters.size(); ++i) {
        const TextCharacter& at = _state->characters[i];
        if (IsSpace(at.code) || at.code == '\n') continue;
        if (at.right > area.max.x + tolerance || at.bottom < area.min.y - tolerance) return int(i);
    }
    return -1;
}

Vec2 TextLayout::Measure(std::string_view text, const TextStyle& style, float width) {
    struct Known {
        std::string text;
        TextStyle style;
        float width = -1;
        Vec2 size{0};
    };
    // As many as a screen asks for in one pass; a layout that runs again finds them all.
    static auto& known = *new std::array<Known, 64>;
    static size_t next = 0;
    static auto& layout = *new TextLayout;
    for (const Known& entry : known)
        if (entry.width == width && entry.text == text && entry.style == style) return entry.size;

    constexpr float endless = 1e6f;
    Known& entry = known[next++ % known.size()];
    entry.text = text;
    entry.style = style;
    entry.width = width;
    TextStyle open = style;
    open.overflow = TextOverflow::Visible;
    layout.Set(text, open, {{0, 0}, {std::min(width, endless), endless}});
    return entry.size = layout.Size();
}

void TextLayout::SetPixelsPerUnit(float scale) {
    if (scale == pixelsPerUnit) return;
    pixelsPerUnit = scale;
    ++scaleGeneration;
}

int TextLayout::Generation() { return Glyphs::Generation() + scaleGeneration; }

}  // namespace engine
