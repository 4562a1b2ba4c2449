// What a song looks like on the stage: its picture's colours, and how loud it is at every moment, by pitch.
#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

struct SongLook {
    static constexpr size_t Bars = 16;           // from low to high
    static constexpr float StepsPerSecond = 30;  // at which it is measured

    std::array<Color, 3> colors = {Color::Hex(0x27C4F4), Color::Hex(0xA98BFF), Color::Hex(0xFF6FA0)};
    std::vector<std::array<uint8_t, Bars>> levels;

    // 0 to 1
    float Level(size_t bar, float seconds) const;

    // Decodes both files, so it belongs on a worker. What can't be read keeps its defaults.
    static SongLook Read(const std::string& picture, const std::string& music);
};

}  // namespace game
