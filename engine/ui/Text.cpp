#include "engine/ui/Text.h"

#include "engine/core/Log.h"
#include "engine/text/Font.h"
#include "engine/ui/Picture.h"

namespace engine {

void Text::Wake() {
    if (!_key.empty() && _text.empty()) SetKey(_key);
}

void Text::Changed() {
    MarkChanged();
    LayoutGroup::MarkDirtyAround(GetObject());
}

void Text::SetText(std::string_view text) {
    if (_text == text) return;
    _text = text;
    Changed();
}

void Text::SetKey(std::string_view key) {
    _key = key;
    SetText(translate ? translate(key) : std::string(key));
}

void Text::SetStyle(std::string_view style) {
    if (_style.name == style) return;
    _style.name = style;
    Changed();
}

void Text::SetFontSize(float size) {
    if (_fontSize == size) return;
    _fontSize = size;
    Changed();
}

void Text::SetLower(Color lower) {
    if (_lower == lower) return;
    _lower = lower;
    MarkChanged();
}

void Text::SetAlign(TextAlign align) {
    if (_align == align) return;
    _align = align;
    MarkChanged();
}

void Text::SetTags(bool readsTags) {
    if (_tags == readsTags) return;
    _tags = readsTags;
    Changed();
}

void Text::SetMarkup(std::string_view markup) {
    if (!std::exchange(_isMarkup, true)) Changed();
    SetTags(true);
    SetText(markup);
}

void Text::SetLineBreaks(const LineBreakRules& rules) {
    _lineBreaks = std::make_shared<LineBreakRules>(rules);
    Changed();
}

void Text::SetVisible(float characters) {
    if (_visible == characters) return;
    _visible = characters;
    MarkChanged();
}

TextStyle Text::Style() const {
    TextStyle style = Theme::Get().FindStyle(_style.name);
    style.color = GetColor();
    if (_fontSize) style.size = *_fontSize;
    if (_weight) style.weight = *_weight;
    if (_align) style.align = *_align;
    if (_anchor) style.anchor = *_anchor;
    if (_wraps) style.wraps = *_wraps;
    if (_overflow) style.overflow = *_overflow;
    if (_lineSpacing) style.lineSpacing = *_lineSpacing;
    if (_lower) style.lower = _lower;
    style.readsTags = _tags;
    style.hidesOtherTags = _isMarkup;
    style.lineBreaks = _lineBreaks;
    return style;
}

const TextLayout& Text::Layout() {
    _layout.Set(_text, Style(), GetObject().transform.Rect());
    return _layout;
}

void Text::Build(Mesh& mesh) {
    if (!_text.empty()) Layout().AddTo(mesh, _visible < 0 ? 1e9f : _visible);
    if (_tags) ShowPictures();
}

// Those among the letters are children of their own: each may lie on another texture.
void Text::ShowPictures() {
    const std::vector<TextPicture>& wanted = Layout().Pictures();
    if (_pictures.empty() && !GetObject().Children().empty())  // a copy has them already
        for (Picture* picture : GetObject().GetInChildren<Picture>(true)) _pictures.emplace_back(picture);
    while (_pictures.size() < wanted.size()) {
        _pictures.emplace_back(&GetObject().AddChild("picture").Add<Picture>());
        _pictures.back()->SetBlocks(false);
    }
    for (size_t i = 0; i < _pictures.size(); ++i) {
        const float shown = i >= wanted.size() ? 0 : _visible < 0 ? 1 : _visible - float(wanted[i].character);
        _pictures[i]->GetObject().SetActive(shown > 0);
        if (shown <= 0) continue;
        _pictures[i]->SetAddress(wanted[i].address);
        _pictures[i]->SetAlpha(GetColor().a * std::min(shown, 1.0f));
        Transform& place = _pictures[i]->GetObject().transform;
        place.SetSizeDelta(wanted[i].area.Size());
        place.SetLocalPosition(Vec3(wanted[i].area.Center(), 0));
    }
}

float Text::PreferredWidth() const { return std::ceil(TextLayout::Measure(_text, Style()).x); }
float Text::PreferredHeight(float width) const { return std::ceil(TextLayout::Measure(_text, Style(), width).y); }

// ---- Icons

void ReadText(IconName& value, std::string_view text) {
    if (!text.empty() && !Font::HasIcon(text)) throw std::runtime_error(Join("the icon font has no '", text, "'"));
    value.name = text;
}

void Icon::SetIcon(std::string_view name) {
    if (_icon.name == name) return;
    _icon.name = name;
    MarkChanged();
}

void Icon::Build(Mesh& mesh) {
    if (_icon.name.empty()) return;
    const Box area = GetObject().transform.Rect();
    TextStyle style;
    style.font = "Icons";
    style.size = _iconSize.value_or(std::min(area.Size().x, area.Size().y));
    style.color = GetColor();
    style.align = TextAlign::Center;
    style.anchor = TextAnchor::Middle;
    style.wraps = false;
    _layout.Set(_icon.name, style, area);
    _layout.AddTo(mesh);
}

}  // namespace engine
