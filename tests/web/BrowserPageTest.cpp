// Real pages in the real browser, from a small server on this machine.
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

#include "engine/core/World.h"
#include "engine/device/DeviceCalls.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/web/BrowserPage.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

struct BrowserPageTest : testing::Test {
    static constexpr int width = 400, height = 600;

    httplib::Server server;
    std::string host;
    std::mutex mutex;
    std::vector<std::string> asked;  // of the server
    std::thread thread;

    World world;
    std::unique_ptr<WebPage> page;
    std::vector<std::string> said;  // by the page
    bool isTyping = false;

    BrowserPageTest() {
        DeviceCalls::Clear();
        // Each link is a row of 100 pixels.
        Serve("/",
              "<style>body{margin:0;background:#0000ff}a{display:block;height:100px;background:#ff0000}</style>"
              "<a href='/next' target=_blank></a><a href='vantrel://done?code=7'></a><a href='/sign'></a><a "
              "href='/refused'></a>"
              "<form action='/search'><input name=q "
              "style='width:100%;height:100px;border:0;font-size:50px'></form>");
        Serve("/next", "<body style='background:#00ff00;height:5000px'><div style='height:300px;background:#ffffff'>");
        Serve("/refused", "");
        Serve("/search", "");
        Serve("/endless", "");
        server.Get("/sign", [](const httplib::Request&, httplib::Response& answer) {
            answer.set_redirect("vantrel://signed?code=8");
        });
        server.Get("/broken", [](const httplib::Request&, httplib::Response& answer) {
            answer.set_header("Connection", "close");
            answer.set_content_provider(1000, "text/html", [](size_t, size_t, httplib::DataSink&) { return false; });
        });
        server.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response&) {
            const std::lock_guard lock(mutex);
            asked.push_back(request.target);
            return httplib::Server::HandlerResponse::Unhandled;
        });
        host = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { server.listen_after_bind(); });

        BrowserPage::Install();
        page = WebPage::Create();
        page->ownSchemes = {"vantrel"};
        page->Finished.Subscribe([this](int status, const std::string& url) {
            said.push_back(std::to_string(status) + " " + (url.starts_with(host) ? url.substr(host.size()) : url));
        });
        page->Failed.Subscribe([this](int, const std::string&) { said.push_back("failed"); });
        page->Message.Subscribe(
            [this](const WebMessage& message) { said.push_back(message.path + " " + message.arguments.at("code")); });
        page->Typing.Subscribe([this](bool now) { isTyping = now; });
        page->Resize(width, height, 1);
    }
    ~BrowserPageTest() override {
        page = nullptr;
        server.stop();
        thread.join();
        WebPage::create = nullptr;
    }

    void Serve(const char* path, std::string body) {
        server.Get(
            path,
            [body = "<!doctype html><meta charset=utf-8><meta name=viewport content='width=device-width'>" + body](
                const httplib::Request&, httplib::Response& answer) { answer.set_content(body, "text/html"); });
    }
    std::vector<std::string> Asked() {
        const std::lock_guard lock(mutex);
        return asked;
    }

    bool Wait(const std::function<bool()>& condition) {
        for (int i = 0; i < 12000; ++i) {  // two minutes: on a busy machine the browser starts slowly
            world.Step(0.01f);
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return false;
    }
    bool WaitSaid(const std::string& what) {
        return Wait([&] { return std::find(said.begin(), said.end(), what) != said.end(); });
    }
    // The colour of a pixel, counted from the upper edge.
    int ColorAt(int y) {
        if (!page->Picture()) return -1;
        const Image image = page->Picture()->Read();
        if (image.height <= y) return -1;
        const uint8_t* pixel = image.At(200, image.height - 1 - y);
        return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
    }
    bool WaitColor(int y, int color) {
        return Wait([&] { return ColorAt(y) == color; });
    }
    void Finger(InputEvent::Kind kind, float y) {
        page->Handle({.kind = kind, .time = world.time.now, .position = {200, height - y}});
        world.Step(0.01f);
    }
    void Tap(float y) {
        Finger(InputEvent::FingerDown, y);
        Finger(InputEvent::FingerUp, y);
    }
    void DragUp() {
        Finger(InputEvent::FingerDown, 500);
        for (float y = 480; y >= 100; y -= 20) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));  // pages don't follow one that is there at once
            Finger(InputEvent::FingerMove, y);
        }
        Finger(InputEvent::FingerUp, 100);
    }
    // A page that is still arriving may miss a finger.
    void Open(const std::string& path) {
        page->Load(host + path);
        ASSERT_TRUE(WaitSaid("200 " + path));
    }
};

