#include "main/Program.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "engine/core/Assets.h"
#include "engine/core/Chance.h"
#include "engine/core/Log.h"
#include "engine/core/SteadySeconds.h"
#include "engine/core/Workers.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "engine/device/Adverts.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/web/BrowserPage.h"
#include "game/GameUtility.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/app/M00_01View.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/stories/StoryLaunch.h"
#include "game/play/screens/G91_02Model.h"
#include "game/sound/SoundController.h"
#include "main/SponsorClip.h"
#include "main/screens/ScreenOpener.h"

using namespace engine;
namespace fs = std::filesystem;
using namespace std::chrono_literals;

namespace {

constexpr float headlessFrame = 1 / 60.f;
constexpr double longestFrame = 0.1;  // a hitch must not skip whole movements

ScreenOptions ScreenFor(const Options& options) {
    ScreenOptions screen;
    screen.width = options.width;
    screen.height = options.height;
    screen.headless = options.headless;
    screen.drawsFine = options.fine;
    screen.takesPictures = !options.tour.empty();
    return screen;
}

fs::path DataFolderFor(const Options& options) {
    if (!options.data.empty()) SetDataFolder(options.data);
    if (!options.server.empty()) {
        game::RuntimeBuildConfig::Load(options.server);
        // Players belong to the server that has made them. Its key tells it from others.
        const std::string key = Sha256(game::RuntimeBuildConfig::Instance().responseKeyModulus);
        SetDataFolder(DataFolder() / ("server-" + ToHex(key).substr(0, 8)));
    }
    return DataFolder();
}

// Beside the window: at its first start the server makes a key, which takes longer than all that comes before the title.
std::future<std::unique_ptr<demo::Server>> StartDemoServer(const Options& options) {
    return std::async(std::launch::async, [&options] {
        auto server = std::make_unique<demo::Server>(demo::Server::Options{
            .data = DataFolder() / "demo-server",
            .content = RootFolder() / "build/content",
            .clock = [later = std::chrono::days(options.days)] { return DateTime::Now() + later; },
            .seed = options.seed});
        server->Start();
        return server;
    });
}

// A sound server that doesn't answer would keep the process for half a minute or longer. The process ends all the same,
// and destroys nothing that the sound thread may still use.
void CloseAudio(Audio* audio) {
    if (audio->End()) return delete audio;
    const auto leave = [](int status, void*) {
        std::fflush(nullptr);
        std::_Exit(status);
    };
    on_exit(leave, nullptr);
}

}  // namespace

Program::Program(const Options& options)
    : _options(options),
      _dataFolder(DataFolderFor(options)),
      _startingServer(options.server.empty() ? StartDemoServer(options) : decltype(_startingServer)()),
      _screen(ScreenFor(options)),
      _ui(_world) {
    if (_options.seed) SeedChance(*_options.seed);
    // The title asks for the server itself. Whoever looks for mistakes hears of a wrong option before anything moves.
    const bool canWait = options.scene.empty() && options.faults.empty();
    if (options.server.empty() && !canWait) TakeDemoServer();
    game::PlayerPrefsKeys::Open();
    _world.buildScene = BuildScene;
    BrowserPage::Install();
    InputField::readClipboard = Device::Clipboard;
    BindServices();
    Begin();
}

Program::~Program() = default;

Task<> Program::AwaitDemoServer() {
    if (!_startingServer.valid()) _startingServer = StartDemoServer(_options);
    if (_options.headless) _startingServer.wait();  // frames cost no time there: it would be thousands of them
    co_await Until(
        [this] { return !_startingServer.valid() || _startingServer.wait_for(0s) == std::future_status::ready; });
    if (_startingServer.valid()) TakeDemoServer();  // nobody else has done so meanwhile
}

void Program::TakeDemoServer() {
    try {
        _demoServer = _startingServer.get();
    } catch (const std::exception& error) {  // a full disk, for one: the title offers to try again
        LogError("The demo world can't be reached: ", error.what());
        return;
    }
    for (const std::string& fault : _options.faults) _demoServer->SetFault(fault);
    game::RuntimeBuildConfig::Load(_demoServer->DeploymentFile());
}

demo::Server& Program::GetDemoServer() {
    if (_startingServer.valid()) TakeDemoServer();
    if (!_demoServer) throw std::runtime_error("there is no demo server");
    return *_demoServer;
}

