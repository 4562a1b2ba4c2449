#include <gtest/gtest.h>

#include "engine/core/Container.h"

using namespace engine;

namespace {

struct Screens {
    virtual ~Screens() = default;
};
struct Player {
    Inject<Screens> screens;
};
struct AppScreens : Screens {
    Inject<Player> player;
};

}  // namespace

TEST(ContainerTest, ServicesMayNeedEachOtherUnderAnyOfTheirNames) {
    for (const bool playerFirst : {false, true}) {
        Container services;
        services.Bind<Player>();
        services.Bind<AppScreens, Screens>();
        if (playerFirst) services.Get<Player>();
        Screens& screens = services.Get<Screens>();
        EXPECT_EQ(&screens, &services.Get<AppScreens>());
        EXPECT_EQ(services.Get<Player>().screens.Get(), &screens);
        EXPECT_EQ(services.Get<AppScreens>().player.Get(), &services.Get<Player>());
    }
}
