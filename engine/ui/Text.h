// Words on a canvas.
#pragma once

#include "engine/scene/Theme.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {

class Picture;

class Text : public Graphic, public SizedContent {
  public:
    Text() { _blocks = false; }

    const std::string& GetText() const { return _text; }
    void SetText(std::string_view text);
    // The text that the game's table has for a key.
    void SetKey(std::string_view key);
    // Fills in `key`; the game's text table joins here.
    static inline std::function<std::string(std::string_view key)> translate;

    void SetStyle(std::string_view style);
    void SetFontSize(float size);
    void SetAlign(TextAlign align);
    // The colour at the lower edge of the letters.
    void SetLower(Color lower);
    // Off wherever players wrote the text.
    void SetTags(bool readsTags);
    // A text in which every "<" begins a tag: those that it doesn't know are left out.
    void SetMarkup(std::string_view markup);
    void SetLineBreaks(const LineBreakRules& rules);
    TextStyle Style() const;

    // Shows only so many characters, the last one perhaps in part; -1 all.
    void SetVisible(float characters);

    // As it stands in its rectangle now.
    const TextLayout& Layout();
    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

  private:
    void Wake() override;
    void Build(Mesh& mesh) override;
    Color DefaultColor() const override { return Theme::Get().FindStyle(_style.name).color; }
    void Changed();
    void ShowPictures();

    std::string _text;
    std::string _key;
    StyleName _style;
    std::optional<float> _fontSize;
    std::optional<int> _weight;
    std::optional<TextAlign> _align;
    std::optional<TextAnchor> _anchor;
    std::optional<bool> _wraps;
    std::optional<TextOverflow> _overflow;
    std::optional<float> _lineSpacing;
    std::optional<Color> _lower;
    bool _tags = false;
    FIELDS(Text, (Graphic), _text, _key, _style, _fontSize, _weight, _align, _anchor, _wraps, _overflow, _lineSpacing,
           _lower, _tags)

    bool _isMarkup = false;
    std::shared_ptr<const LineBreakRules> _lineBreaks;
    float _visible = -1;
    TextLayout _layout;
    std::vector<Ref<Picture>> _pictures;  // those among the letters
};

// A sign of the icon font, by its name: "favorite", "settings".
struct IconName {
    std::string name;
    bool operator==(const IconName&) const = default;
};
void ReadText(IconName& value, std::string_view text);

// As large as its rectangle allows, in its middle.
class Icon : public Graphic {
  public:
    Icon() { _blocks = false; }
    void SetIcon(std::string_view name);

  private:
    void Build(Mesh& mesh) override;
    Color DefaultColor() const override { return Theme::Get().FindStyle("").color; }

    IconName _icon;
    std::optional<float> _iconSize;
    FIELDS(Icon, (Graphic), _icon, _iconSize)
    TextLayout _layout;
};

}  // namespace engine
