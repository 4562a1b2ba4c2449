// Places a text in a box and remembers where every character went. Needs no screen.
//
//   TextLayout layout;
//   layout.Set("Hello", {.size = 48, .color = ink}, {{0, 0}, {400, 100}});   // free if nothing changed
//   layout.AddTo(mesh);
//
// Tags, if the style reads them: <color=#ff8800> <#ff8800> <alpha=#80> <size=48> <size=150%> <b> <i> <u> <s>
// <nobr> <cspace=0.1em> <align=center> each with its closing form, <space=1em>, <br>,
// <sprite name="favorite"> (an icon), <sprite name="pictures/item/crown"> (a picture; Text draws it), <noparse>,
// <ruby=reading> (small letters above, which appear with those below them) and <em=・> (a mark above each character).
// Others stay text.
#pragma once

#include "engine/core/Math.h"
#include "engine/render/Mesh.h"
#include "engine/text/LineBreakRules.h"

namespace engine {

enum class TextAlign { Left, Center, Right, Flush /* stretched to the full width */ };
enum class TextAnchor { Top, Middle, Bottom };
enum class TextOverflow { Visible, Ellipsis, Shrink };

// Lengths are in the units of the box, like the size.
struct TextStyle {
    std::string font = "Mplus1";  // "Icons": the text is the name of an icon
    int weight = 400;
    float size = 40;
    Color color{};
    std::optional<Color> lower{};  // a gradient from `color` down to this
    TextAlign align = TextAlign::Left;
    TextAnchor anchor = TextAnchor::Top;
    float lineSpacing = 1;  // times the font's line height
    float letterSpacing = 0;
    bool wraps = true;
    std::shared_ptr<const LineBreakRules> lineBreaks{};  // none: the usual ones, and no word stands alone at the end
    bool readsTags = false;       // never where players wrote the text
    bool hidesOtherTags = false;  // those that are none of ours
    TextOverflow overflow = TextOverflow::Visible;
    float slant = 0;        // leans to the right, sideways for each unit upwards
    float smallest = 0.5f;  // how far Shrink may go, as a part of `size`

    float outline = 0;  // width around the letters
    Color outlineColor{0, 0, 0, 1};
    Vec2 shadow{0};  // offset; drawn if its colour is not clear
    float shadowSoftness = 0;
    Color shadowColor{0, 0, 0, 0};

    bool operator==(const TextStyle&) const = default;
};

struct TextCharacter {
    char32_t code = 0;
    uint32_t source = 0;  // its byte in the given text
    int line = 0;
    float left = 0, right = 0;
    float bottom = 0, top = 0;  // the descender and ascender at its size
    Color color{};
};

struct TextLine {
    int first = 0, count = 0;                         // characters
    float baseline = 0, ascender = 0, descender = 0;  // heights in the box's coordinates
    float left = 0, width = 0;
};

// A picture among the letters, in a square of their height.
struct TextPicture {
    std::string_view address;
    int character = 0;
    Box area;
};

class TextLayout {
  public:
    TextLayout();
    ~TextLayout();
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;

    // True if something changed. Costs a comparison if nothing did.
    bool Set(std::string_view text, const TextStyle& style, Box area);

    const std::vector<TextCharacter>& Characters() const;
    const std::vector<TextLine>& Lines() const;
    const std::vector<TextPicture>& Pictures() const;
    Vec2 Size() const;          // width of the widest line, height of all
    int FirstOverflow() const;  // the first character outside the area, or -1

    // The glyphs of the first `visible` characters, as one draw with whatever lies beside them. With 2.3 the third one
    // is there to three tenths.
    void AddTo(Mesh& mesh, float visible = 1e9f) const;

    // The size that the text takes when it may be `width` wide; remembered for the last texts asked for.
    static Vec2 Measure(std::string_view text, const TextStyle& style, float width = 1e9f);

    // Pixels that one unit covers: glyphs are drawn as finely as the screen shows them.
    static void SetPixelsPerUnit(float scale);
    // Changes when glyphs had to make room or the scale changed: meshes with text must be built anew.
    static int Generation();

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