TEST_F(BrowserPageTest, DrawsPagesAndScrollsThem) {
    Open("/");
    EXPECT_EQ(ColorAt(50), 0xff0000);  // has come means: is to be seen
    EXPECT_EQ(ColorAt(590), 0x0000ff);
    page->Resize(200, 300, 0.5f);
    EXPECT_TRUE(Wait([&] { return page->Picture()->Size() == Vec2(200, 300); }));
    page->Resize(width, height, 1);

    ASSERT_TRUE(WaitColor(590, 0x0000ff));
    Tap(50);
    ASSERT_TRUE(WaitSaid("200 /next"));
    EXPECT_EQ(ColorAt(50), 0xffffff);
    // Once more when the busy page has missed it, as a person would.
    EXPECT_TRUE(Wait([&] { return DragUp(), ColorAt(50) == 0x00ff00; }));
    EXPECT_TRUE(Wait([&] {
        page->Handle({.kind = InputEvent::Wheel, .position = {200, 300}, .wheel = {0, 100}});
        return ColorAt(50) == 0xffffff;
    }));
}

TEST_F(BrowserPageTest, AsksTheGameWhereLinksLead) {
    page->shouldLoad = [&](const std::string& address) { return !address.ends_with("refused"); };
    Open("/");
    Tap(150);
    EXPECT_TRUE(WaitSaid("done 7"));
    Tap(350);  // refused
    Tap(250);
    EXPECT_TRUE(WaitSaid("signed 8"));  // by way of the server
    page->opensLinksOutside = true;
    Tap(50);
    EXPECT_TRUE(Wait([] { return !DeviceCalls::Of("browser").empty(); }));
    EXPECT_THAT(DeviceCalls::Of("browser"), ElementsAre(host + "/next"));
    EXPECT_THAT(Asked(), Not(Contains("/refused")));
    EXPECT_THAT(Asked(), Not(Contains("/next")));
}

TEST_F(BrowserPageTest, TakesWhatIsTyped) {
    page->opensLinksOutside = true;  // forms stay
    Open("/");
    Tap(450);
    ASSERT_TRUE(Wait([&] { return isTyping; }));
    page->Handle({.kind = InputEvent::Composition, .text = "に"});
    page->Handle({.kind = InputEvent::Text, .text = "日x"});
    page->Handle({.kind = InputEvent::KeyDown, .key = Key::Backspace});
    page->Handle({.kind = InputEvent::Text, .text = "1"});
    page->Handle({.kind = InputEvent::KeyDown, .key = Key::Enter});
    EXPECT_TRUE(WaitSaid("200 /search?q=%E6%97%A51"));
}

TEST_F(BrowserPageTest, TellsWhatWentWrong) {
    page->Load(host + "/missing");
    EXPECT_TRUE(WaitSaid("404 /missing"));
    const std::string nobodyIsThere = "http://127.0.0.1:2/", forbidden = "http://127.0.0.1:1/";
    for (const std::string& address : {nobodyIsThere, forbidden, host + "/broken"}) {
        said.clear();
        page->Load(address);
        EXPECT_TRUE(WaitSaid("failed")) << address;
        EXPECT_EQ(said.size(), 1u) << address;
    }
}

TEST_F(BrowserPageTest, CanBeClosedAtAnyTime) {
    page->Load(host + "/next");
    ASSERT_TRUE(Wait([&] { return !Asked().empty(); }));
    page = WebPage::Create();
    page->Load(host + "/next");
    page = nullptr;
    world.Step(0.01f);
}
