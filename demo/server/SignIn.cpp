// Tying a player to an account of the sign-in page, and moving the player to another device with it.
#include "demo/server/SignIn.h"

#include <openssl/evp.h>

#include "demo/server/Routes.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr auto longestSignIn = 10min;

// Slow on purpose, so that a stolen database gives no passwords.
std::string HashPassword(std::string_view password, std::string_view salt) {
    std::string hash(32, '\0');
    PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      int(salt.size()), 200'000, EVP_sha256(), int(hash.size()),
                      reinterpret_cast<unsigned char*>(hash.data()));
    return ToHex(hash);
}

// The e-mail address that a finished sign-in proves. It works once; a resent message finds it again.
std::string RedeemSignIn(Call& call) {
    if (call.message.empty()) throw Refusal{"BAD_REQUEST"};
    auto& id = call.body["sessionId"].Text();
    auto rows = call.database.Run("SELECT state, code, email, made_at, used_by FROM sign_ins WHERE id = ?", id);
    if (rows.empty() || rows[0].Text(1).empty() || !SameSecret(rows[0].Text(0), call.body["state"].Text()) ||
        !SameSecret(rows[0].Text(1), call.body["code"].Text()) ||
        DateTime::Parse(rows[0].Text(3)).value_or(DateTime{}) + longestSignIn < call.now ||
        (!rows[0].Text(4).empty() && rows[0].Text(4) != call.message))
        throw Refusal{"BAD_REQUEST"};
    call.database.Run("UPDATE sign_ins SET used_by = ? WHERE id = ?", call.message, id);
    return rows[0].Text(2);
}

}  // namespace

std::optional<std::string> FinishSignIn(Database& database, const std::string& session, const std::string& email,
                                        const std::string& password) {
    auto open = database.Run("SELECT state FROM sign_ins WHERE id = ? AND code IS NULL", session);
    if (open.empty() || email.find('@') == email.npos || password.size() < 8) return {};
    auto known = database.Run("SELECT salt, hash FROM identities WHERE email = ?", email);
    if (known.empty()) {
        auto salt = ToHex(RandomBytes(16));
        database.Run("INSERT INTO identities VALUES(?, ?, ?)", email, salt, HashPassword(password, salt));
    } else if (!SameSecret(HashPassword(password, known[0].Text(0)), known[0].Text(1))) {
        return {};
    }
    auto code = ToHex(RandomBytes(16));
    database.Run("UPDATE sign_ins SET code = ?, email = ? WHERE id = ?", code, email, session);
    return "vantrel-app://auth?code=" + code + "&state=" + open[0].Text(0);
}

void StartSignIn(Call& call) {
    auto id = ToHex(RandomBytes(16));
    call.database.Run("DELETE FROM sign_ins WHERE made_at < ?", (call.now - 24h).ToIso());
    call.database.Run("INSERT INTO sign_ins(id, state, made_at) VALUES(?, ?, ?)", id, ToHex(RandomBytes(16)),
                      call.now.ToIso());
    call.answer.Add("sessionId", id).Add("authorizeEndpoint", call.address + "/signin?session=" + id);
}

void LinkAccount(Call& call) {
    auto email = RedeemSignIn(call);
    call.database.Run("UPDATE players SET email = NULL WHERE email = ?", email);
    call.database.Run("UPDATE players SET email = ? WHERE id = ?", email, call.Player().Id());
    call.answer.Add("email", email);
}

void MigrateAccount(Call& call) {
    // The device that had the player until now is logged out for good, also when a backup is put back later.
    auto rows = call.database.Run(
        "UPDATE players SET token_version = random() >> 32 WHERE email = ? RETURNING id, token_version",
        RedeemSignIn(call));
    if (rows.empty()) throw Refusal{"NON_LINKED_KESTA_ID"};
    auto id = uint64_t(rows[0].Int(0));
    call.database.Run("DELETE FROM sessions WHERE player = ?", id);
    call.answer.Add("playerId", id).Add("token", call.keys.PlayerToken(id, rows[0].Int(1)));
}

}  // namespace demo
