// A new player, for tours that don't begin with the first start itself:
//
//   newcomer               # has just finished the first run
//   newcomer 400           # has left it after this step
//   open M03_01            # goes on with this player
//
// Everything is said to the server as the screens of the first run would say it.
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/app/GraphicsOption.h"
#include "game/menu/account/TermsOfServiceModel.h"
#include "game/player/TutorialApiService.h"
#include "game/player/TutorialService.h"
#include "main/screens/ScreenOpener.h"

namespace game {

namespace {

constexpr int nameStep = 300, cardStep = 800, drawStep = 900;

Task<> BecomeNewcomer(Container& services, int step) {
    const auto expect = [](bool success) {
        if (!success) throw std::runtime_error("the server has refused the newcomer");
    };
    ScreenPresenter& screens = services.Get<ScreenPresenter>();
    const auto hasBegun = [&screens] {
        const SceneId screen = screens.GetCurrentSceneId();
        return !screen.IsNone() && screen != "M01_03" && screens.CanInput();
    };
    co_await Until(hasBegun);

    SessionService& session = services.Get<SessionService>();
    if (session.GetPlayerId() != 0) session.ClearAccount();
    services.Get<GraphicsOption>().ResetToDefaults();
    expect(co_await session.StartAsync());
    services.Get<TermsOfServiceModel>().SaveAcceptedTermsVersion(true);
    expect(co_await session.LoginAsync());
    expect(co_await services.Get<PlayerDataService>().RefreshPlayerAsync());

    TutorialApiService& firstRun = services.Get<TutorialApiService>();
    const auto favourite = services.Get<MasterSubSystem>().characters.GetById("c001");
    if (step >= nameStep) expect(co_await firstRun.InitNameAsync("Newcomer"));
    if (step >= cardStep) expect(co_await firstRun.ReceiveTutorialCardAsync(favourite->tutorial_card_id));
    if (step == drawStep) expect(co_await firstRun.PlayTutorialGachaAsync());
    expect(co_await services.Get<TutorialService>().AdvanceTutorialStep(step));
    services.Get<ScreenOpener>().makePlayer = nullptr;
}

const Installer installer([](Container& services) {
    Tour::AddVerb("newcomer", [&services](const Tour::Words& words) {
        return BecomeNewcomer(services, words.empty() ? TutorialService::lastStep : std::stoi(words[0]));
    });
});

}  // namespace

}  // namespace game
