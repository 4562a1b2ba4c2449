#include "game/story/text/TextMeshNovelText.h"

namespace game {

void TextMeshNovelText::Wake() {
    if (const std::string written = TextMesh().GetText(); !written.empty()) SetText(written);
}

Text& TextMeshNovelText::TextMesh() {
    if (!_text) _text = Get<Text>();
    return *_text;
}

void TextMeshNovelText::SetText(std::string_view text) {
    const NovelTextData data(text);
    SetNovelTextData(data, float(data.Length()));
}

void TextMeshNovelText::SetNovelTextData(const NovelTextData& data, float maxVisibleCharacters) {
    TextMesh().SetMarkup(DisplayText(data));
    SetMaxVisibleCharacters(maxVisibleCharacters);
}

void TextMeshNovelText::SetMaxVisibleCharacters(float characters) {
    _visible = std::max(characters, 0.0f);
    TextMesh().SetVisible(_visible);
}

Vec2 TextMeshNovelText::CurrentEndPosition() {
    const TextLayout& layout = TextMesh().Layout();
    const auto& characters = layout.Characters();
    const size_t shown = std::min(size_t(std::ceil(_visible)), characters.size());
    if (shown == 0) return {layout.Lines()[0].left, layout.Lines()[0].baseline};
    const TextCharacter& last = characters[shown - 1];
    return {last.right, layout.Lines()[size_t(last.line)].baseline};
}

}  // namespace game
