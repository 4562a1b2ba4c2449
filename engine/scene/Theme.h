// The game's look as a list of names: colours, numbers, text styles, sounds and pictures, from
// assets/theme.xml. Scene files and code use the names, so a look is changed in one place.
//
//   <color coral="#D92A5A"/>                       any field that is a colour: color="coral"
//   <number gap="16"/>                             any field that is a number: spacing="gap"
//   <style name="title" size="64" color="ink"/>    texts: style="title"
//   <sound tap="se_system/se_buttontap01"/>        sheet and cue
//   <sprite ground-Live="pictures/ground/live"/>   pictures: sprite="ground-Live"
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/FieldText.h"
#include "engine/text/TextLayout.h"

namespace engine {

ENUM_NAMES(TextAlign, Left, Center, Right, Flush)
ENUM_NAMES(TextAnchor, Top, Middle, Bottom)
ENUM_NAMES(TextOverflow, Visible, Ellipsis, Shrink)

class Theme {
  public:
    // Read when first asked for. A mistake in it is thrown with its line as SceneError.
    static Theme& Get();

    Color FindColor(std::string_view name) const;             // unknown: logged, magenta
    float FindNumber(std::string_view name) const;            // unknown: logged, 0
    const TextStyle& FindStyle(std::string_view name) const;  // unknown: logged, the first style

    std::vector<std::pair<std::string, TextStyle>> styles;  // in the order of the file
    std::vector<std::string> colors;                        // names in the order of the file
    std::vector<std::string> numbers;
    std::map<std::string, std::string, std::less<>> sounds;   // to "sheet/cue"
    std::map<std::string, std::string, std::less<>> sprites;  // to an address

  private:
    Theme();
};

// The name of a text style.
struct StyleName {
    std::string name;
    bool operator==(const StyleName&) const = default;
};
void ReadText(StyleName& value, std::string_view text);

// A sound: a name from the theme or "sheet/cue". Empty is silent.
struct SoundName {
    std::string cue;  // "sheet/cue"
    bool operator==(const SoundName&) const = default;
};
void ReadText(SoundName& value, std::string_view text);

// A picture: a name from the theme or an address such as "pictures/logo".
struct SpriteName {
    std::string address;
    bool operator==(const SpriteName&) const = default;
};
void ReadText(SpriteName& value, std::string_view text);

}  // namespace engine
