#include "game/server/Encryption.h"

#include "engine/data/Crypto.h"
#include "game/RuntimeBuildConfig.h"

namespace game {

Encryption::Signature Encryption::Sign(std::string_view body) {
    auto& config = RuntimeBuildConfig::Instance();
    auto masked = FromHex(config.requestKey), mask = FromHex(config.requestKeyMask);
    if (!masked || !mask || masked->size() != 32 || mask->size() != 32)
        throw std::runtime_error("the deployment file has no key to sign requests with");
    // The key itself exists only for this one hash.
    std::string key = *masked;
    for (size_t i = 0; i < key.size(); ++i) key[i] ^= (*mask)[i];
    std::string salt = RandomBytes(32);
    Signature signature{ToBase64(salt), ToHex(HmacSha256(key, salt + std::string(body)))};
    Wipe(key);
    return signature;
}

bool Encryption::Verify(std::string_view body, std::string_view signatureBase64) {
    auto& config = RuntimeBuildConfig::Instance();
    auto modulus = FromHex(config.responseKeyModulus), exponent = FromHex(config.responseKeyExponent);
    auto signature = FromBase64(signatureBase64);
    if (!modulus || modulus->empty() || !exponent || exponent->empty() || !signature) return false;
    return RsaKey::FromPublic(*modulus, *exponent).Verify(body, *signature);
}

}  // namespace game
