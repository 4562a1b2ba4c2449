// Signs what the game sends and checks what the server answers, with the keys of the build configuration.
#pragma once

#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

struct Encryption {
    struct Signature {
        std::string iv;    // Base64 of the random salt
        std::string hash;  // lower-case hex of the keyed hash over salt and body
    };
    // New at every call. Throws when the configuration has no key.
    static Signature Sign(std::string_view body);
    // False also for a signature that is no Base64.
    static bool Verify(std::string_view body, std::string_view signatureBase64);
};

}  // namespace game
