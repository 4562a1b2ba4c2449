#include "demo/server/Keys.h"

#include "demo/server/TwinFile.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace demo {

using namespace engine;

namespace {

struct Deployment {
    std::string serverUrl, requestKeyMask, requestKey, responseKeyModulus, responseKeyExponent;
    FIELDS(Deployment, (), serverUrl, requestKeyMask, requestKey, responseKeyModulus, responseKeyExponent)
};

void WriteSecret(const std::filesystem::path& file, std::string_view text) {
    if (!WriteFile(file, text, FileAccess::Owner)) throw std::runtime_error("can't write " + file.string());
}

Json LoadOrMake(const std::filesystem::path& path) {
    const TwinFile file(path);
    for (int tries = 0; tries < 2; ++tries) {
        const auto text = ReadFile(path);
        if (!text && std::filesystem::exists(path)) throw std::runtime_error("can't read " + path.string());
        if (!text) break;
        try {
            Json keys = ReadJson<Json>(*text);
            FromHex(keys["requestKey"].Text()).value(), FromHex(keys["tokenKey"].Text()).value();
            RsaKey::FromPem(keys["privateKey"].Text());
            file.Keep();
            return keys;
        } catch (const std::exception&) {  // its message could quote the keys
            file.Replace();
        }
    }
    Json keys;
    keys["requestKey"] = ToHex(RandomBytes(32));
    keys["tokenKey"] = ToHex(RandomBytes(32));
    keys["privateKey"] = RsaKey::Generate().ToPem();
    WriteSecret(path, WriteJsonIndented(keys));
    file.Keep();
    return keys;
}

}  // namespace

Keys::Keys(const std::filesystem::path& folder) : Keys(LoadOrMake(folder / "server-keys.json")) {}

Keys::Keys(const Json& file)
    : _requestKey(FromHex(file["requestKey"].Text()).value()),
      _tokenKey(FromHex(file["tokenKey"].Text()).value()),
      _responseKey(RsaKey::FromPem(file["privateKey"].Text())) {}

void Keys::WriteDeployment(const std::filesystem::path& file, std::string_view serverUrl) const {
    auto mask = RandomBytes(_requestKey.size()), masked = _requestKey;
    for (size_t i = 0; i < mask.size(); ++i) masked[i] ^= mask[i];
    WriteSecret(file, WriteJsonIndented(Deployment{std::string(serverUrl), ToHex(mask), ToHex(masked),
                                                   ToHex(_responseKey.Modulus()), ToHex(_responseKey.Exponent())}));
}

std::string Keys::Sign(std::string_view body) const { return ToBase64(_responseKey.Sign(body)); }

bool Keys::IsSigned(std::string_view body, std::string_view salt, std::string_view hash) const {
    auto bytes = FromBase64(salt);
    return bytes && bytes->size() == 32 && SameSecret(ToHex(HmacSha256(_requestKey, *bytes + std::string(body))), hash);
}

std::string Keys::PlayerToken(uint64_t player, int64_t version) const {
    return ToHex(HmacSha256(_tokenKey, std::to_string(player) + ':' + std::to_string(version)));
}

bool SameSecret(std::string_view a, std::string_view b) {
    unsigned char difference = a.size() != b.size();
    for (size_t i = 0; i < std::min(a.size(), b.size()); ++i) difference |= (unsigned char)(a[i] ^ b[i]);
    return difference == 0;
}

}  // namespace demo
