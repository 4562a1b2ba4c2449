// What differs from one release or server to the next. Read from a deployment file, never from source.
#pragma once

#include <filesystem>
#include <string>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

struct RuntimeBuildConfig {
    std::string serverUrl;  // the whole address of the server's entry document

    // What signs requests and what checks answers, in hexadecimal; see demo/server/PROTOCOL.md.
    std::string requestKey;
    std::string requestKeyMask;
    std::string responseKeyModulus;
    std::string responseKeyExponent;

    std::string analyticsDevKey;
    std::string analyticsIosStoreId;

    // The version that the server's documents are matched against.
    std::string version = "1.0.0";
    std::string buildNumber = "1";

    // Empty until loaded.
    static RuntimeBuildConfig& Instance();
    // Throws JsonError when the file can't be read; what was loaded before stays.
    static void Load(const std::filesystem::path& file);

    FIELDS(RuntimeBuildConfig, (), serverUrl, requestKey, requestKeyMask, responseKeyModulus, responseKeyExponent,
           analyticsDevKey, analyticsIosStoreId, version, buildNumber)
};

}  // namespace game
