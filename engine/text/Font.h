// The fonts that come with the game, by the name of their file family and a weight.
#pragma once

namespace engine {

class Font {
  public:
    // "Mplus1" in weights 100 to 900 (the nearest is taken), or "Icons". An unknown name is logged once
    // and answered with "Mplus1". Fonts live as long as the program.
    static Font& Get(std::string_view name, int weight = 400);

    // Whether this font itself draws the character.
    bool HasGlyph(char32_t character) const;
    // Whether the icon font knows a name such as "favorite".
    static bool HasIcon(std::string_view name);

    // Of a text of size 1, from the baseline; descender is negative.
    float Ascender() const;
    float Descender() const;
    float LineHeight() const;

    struct State;
    State& Inside() { return *state; }  // for engine/text

  private:
    Font();
    friend std::default_delete<Font>;
    ~Font();
    std::unique_ptr<State> state;
};

}  // namespace engine
