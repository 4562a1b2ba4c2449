// Packs the bytes of story saves: repeated stretches are written as references to where they stood before.
//
// 4 bytes: the length of the plain data. Then, as long as there are any:
//   0ccccccc                   c + 1 plain bytes follow
//   1ddd'llll dddddddd         l + 3 bytes as they stand d + 1 before the end of what is unpacked
#pragma once

#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

struct ByteCompressor {
    static std::string Compress(std::string_view data);
    // Throws BinaryError when the bytes are damaged or cut off.
    static std::string Decompress(std::string_view packed);
};

}  // namespace game
