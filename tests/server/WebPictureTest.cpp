#include "game/menu/parts/WebPicture.h"

#include "engine/net/Http.h"
#include "engine/render/Image.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"

using namespace game;

namespace {

// "/7" is a picture 7 pixels wide, "/slow/7" one that takes its time, "/7/large" one that never ends.
LocalServer::Answer Draw(const LocalServer::Call& call) {
    const size_t digit = call.path.find_first_of("123456789");
    if (digit == std::string::npos) return {.body = "<html>Sold out</html>"};
    LocalServer::Answer answer{.body = Image(call.path[digit] - '0', 1).EncodePng()};
    if (call.path.starts_with("/slow")) answer.delay = 200;
    if (call.path.ends_with("/large")) answer.body.resize(9 << 20);
    return answer;
}

class WebPictureTest : public testing::Test {
  protected:
    World _world;
    Ui _ui{_world};
    LocalServer _server{Draw};

    WebPictureTest() {
        _world.services.Bind<Http>();
        _world.services.Bind<WebPictures>();
    }
    WebPicture& Build() {
        return *BuildObject("<Canvas><Picture add='WebPicture'/></Canvas>", _world.CreateScene("News"))
                    .GetInChildren<WebPicture>()
                    .front();
    }
    static float WidthOf(const WebPicture& picture) {
        const SpritePtr sprite = picture.GetObject().Get<Picture>()->GetSprite();
        return sprite ? sprite->size.x : 0;
    }
};

}  // namespace

TEST_F(WebPictureTest, ALatePictureNeverReplacesTheRightOne) {
    WebPicture& picture = Build();
    Task<> late = picture.Show(_server.Url("/slow/3"));
    Await(picture.Show(_server.Url("/5")));
    EXPECT_EQ(WidthOf(picture), 5);
    Await(std::move(late));
    EXPECT_EQ(WidthOf(picture), 5);

    late = picture.Show(_server.Url("/slow/4"));
    Await(picture.Show(""));
    Await(std::move(late));
    EXPECT_EQ(WidthOf(picture), 0);
}

TEST_F(WebPictureTest, EachIsFetchedOnceAndFailuresAreTriedAgain) {
    WebPicture &first = Build(), &second = Build();
    Task<> both = first.Show(_server.Url("/slow/3"));
    Await(second.Show(_server.Url("/slow/3")));
    Await(std::move(both));
    EXPECT_EQ(WidthOf(first) + WidthOf(second), 6);
    EXPECT_EQ(_server.Calls().size(), 1u);

    testing::internal::CaptureStderr();
    for (const char* path : {"/notice.html", "/3/large"}) {
        for (int round = 0; round < 2; ++round) Await(first.Show(_server.Url(path)));
        EXPECT_EQ(WidthOf(first), 0) << path;
    }
    testing::internal::GetCapturedStderr();
    EXPECT_EQ(_server.Calls().size(), 5u);
}
