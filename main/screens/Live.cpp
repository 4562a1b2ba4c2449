// The play of a song and what comes after it. For tours:
//
//   song m001 Level_2      # begins a play of this song without the menus
#include "engine/core/FieldText.h"
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/menu/live/LiveStartModel.h"
#include "game/play/screens/G91_02Model.h"
#include "main/screens/ScreenOpener.h"

namespace game {

namespace {

Task<> ChooseSong(Container& services) {
    const LiveSessionRecord& live = services.Get<LiveSessionRecord>();
    const std::string song = live.musicId.empty() ? "m001" : live.musicId;
    const GameLevel level = live.musicId.empty() ? GameLevel::Level_2 : live.gameLevel;
    MusicSelectService& music = services.Get<MusicSelectService>();
    if (const std::string lock = music.GetLockText(song, level); !lock.empty())
        throw std::runtime_error(song + " is locked at this level: " + lock);
    if (!music.SetLiveMusic("M03_01", song, level)) throw std::runtime_error(song + " can't be played at this level");
    return {};
}

Task<> BeginLive(Container& services) {
    co_await ChooseSong(services);
    LiveStartModel& live = services.Get<LiveStartModel>();
    bool hasBegun = co_await live.EnsureSupporterAsync();
    live.PrepareScreen();
    live.RefreshDeck();
    hasBegun = hasBegun && co_await live.PrepareLiveAsync();
    if (!hasBegun) throw std::runtime_error("the live can't begin");
}

// A good play, but not a perfect one.
void FillIn(LiveSessionRecord& live) {
    live.missCount = 2;
    live.badCount = 1;
    live.goodCount = 4;
    live.greatCount = live.maxCombo / 8;
    live.perfectCount = live.maxCombo - live.greatCount - live.goodCount - live.badCount - live.missCount;
    live.playMaxCombo = live.maxCombo * 3 / 4;
    live.score = live.baseScore = live.highScore + 12'340;
    live.musicBonusScore = live.score * live.songBonusRate / 1000;
    live.missionBonusScore = live.score * live.missionBonusRate / 1000;
    live.rank = GameRank::A;
    live.playTime = 70'000;
}

Task<> EndLive(Container& services, std::string song) {
    LiveSessionRecord& live = services.Get<LiveSessionRecord>();
    live.musicId = std::move(song);
    live.gameLevel = GameLevel::Level_2;
    co_await BeginLive(services);
    FillIn(live);
}

// What stands in front of a play stays there only when the play stands still.
Task<> PauseLive(Container& services) {
    G91_02Model& model = services.Get<G91_02Model>();
    const auto isPlaying = [&model] { return model.play && model.play->State() == InGameState::Play; };
    co_await Until(isPlaying);
    FillIn(model.Record());
    model.play->Pause();
    const auto isPaused = [&model] { return model.IsCurrentScene("G03_03") && model.CanInput(); };
    co_await Until(isPaused);
}

// The server has paid, as when the screens after the first result open.
Task<> FinishLive(Container& services, std::string song) {
    co_await EndLive(services, std::move(song));
    co_await services.Get<LiveApiService>().FinishLiveAsync();
}

Task<> MarkCalibration(Container& services) {
    services.Get<LiveSessionRecord>().IsOptionPreview = true;
    return {};
}

const ScreenSetup setups[] = {{"G91_02", {.prepare = BeginLive}},
                              {"G03_03", {.above = "G91_02", .prepare = PauseLive}},
                              {"G03_04", {.above = "G91_02", .prepare = PauseLive}},
                              {"G03_05", {.above = "G91_02", .prepare = PauseLive}},
                              {"G03_06", {.above = "G91_02", .prepare = PauseLive}},
                              {"G03_07", {.above = "G91_02", .prepare = PauseLive}},
                              {"G03_08", {.above = "G91_02"}},
                              // A song with rewards that are still to be earned.
                              {"M03_02", {.prepare = [](Container& all) { return EndLive(all, "m003"); }}},
                              {"M03_03", {.prepare = [](Container& all) { return FinishLive(all, "m003"); }}},
                              {"M03_05", {.prepare = ChooseSong}},
                              {"M03_06", {.prepare = ChooseSong}},
                              {"M03_07", {.above = "M03_05"}},
                              {"M03_10", {.above = "M03_05"}},
                              {"M03_11", {.prepare = [](Container& all) { return FinishLive(all, "m002"); }}},
                              {"M03_17", {.above = "M03_05"}},
                              {"M03_21", {.prepare = [](Container& all) { return FinishLive(all, "m001"); }}},
                              {"M20_04", {.prepare = MarkCalibration}}};

const Installer installer([](Container& services) {
    Tour::AddVerb("song", [&services](const Tour::Words& words) {
        LiveSessionRecord& live = services.Get<LiveSessionRecord>();
        live = {};
        live.musicId = words.at(0);
        engine::ReadText(live.gameLevel, words.at(1));
        return services.Get<ScreenOpener>().Open("G91_02");
    });
});

}  // namespace

}  // namespace game
