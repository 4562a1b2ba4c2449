/*
 * Reads theme.xml once, on first use, into named colours, numbers, sounds, sprites and text
 * styles, and answers lookups by name from then on. Colours and numbers go into the shared tables
 * of Names(), the rest into the Theme itself. Elements are handled in file order, which matters
 * for styles that copy another. Mistakes are collected with their place and thrown together, so a
 * theme with mistakes is never handed out. Of the lookups, FindStyle falls back to a default,
 * while the ReadText overloads at the end throw on an unknown name.
 */
#include "engine/scene/Theme.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/scene/XmlFile.h"

namespace engine {

namespace {

// One attribute of a <style>.
void SetStyle(TextStyle& style, std::string_view name, std::string_view value) {
    // The type of the field picks the ReadText overload that parses the value. Fields that are not
    // named keep what they had, which is how a copied style keeps the rest of its base. A new
    // field of TextStyle needs a line here before the theme can set it.
    if (name == "font") ReadText(style.font, value);
    else if (name == "weight") ReadText(style.weight, value);
    else if (name == "size") ReadText(style.size, value);
    else if (name == "color") ReadText(style.color, value);
    else if (name == "lower") ReadText(style.lower, value);
    else if (name == "align") ReadText(style.align, value);
    else if (name == "anchor") ReadText(style.anchor, value);
    else if (name == "lineSpacing") ReadText(style.lineSpacing, value);
    else if (name == "letterSpacing") ReadText(style.letterSpacing, value);
    else if (name == "wraps") ReadText(style.wraps, value);
    else if (name == "overflow") ReadText(style.overflow, value);
    else if (name == "slant") ReadText(style.slant, value);
    else if (name == "outline") ReadText(style.outline, value);
    else if (name == "outlineColor") ReadText(style.outlineColor, value);
    else if (name == "shadow") ReadText(style.shadow, value);
    else if (name == "shadowSoftness") ReadText(style.shadowSoftness, value);
    else if (name == "shadowColor") ReadText(style.shadowColor, value);
    else throw std::runtime_error(Join("a text style has no '", name, "'"));
}

template <class Map>
std::vector<std::string> Keys(const Map& map) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

// A name from the theme, or a path with a slash that stands for itself.
std::string Resolve(std::string_view text, const std::map<std::string, std::string, std::less<>>& named,
                    std::string_view kind) {
    // With a sound named tap in the theme, "tap" gives the path stored for it, while "ui/tap"
    // comes back unchanged and is not checked. Empty text stays empty and is no mistake.
    if (text.empty() || text.find('/') != text.npos) return std::string(text);
    const auto found = named.find(text);
    if (found == named.end())
        throw std::runtime_error(Join("the theme has no ", kind, " '", text, "'", Suggest(text, Keys(named))));
    return found->second;
}

}  // namespace

Theme& Theme::Get() {
    // Built on the first call; if the constructor throws, the next call tries again. Nothing the
    // constructor runs may call Get, because entering this initialization a second time from
    // within is undefined.
    static Theme theme;
    return theme;
}

Theme::Theme() {
    const auto text = ReadAsset("theme.xml");
    if (!text) throw SceneError("assets/theme.xml is missing");
    const XmlFile file("theme.xml", *text);
    Mistakes mistakes;
    for (const pugi::xml_node node : file.Root().children()) {
        if (node.type() != pugi::node_element) continue;
        const std::string_view kind = node.name();
        TextStyle style;
        if (kind == "style") {
            // A style may begin as a copy of an earlier one.
            const std::string_view like = node.attribute("like").value();
            // Only styles above this one are in the list yet. The copy is made before the
            // attributes are read, so they override it wherever `like` stands: after a style
            // "title" of size 64 and weight 700, like="title" size="32" gives size 32 and weight
            // 700.
            const auto base = std::ranges::find(styles, like, &std::pair<std::string, TextStyle>::first);
            if (base != styles.end()) style = base->second;
            else if (!like.empty()) mistakes.Add(file.Place(node), Join("there is no earlier style '", like, "'"));
        }
        for (const pugi::xml_attribute attribute : node.attributes()) {
            const std::string_view name = attribute.name(), value = attribute.value();
            // Caught for each attribute, so that one bad value does not hide the mistakes after
            // it.
            try {
                if (kind == "color") {
                    Color color;
                    ReadText(color, value);
                    Names().colors[std::string(name)] = color;
                    colors.emplace_back(name);
                } else if (kind == "number") {
                    float number;
                    ReadText(number, value);
                    Names().numbers[std::string(name)] = number;
                    numbers.emplace_back(name);
                } else if (kind == "sound") sounds[std::string(name)] = value;
                else if (kind == "sprite") sprites[std::string(name)] = value;
                else if (kind != "style") throw std::runtime_error(Join("a theme has no '", kind, "'"));
                else if (name != "name" && name != "like") SetStyle(style, name, value);
            } catch (const std::runtime_error& error) {
                mistakes.Add(file.Place(node), Join(name, ": ", error.what()));
            }
        }
        // Added even if one of its attributes failed, so that a later `like` finds it and does not
        // report a second mistake for the same cause.
        if (kind == "style") styles.emplace_back(node.attribute("name").value(), style);
    }
    // FindStyle returns the first style as its fallback and relies on there being one.
    if (styles.empty()) mistakes.Add("theme.xml:1", "there is no text style");
    mistakes.ThrowIfAny();
}

Color Theme::FindColor(std::string_view name) const {
    // This opaque magenta is what the caller gets if reading the name fails before a colour is
    // written.
    Color color{1, 0, 1, 1};
    Guarded("a colour", [&] { ReadText(color, name); });
    return color;
}

float Theme::FindNumber(std::string_view name) const {
    float number = 0;
    Guarded("a number", [&] { ReadText(number, name); });
    return number;
}

// The reference points into `styles`, so it holds only as long as that list is not changed. Of two
// styles with the same name the earlier one is found.
const TextStyle& Theme::FindStyle(std::string_view name) const {
    for (const auto& [known, style] : styles)
        if (known == name) return style;
    // An empty name means the default style and is not logged.
    if (!name.empty()) LogError("the theme has no text style '", name, "': the first one is used");
    return styles.front().second;
}

// Stricter than FindStyle: an unknown name throws, with a suggestion, instead of falling back.
// Only the name is stored, so the style itself has to be looked up later.
void ReadText(StyleName& value, std::string_view text) {
    std::vector<std::string> known;
    for (const auto& [name, style] : Theme::Get().styles) known.push_back(name);
    if (std::ranges::find(known, text) == known.end())
        throw std::runtime_error(Join("the theme has no text style '", text, "'", Suggest(text, known)));
    value.name = text;
}

// The name is resolved here, while the text is read, so `cue` holds the path from the theme and
// not the name.
void ReadText(SoundName& value, std::string_view text) { value.cue = Resolve(text, Theme::Get().sounds, "sound"); }

void ReadText(SpriteName& value, std::string_view text) {
    value.address = Resolve(text, Theme::Get().sprites, "picture");
}

}  // namespace engine
