#include "engine/data/Crypto.h"

#include <openssl/bio.h>
#include <openssl/core_names.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/param_build.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>

namespace engine {

namespace {

template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* object) const { Free(object); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, Free>>;
using Digest = Owned<EVP_MD_CTX, EVP_MD_CTX_free>;

void Check(bool success, const char* what) {
    if (!success) throw std::runtime_error(std::string("cryptography: ") + what + " failed");
}

const unsigned char* Bytes(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }
unsigned char* Bytes(std::string& data) { return reinterpret_cast<unsigned char*>(data.data()); }

std::string Number(EVP_PKEY* key, const char* name) {
    BIGNUM* number = nullptr;
    Check(EVP_PKEY_get_bn_param(key, name, &number), "reading a key");
    std::string bytes(BN_num_bytes(number), 0);
    BN_bn2bin(number, Bytes(bytes));
    BN_free(number);
    return bytes;
}

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

}  // namespace

std::string RandomBytes(size_t count) {
    std::string bytes(count, 0);
    Check(RAND_bytes(Bytes(bytes), int(count)) == 1, "the random generator");
    return bytes;
}

std::string Sha256(std::string_view data) {
    std::string hash(32, 0);
    Check(EVP_Digest(data.data(), data.size(), Bytes(hash), nullptr, EVP_sha256(), nullptr), "SHA-256");
    return hash;
}

std::string HmacSha256(std::string_view key, std::string_view data) {
    std::string hash(32, 0);
    Check(HMAC(EVP_sha256(), key.data(), int(key.size()), Bytes(data), data.size(), Bytes(hash), nullptr), "HMAC");
    return hash;
}

void Wipe(std::string& secret) {
    OPENSSL_cleanse(secret.data(), secret.size());
    secret.clear();
}

std::string ToHex(std::string_view data) {
    std::string text;
    text.reserve(data.size() * 2);
    for (unsigned char byte : data) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::optional<std::string> FromHex(std::string_view text) {
    if (text.size() % 2) return {};
    std::string data;
    for (size_t i = 0; i < text.size(); i += 2) {
        int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
        if (high < 0 || low < 0) return {};
        data += char(high << 4 | low);
    }
    return data;
}

std::string ToBase64(std::string_view data) {
    std::string text((data.size() + 2) / 3 * 4 + 1, 0);  // the function ends it with a zero
    text.resize(EVP_EncodeBlock(Bytes(text), Bytes(data), int(data.size())));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4) return {};
    std::string data(text.size() / 4 * 3, 0);
    if (EVP_DecodeBlock(Bytes(data), Bytes(text), int(text.size())) != int(data.size())) return {};
    for (int i = 0; i < 2 && text.ends_with('='); ++i) text.remove_suffix(1), data.pop_back();
    if (text.find('=') != text.npos) return {};
    return data;
}

struct Sha256Stream::State {
    Digest digest{EVP_MD_CTX_new()};
};

Sha256Stream::Sha256Stream() : _state(std::make_unique<State>()) {
    Check(EVP_DigestInit_ex(_state->digest.get(), EVP_sha256(), nullptr), "SHA-256");
}
Sha256Stream::~Sha256Stream() = default;
Sha256Stream::Sha256Stream(Sha256Stream&&) noexcept = default;

void Sha256Stream::Add(std::string_view data) {
    Check(EVP_DigestUpdate(_state->digest.get(), data.data(), data.size()), "SHA-256");
}

std::string Sha256Stream::Finish() {
    std::string hash(32, 0);
    Check(EVP_DigestFinal_ex(_state->digest.get(), Bytes(hash), nullptr), "SHA-256");
    return hash;
}

RsaKey::RsaKey(EVP_PKEY* key) : _key(key, EVP_PKEY_free) { Check(key, "reading a key"); }

RsaKey RsaKey::Generate() { return RsaKey(EVP_RSA_gen(2048)); }

RsaKey RsaKey::FromPem(std::string_view privateKey) {
    Owned<BIO, BIO_free_all> input(BIO_new_mem_buf(privateKey.data(), int(privateKey.size())));
    return RsaKey(PEM_read_bio_PrivateKey(input.get(), nullptr, nullptr, nullptr));
}

RsaKey RsaKey::FromPublic(std::string_view modulus, std::string_view exponent) {
    Owned<BIGNUM, BN_free> n(BN_bin2bn(Bytes(modulus), int(modulus.size()), nullptr));
    Owned<BIGNUM, BN_free> e(BN_bin2bn(Bytes(exponent), int(exponent.size()), nullptr));
    Owned<OSSL_PARAM_BLD, OSSL_PARAM_BLD_free> builder(OSSL_PARAM_BLD_new());
    OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_N, n.get());
    OSSL_PARAM_BLD_push_BN(builder.get(), OSSL_PKEY_PARAM_RSA_E, e.get());
    Owned<OSSL_PARAM, OSSL_PARAM_free> numbers(OSSL_PARAM_BLD_to_param(builder.get()));
    Owned<EVP_PKEY_CTX, EVP_PKEY_CTX_free> context(EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr));
    EVP_PKEY* key = nullptr;
    Check(EVP_PKEY_fromdata_init(context.get()) == 1 &&
              EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, numbers.get()) == 1,
          "reading a key");
    return RsaKey(key);
}

bool RsaKey::Verify(std::string_view data, std::string_view signature) const {
    Digest digest(EVP_MD_CTX_new());
    return EVP_DigestVerifyInit(digest.get(), nullptr, EVP_sha1(), nullptr, _key.get()) == 1 &&
           EVP_DigestVerify(digest.get(), Bytes(signature), signature.size(), Bytes(data), data.size()) == 1;
}

std::string RsaKey::Sign(std::string_view data) const {
    Digest digest(EVP_MD_CTX_new());
    size_t size = size_t(EVP_PKEY_get_size(_key.get()));
    std::string signature(size, 0);
    Check(EVP_DigestSignInit(digest.get(), nullptr, EVP_sha1(), nullptr, _key.get()) == 1 &&
              EVP_DigestSign(digest.get(), Bytes(signature), &size, Bytes(data), data.size()) == 1,
          "signing");
    signature.resize(size);
    return signature;
}

std::string RsaKey::ToPem() const {
    Owned<BIO, BIO_free_all> output(BIO_new(BIO_s_mem()));
    Check(PEM_write_bio_PrivateKey(output.get(), _key.get(), nullptr, nullptr, 0, nullptr, nullptr), "writing a key");
    char* text = nullptr;
    long size = BIO_get_mem_data(output.get(), &text);
    return std::string(text, size_t(size));
}

std::string RsaKey::Modulus() const { return Number(_key.get(), OSSL_PKEY_PARAM_RSA_N); }
std::string RsaKey::Exponent() const { return Number(_key.get(), OSSL_PKEY_PARAM_RSA_E); }

}  // namespace engine
