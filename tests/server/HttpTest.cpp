#include "engine/net/Http.h"

#include <httplib.h>

#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"

using namespace engine;
using Outcome = HttpResult::Outcome;

namespace {

class HttpTest : public testing::Test {
  protected:
    World _world;
    Http _http;
};

}  // namespace

TEST_F(HttpTest, SendsExactlyWhatItIsTold) {
    LocalServer server([](auto&) { return LocalServer::Answer{"{}", 200, {{"X-Made-Up", "yes"}}}; });
    std::string body("{\"a\":\"\0\"}", 9);
    for (auto method : {HttpMethod::Get, HttpMethod::Post, HttpMethod::Put, HttpMethod::Delete}) {
        HttpRequest request{.url = server.Url("/a?b=c"), .method = method, .headers = {{"X-One", "1"}}};
        if (method == HttpMethod::Post || method == HttpMethod::Put) request.body = body;
        HttpResult result = Await(_http.Send(request));
        EXPECT_EQ(result.body, "{}");
        EXPECT_EQ(*result.Header("x-made-up"), "yes");
    }
    auto calls = server.Calls();
    ASSERT_EQ(calls.size(), 4u);
    const char* methods[] = {"GET", "POST", "PUT", "DELETE"};
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_EQ(calls[i].method, methods[i]);
        EXPECT_EQ(calls[i].path, "/a?b=c");
        EXPECT_EQ(calls[i].body, i == 1 || i == 2 ? body : "");
        EXPECT_EQ(calls[i].headers.at("x-one"), "1");
        EXPECT_EQ(calls[i].headers.count("accept-encoding"), i == 3 ? 0u : 1u);
        EXPECT_EQ(calls[i].headers.count("expect"), 0u);
    }
}

TEST_F(HttpTest, TellsFailuresApart) {
    LocalServer server([](const LocalServer::Call& call) -> LocalServer::Answer {
        if (call.path == "/error") return {"{\"type\":\"X\"}", 503};
        if (call.path == "/moved") return {"", 302, {{"Location", "/error"}}};
        if (call.path == "/cut") return {.body = std::string(100000, 'x'), .cutInHalf = true};
        if (call.path == "/slow") return {.delay = 700};
        return {.body = "not packed", .headers = {{"Content-Encoding", "gzip"}}};
    });
    auto get = [&](std::string path) {
        return Await(_http.Send({.url = server.Url(path), .timeout = path == "/slow" ? 0.3 : 0}));
    };

    HttpResult error = get("/error");
    EXPECT_EQ(error.outcome, Outcome::Protocol);
    EXPECT_EQ(error.status, 503);
    EXPECT_EQ(error.body, "{\"type\":\"X\"}");
    EXPECT_EQ(get("/moved").status, 302);

    for (auto* path : {"/cut", "/slow"}) {
        HttpResult result = get(path);
        EXPECT_EQ(result.outcome, Outcome::Connection) << path;
        EXPECT_EQ(result.status, 0);
        EXPECT_EQ(result.body, "");
    }
    EXPECT_EQ(get("/packed").outcome, Outcome::Data);
    EXPECT_EQ(Await(_http.Send({.url = "http://127.0.0.1:1/"})).outcome, Outcome::Connection);
    // Somebody picks up and never says a word.
    httplib::Server silent;
    std::string silence = "https://127.0.0.1:" + std::to_string(silent.bind_to_any_port("127.0.0.1"));
    EXPECT_EQ(Await(_http.Send({.url = silence, .stallTimeout = 0.1})).outcome, Outcome::Connection);
}

TEST_F(HttpTest, AnAbortedExchangeEndsSoon) {
    std::atomic<bool> mayAnswer = false;
    LocalServer server([&](auto&) { return mayAnswer.wait(false), LocalServer::Answer(); });
    const auto endsSoon = [&] {
        const size_t calls = server.Calls().size();
        const auto exchange = _http.Start({.url = server.Url("/")});
        StepUntil([&] { return server.Calls().size() > calls; });
        // The network sleeps for a second by now, unless it is woken.
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        const auto start = std::chrono::steady_clock::now();
        exchange->Abort();
        EXPECT_TRUE(StepUntil([&] { return exchange->finished.IsDone(); }));
        EXPECT_EQ(exchange->result.outcome, Outcome::Connection);
        EXPECT_FALSE(_http.IsBusy());
        return std::chrono::steady_clock::now() - start < std::chrono::milliseconds(400);
    };
    EXPECT_TRUE(endsSoon() || endsSoon() || endsSoon());  // on a busy machine not always
    mayAnswer = true;
    mayAnswer.notify_all();
}

TEST(HttpAddress, OnlyThisMachineIsReachedInTheClear) {
    for (auto* url : {"https://example.com/a", "http://127.0.0.1:80/", "http://localhost", "http://[::1]:5/"})
        EXPECT_TRUE(IsSafeAddress(url)) << url;
    for (auto* url : {"http://example.com", "http://127.0.0.1@example.com/", "http://localhost.example.com",
                      "example.com", "file:///etc/passwd", "ftp://127.0.0.1/", ""})
        EXPECT_FALSE(IsSafeAddress(url)) << url;
}
