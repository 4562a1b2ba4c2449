// Paths and addresses of story files. They have "/" only, whatever the device writes; a file may carry the ending
// ".pavek" behind its real one.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

struct FilePathUtil {
    // With one "/" in between. Empty parts count for nothing; one that begins with "/" starts anew.
    static std::string Combine(std::initializer_list<std::string_view> parts);

    static std::string GetExtension(std::string_view path);  // ".png", or empty
    static std::string ChangeExtension(std::string_view path, std::string_view extension);
    static std::string GetFileNameWithoutExtension(std::string_view path);
    static std::string GetBareFileName(std::string_view path);      // of a/b.png.pavek: b
    static std::string RemoveLastExtension(std::string_view path);  // cuts at the last dot, wherever it is
    // A bare name without a dot is taken for a folder, and is its own parent.
    static std::string GetParentPath(std::string_view path);
    // Of b.png.pavek, asked with ".pavek": ".png".
    static std::string GetInnerExtension(std::string_view path, std::string_view doubleExtension);

    static bool IsAbsoluteUri(std::string_view path);       // "https://..." and the like
    static std::string NormalizeUri(std::string_view url);  // what an address may not hold is written as %20
    static std::string ToFileUrl(std::string_view path);
    static std::string ShippedFileUrl(std::string_view relativePath);
    // Another address at every call, so that no cache on the way answers. Files of the game itself stay as they are.
    static std::string AddCacheBustingQuery(std::string_view url);
};

struct FileExtensionRules {
    // Old sheets say .ogg for what is kept as .mp3.
    static std::string ReplaceLegacySoundExtension(std::string_view path);
};

}  // namespace game
