#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/device/Adverts.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceCalls.h"
#include "engine/device/WebPage.h"

using namespace engine;
using testing::ElementsAre;

struct DeviceTest : testing::Test {
    World world;
    DeviceTest() { DeviceCalls::Clear(); }
    void Steps(int count) {
        while (count-- > 0) world.Step(0.1f);
    }
};

TEST_F(DeviceTest, OnlyWebAddressesReachTheBrowser) {
    for (const char* address : {"", "http", "http://", "file:///etc/passwd", "javascript:alert(1)", "--help",
                                "https://a\n--help", "https://a\"b", "ftp://a.example"})
        EXPECT_FALSE(Device::OpenInBrowser(address)) << address;
    EXPECT_TRUE(Device::OpenInBrowser("https://a.example/?q=a b"));
    EXPECT_TRUE(Device::OpenInBrowser("HTTP://b.example;ls"));
    EXPECT_THAT(DeviceCalls::Of("browser"), ElementsAre("https://a.example/?q=a%20b", "HTTP://b.example;ls"));
}

TEST_F(DeviceTest, StaysAwakeUntilTheLastOneLetsGo) {
    {
        const auto first = Device::KeepAwake();
        const auto second = Device::KeepAwake();
    }
    EXPECT_THAT(DeviceCalls::Of("keep awake"), ElementsAre("on", "off"));
}

TEST_F(DeviceTest, ScriptedAdvertsEndInEveryWay) {
    Adverts adverts;
    EXPECT_EQ(adverts.Load("unit").Result().advert, nullptr);
    const std::pair<Adverts::Script, std::string> cases[] = {{Adverts::Script::Rewarded, "rewarded closed "},
                                                             {Adverts::Script::ClosedEarly, "closed "},
                                                             {Adverts::Script::FailsToShow, "failed "}};
    for (const auto& [script, expected] : cases) {
        adverts.script = script;
        std::string said;
        const auto advert = adverts.Load("unit").Result().advert;
        advert->Closed.Subscribe([&] { said += "closed "; });
        advert->Failed.Subscribe([&](const std::string&) { said += "failed "; });
        advert->Show([&] { said += "rewarded "; });
        Steps(12);
        EXPECT_EQ(said, expected);
    }
}

struct WebPageTest : DeviceTest {
    std::vector<std::string> said;
    std::unique_ptr<WebPage> page = WebPage::Create();

    WebPageTest() {
        page->ownSchemes = {"vantrel"};
        page->Started.Subscribe([this](const std::string& url) { said.push_back("started " + url); });
        page->Finished.Subscribe([this](int status, const std::string& url) {
            said.push_back("finished " + std::to_string(status) + " " + url);
        });
        page->Failed.Subscribe([this](int, const std::string& error) { said.push_back("failed " + error); });
        page->Message.Subscribe([this](const WebMessage& message) {
            said.push_back(message.path);
            for (auto& [key, value] : message.arguments) said.push_back(key + "=" + value);
        });
    }
    ~WebPageTest() override { ScriptedWebPage::script = nullptr; }
};

TEST_F(WebPageTest, TellsHowItsLoadsGo) {
    ScriptedWebPage::script = [](const std::string& address) -> ScriptedWebPage::Answer {
        if (address == "https://login") return {.next = "Vantrel://auth/done?code=a%2Bb&state=x+y&empty#end"};
        if (address == "https://broken") return {.error = "no answer"};
        return {.status = 404};
    };
    page->Load("https://login");
    Steps(3);
    EXPECT_THAT(said, ElementsAre("started https://login", "finished 200 https://login", "auth/done", "code=a+b",
                                  "empty=", "state=x y"));
    said.clear();
    page->Load("https://old");  // replaced before it is there
    page->Load("https://broken");
    Steps(3);
    EXPECT_THAT(said, ElementsAre("started https://broken", "failed no answer"));
    said.clear();
    page->Load("file:///etc/passwd");
    EXPECT_THAT(said, ElementsAre("failed this is no address of a web page"));
    said.clear();
    page->Load("https://closed");
    page = nullptr;
    Steps(3);
    EXPECT_TRUE(said.empty());
}

TEST_F(WebPageTest, DecidesWhereLinksOpen) {
    auto& scripted = *ScriptedWebPage::Current();
    std::string refused = "https://refused";
    page->shouldLoad = [&](const std::string& address) { return address != refused; };
    for (const char* link : {"https://refused", "file:///etc/passwd", "https://inside"}) scripted.FollowLink(link);
    page->opensLinksOutside = true;
    scripted.FollowLink("https://outside");
    page->Load("https://direct/a song");
    EXPECT_THAT(DeviceCalls::Of("web page"), ElementsAre("https://inside", "https://direct/a%20song"));
    EXPECT_THAT(DeviceCalls::Of("browser"), ElementsAre("https://outside"));
}