std::shared_ptr<Audio> Program::OpenAudio() {
    if (!_options.headless) return {new Audio(Audio::Mode::Device), CloseAudio};
    if (_options.record.empty()) return std::make_shared<Audio>(Audio::Mode::Silent);
    _recording = std::make_unique<Recording>(_options.record);
    return std::make_shared<Audio>(Audio::Mode::Rendered, [this](auto samples) { _recording->Add(samples); });
}

void Program::BindServices() {
    Container& services = _world.services;
    services.BindInstance(_audio = OpenAudio());
    game::Installer::InstallAll(services);

    if (_options.server.empty())
        services.Get<game::GameServiceLocator>().startServer = [this] { return AwaitDemoServer(); };
    services.Get<Adverts>().standIn = SponsorClip::Make;
    game::SoundController& sounds = services.Get<game::SoundController>();
    _ui.playSound = [&sounds](const std::string& cue) {
        const size_t slash = cue.find('/');
        sounds.PlaySe(cue.substr(slash + 1), cue.substr(0, slash));
    };
    game::MasterUtility& texts = services.Get<game::MasterUtility>();
    Text::translate = [&texts](std::string_view key) { return texts.GetText(key); };
}

void Program::Begin() {
    game::ScreenOpener& opener = _world.services.Get<game::ScreenOpener>();
    if (_options.server.empty()) opener.makePlayer = [this] { return GetDemoServer().MakeVeteran(); };
    _world.services.Get<game::SharedValues>().Of<game::StoryLaunch>().file = _options.story;
    _world.services.Get<game::G91_02Model>().isRehearsal = _options.rehearse;
    game::SceneId& first = game::M00_01View::firstScreen;
    if (!_options.scene.empty()) first = game::SceneId(_options.scene);
    if (!ReadAsset("scenes/" + first.Name() + ".xml"))
        throw std::runtime_error("there is no screen " + first.Name() + ": assets/scenes/ holds them all");
    if (!_options.scene.empty() && opener.IsScreen(first)) _opening = opener.Open(first);
    _root = _world.LoadScene("M00_01");
    if (_options.tour.empty()) return;
    const auto text = ReadFile(_options.tour);
    if (!text) throw std::runtime_error("the tour " + _options.tour.string() + " can't be read");
    game::ScreenPresenter& screens = _world.services.Get<game::ScreenPresenter>();
    Tour::AddCondition("screen", [&screens](const Tour::Words& words) {
        const Scene* scene = World::Current().FindScene(words.at(0));
        return scene && screens.IsCurrentScene(game::SceneId(words[0])) && screens.CanInput() && Tour::Shows(*scene);
    });
    // fault lose@api/home*1: from now on, as with --fault
    Tour::AddVerb("fault", [this](const Tour::Words& words) -> Task<> {
        GetDemoServer().SetFault(words.at(0));
        co_return;
    });
    _tour = std::make_unique<Tour>(*text, _options.tour.string(), _options.shots);
    _touring = _tour->Run();
}

int Program::Run() {
    _lastTime = SteadySeconds();
    while (!_screen.WantsToQuit() && !_world.IsQuitting() && !(_tour && _touring.IsDone())) {
        if (_root.HasFailed()) _root.Result();
        if (_opening.HasFailed()) _opening.Result();
        _screen.Update();
        _world.SetFocus(_screen.HasFocus());
        // As on a phone, where a game that isn't in front sleeps.
        _world.SetPaused(_screen.IsPaused() || !_screen.HasFocus());
        if (_options.headless) StepHeadless();
        else StepWindow();
    }
    _world.Quit();
    return _tour ? EndTour() : 0;
}

void Program::StepWindow() {
    const double now = SteadySeconds();
    _world.Step(float(std::min(now - _lastTime, longestFrame)));
    _lastTime = now;
    _screen.Present();
}

// Frames cost no time here, so the game would wait thousands of them for an answer from outside, and as many as
// the machine likes for its own threads.
void Program::StepHeadless() {
    Workers::Finish();
    Http& http = _world.services.Get<Http>();
    if (http.IsBusy()) http.WaitForAnswer(20);
    _world.Step(headlessFrame);
    _screen.Present();
}

int Program::EndTour() {
    try {
        if (!_touring.IsDone()) throw std::runtime_error("the game has ended before its tour");
        _touring.Result();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    for (const auto& picture : _tour->Pictures()) std::printf("%s\n", picture.c_str());
    return 0;
}
