#include "game/master/ColorTable.h"

#include <algorithm>

#include "engine/core/Assets.h"
#include "engine/core/FieldText.h"
#include "engine/core/Guard.h"
#include "engine/data/Json.h"

namespace game {

void ColorTable::Initialize() {
    Guarded("reading the colours of difficulties",
            [this] { ReadJsonInto(*this, ReadAsset("data/ColorTable.json").value_or("{}"), "data/ColorTable.json"); });
}

Color ColorTable::GetColor(std::string_view colorId) const {
    const auto found = std::ranges::find(_colorTable, colorId, &ColorEntity::ColorId);
    Color color;
    if (found != _colorTable.end()) Guarded("a difficulty's colour", [&] { ReadText(color, found->Color); });
    return color;
}

Color ColorTable::GetMusicLevelColor(int gameLevel) const {
    static constexpr std::string_view names[] = {"Easy", "Normal", "Hard", "ExtraHard"};
    return gameLevel >= 0 && gameLevel < 4 ? GetColor(names[gameLevel]) : Color{};
}

}  // namespace game
