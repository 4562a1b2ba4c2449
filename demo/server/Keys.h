// The server's secrets, made at its first start, and the game's share of them.
#pragma once

#include <filesystem>

#include "engine/data/Crypto.h"
#include "engine/data/Json.h"

namespace demo {

class Keys {
  public:
    explicit Keys(const std::filesystem::path& folder);

    // Writes the file that tells a game how to reach and believe this server.
    void WriteDeployment(const std::filesystem::path& file, std::string_view serverUrl) const;

    std::string Sign(std::string_view body) const;  // for the header of an answer
    bool IsSigned(std::string_view body, std::string_view salt, std::string_view hash) const;

    // A player's lasting token follows from the id, so that the database needs none.
    std::string PlayerToken(uint64_t player, int64_t version) const;

  private:
    explicit Keys(const engine::Json& file);

    std::string _requestKey, _tokenKey;
    engine::RsaKey _responseKey;
};

// Takes equally long whatever differs.
bool SameSecret(std::string_view a, std::string_view b);

}  // namespace demo
