#include "game/story/sheets/ColorCodeUtil.h"

#include "engine/core/FieldText.h"

namespace game {

std::optional<Color> ColorCodeUtil::TryParseColor(std::string_view text) {
    static constexpr std::pair<std::string_view, unsigned> named[] = {
        {"aqua", 0x00FFFF},   {"black", 0x000000},     {"blue", 0x0000FF},    {"brown", 0xA52A2A},
        {"cyan", 0x00FFFF},   {"darkblue", 0x0000A0},  {"fuchsia", 0xFF00FF}, {"green", 0x008000},
        {"grey", 0x808080},   {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},    {"magenta", 0xFF00FF},
        {"maroon", 0x800000}, {"navy", 0x000080},      {"olive", 0x808000},   {"orange", 0xFFA500},
        {"purple", 0x800080}, {"red", 0xFF0000},       {"silver", 0xC0C0C0},  {"teal", 0x008080},
        {"white", 0xFFFFFF},  {"yellow", 0xFFFF00},
    };
    if (text.starts_with('#')) return ReadHexColor(text);
    for (const auto& [name, rgb] : named)
        if (name == text) return Color::Hex(rgb);
    return {};
}

std::string ColorCodeUtil::ToColorCodeRGBA(Color color) {
    std::string code;
    for (const float part : {color.r, color.g, color.b, color.a}) {
        const int byte = int(std::lround(std::clamp(part, 0.f, 1.f) * 255));
        code += "0123456789abcdef"[byte >> 4];
        code += "0123456789abcdef"[byte & 15];
    }
    return code;
}

std::string ColorCodeUtil::ColorTag(std::string_view text, Color color) {
    return "<color=#" + ToColorCodeRGBA(color) + ">" + std::string(text) + "</color>";
}

}  // namespace game
