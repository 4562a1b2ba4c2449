// Beside a Text: shows a line of a story, or its beginning.
//
//   <Text style="story" add="TextMeshNovelText"/>
#pragma once

#include "engine/ui/Text.h"
#include "game/story/text/NovelTextData.h"

namespace game {

class TextMeshNovelText : public Component {
  public:
    void SetText(std::string_view text);
    // A text that was read already, such as the page's.
    void SetNovelTextData(const NovelTextData& data, float maxVisibleCharacters);
    void Clear() { SetText(""); }

    // With 2.3 the third character is there to three tenths.
    float MaxVisibleCharacters() const { return _visible; }
    void SetMaxVisibleCharacters(float characters);

    // Behind the last character that is there, on its line: in the coordinates of the text's rectangle.
    Vec2 CurrentEndPosition();

    Color GetColor() { return TextMesh().GetColor(); }
    void SetColor(Color color) { TextMesh().SetColor(color); }
    Text& TextMesh();

  protected:
    FIELDS(TextMeshNovelText, ())
    void Wake() override;
    virtual std::string DisplayText(const NovelTextData& data) const { return data.displayText; }

  private:
    Ref<Text> _text;
    float _visible = 0;
};

}  // namespace game
