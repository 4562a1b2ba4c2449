// The few primitives that the game and its server need. Bytes travel as std::string.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

typedef struct evp_pkey_st EVP_PKEY;

namespace engine {

std::string RandomBytes(size_t count);  // fit for keys and salts
std::string Sha256(std::string_view data);
std::string HmacSha256(std::string_view key, std::string_view data);
void Wipe(std::string& secret);  // overwrites the bytes, then empties the string

std::string ToHex(std::string_view data);  // lower case
std::string ToBase64(std::string_view data);
std::optional<std::string> FromHex(std::string_view text);
std::optional<std::string> FromBase64(std::string_view text);

// SHA-256 over data that arrives in pieces.
class Sha256Stream {
  public:
    Sha256Stream();
    ~Sha256Stream();
    Sha256Stream(Sha256Stream&&) noexcept;
    void Add(std::string_view data);
    std::string Finish();

  private:
    struct State;
    std::unique_ptr<State> _state;
};

// RSA signatures, PKCS #1 v1.5 with SHA-1. Reading a key that is none throws std::runtime_error.
class RsaKey {
  public:
    static RsaKey Generate();  // 2048 bits
    static RsaKey FromPem(std::string_view privateKey);
    static RsaKey FromPublic(std::string_view modulus, std::string_view exponent);  // big-endian

    bool Verify(std::string_view data, std::string_view signature) const;
    std::string Sign(std::string_view data) const;  // only with a private key
    std::string ToPem() const;
    std::string Modulus() const;
    std::string Exponent() const;

  private:
    explicit RsaKey(EVP_PKEY* key);
    std::shared_ptr<EVP_PKEY> _key;
};

}  // namespace engine
