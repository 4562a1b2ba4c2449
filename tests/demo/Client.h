// A game reduced to its requests: signs what it sends and believes only signed answers.
#pragma once

#include <gtest/gtest.h>
#include <httplib.h>

#include "demo/server/Server.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

using engine::Json;
using engine::ReadFile;

struct Reply {
    int status = 0;  // 0: the connection broke
    Json body;
    bool isSigned = false;

    const Json& operator[](std::string_view name) const { return body[name]; }
    const std::string& Error() const { return status >= 400 ? body["type"].Text() : none; }
    static inline const std::string none;
};

// Waits longer than the usual five seconds: on a busy machine answers come late.
struct Connection : httplib::Client {
    explicit Connection(const demo::Server& server) : httplib::Client(server.Address()) {
        set_read_timeout(60);
        set_tcp_nodelay(true);
    }
};

class Client {
  public:
    explicit Client(const demo::Server& server) : _http(server) {
        auto deployment = engine::ReadJson<Json>(*ReadFile(server.DeploymentFile()));
        _key = *engine::FromHex(deployment["requestKey"].Text());
        auto mask = *engine::FromHex(deployment["requestKeyMask"].Text());
        for (size_t i = 0; i < _key.size(); ++i) _key[i] ^= mask[i];
        _answerKey = engine::RsaKey::FromPublic(*engine::FromHex(deployment["responseKeyModulus"].Text()),
                                                *engine::FromHex(deployment["responseKeyExponent"].Text()));
    }

    // `body` is JSON with ' for ".
    Reply Send(const std::string& method, const std::string& path, std::string body = "{}") {
        std::replace(body.begin(), body.end(), '\'', '"');
        messageId = engine::ToHex(engine::RandomBytes(16));
        return Resend(method, path, body);
    }
    Reply Get(const std::string& path) { return Send("GET", path); }
    Reply Post(const std::string& path, const std::string& body = "{}") { return Send("POST", path, body); }

    // The same message again, as after a broken connection.
    Reply Resend(const std::string& method, const std::string& path, const std::string& body) {
        httplib::Request request;
        request.method = method;
        request.path = "/" + path;
        request.headers = {{"X-ZOLTA-Message-ID", messageId}};
        if (!accessToken.empty()) request.headers.emplace("Authorization", "Bearer " + accessToken);
        if (method == "POST" || method == "PUT") {
            auto salt = engine::RandomBytes(32);
            request.body = body;
            request.headers.emplace("X-ZOLTA-Request-IV", engine::ToBase64(salt));
            request.headers.emplace("X-ZOLTA-Request-Hash", engine::ToHex(engine::HmacSha256(_key, salt + body)));
        }
        auto result = _http.send(request);
        if (!result) return {};
        auto signature = engine::FromBase64(result->get_header_value("X-ZOLTA-Response-Signature")).value_or("");
        Reply reply{.status = result->status, .body = {}, .isSigned = _answerKey->Verify(result->body, signature)};
        try {
            reply.body = engine::ReadJson<Json>(result->body);
        } catch (const engine::JsonError&) {
        }
        return reply;
    }

    void Create() {
        auto reply = Post("api/createplayer");
        id = reply["id"].UInt();
        token = reply["token"].Text();
    }
    Reply Login() {
        auto reply = Post("api/login", "{'id': " + std::to_string(id) + ", 'token': '" + token + "'}");
        accessToken = reply["accessToken"].Text();
        return reply;
    }
    Json Me() { return Get("api/players/me").body; }
    int64_t Owns(const std::string& item) {
        auto me = Me();
        for (auto& entry : me["items"].Items())
            if (entry["itemId"].Text() == item) return entry["count"].Int();
        return 0;
    }

    uint64_t id = 0;
    std::string token, accessToken, messageId;

  private:
    Connection _http;
    std::string _key;
    std::optional<engine::RsaKey> _answerKey;
};

// The entry of a list whose member has this text; null when there is none.
inline const Json& Find(const Json& list, std::string_view member, std::string_view value) {
    static const Json none;
    for (auto& entry : list.Items())
        if (entry[member].Text() == value) return entry;
    return none;
}

class ServerTest : public testing::Test {
  protected:
    ServerTest() {
        std::filesystem::remove_all(_folder);
        Restart();
    }
    ~ServerTest() override { _server.reset(), std::filesystem::remove_all(_folder); }

    void Restart() {
        _server.reset();
        _server = std::make_unique<demo::Server>(
            demo::Server::Options{.data = _folder, .content = BUILD_DIR "/content", .clock = [this] { return Now(); }});
        _server->Start();
    }
    // Files are dated by a clock that ticks slowly: what is written from now on is later than all that was.
    void StopForAWhile() {
        _server.reset();
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    // Leaves the files as they are while it runs.
    void Kill() {
        const std::filesystem::path left = _folder.string() + "-left";
        std::filesystem::copy(_folder, left, std::filesystem::copy_options::recursive);
        _server.reset();
        std::filesystem::remove_all(_folder);
        std::filesystem::rename(left, _folder);
    }
    Client Player() {
        Client client(*_server);
        client.Create();
        client.Login();
        return client;
    }
    // The player on another device, or after the server's restart.
    Client Again(const Client& player) {
        Client client(*_server);
        client.id = player.id, client.token = player.token;
        client.Login();
        return client;
    }
    // A server's day that no test crosses by accident.
    engine::DateTime Now() const { return engine::DateTime::Local(2026, 5, 13, 12) + _later; }

    std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / ("vantrel-server-" + std::to_string(getpid()));
    std::chrono::hours _later{0};
    std::unique_ptr<demo::Server> _server;
};
