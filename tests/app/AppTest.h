// The shell as players start it, with small screens of its own: "A" and "B" share the scene "Bar", "P" and
// "Q" are popups above them.
#pragma once

#include <gmock/gmock.h>

#include "engine/audio/Audio.h"
#include "engine/data/Files.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/app/DialogSystem.h"
#include "game/app/InputBlocker.h"
#include "game/app/M00_01View.h"
#include "game/app/SceneView.h"
#include "game/play/LiveSessionRecord.h"
#include "tests/server/Await.h"

namespace game {

using Log = std::vector<std::string>;

class ScreenContext;

class AppTest : public testing::Test {
  protected:
    std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / ("vantrel-app-" + std::to_string(getpid()));
    World _world;
    Ui _ui{_world};
    std::map<std::string, std::string> _scenes;  // by name; others come from their files

    AppTest() {
        SetDataFolder(_folder);
        PlayerPrefsKeys::Open();
        _world.buildScene = [this](Scene& scene) {
            const auto found = _scenes.find(scene.Name());
            if (found == _scenes.end()) BuildScene(scene);
            else BuildObject(found->second, scene);
        };
        _world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        _world.services.Bind<LiveSessionRecord>();
        Installer::InstallAll(_world.services);
        Get<SceneGroupAsset>().SetGroups({{"A", 0, {"Bar", "A"}},
                                          {"B", 0, {"Bar", "B"}},
                                          {"P", 1, {"P"}},
                                          {"Q", 1, {"Q"}},
                                          {"M00_02", 0, {"M00_02"}},
                                          {"M01_01", 0, {"M01_01"}}});
    }
    ~AppTest() override {
        SetDataFolder({});
        std::filesystem::remove_all(_folder);
    }

    template <class T>
    T& Get() {
        return _world.services.Get<T>();
    }
    ScreenPresenter& screens() { return Get<ScreenPresenter>(); }
    ScreenContext& context() { return Get<ScreenContext>(); }
    template <class T>
    T& Shared() {
        return Get<SharedValues>().Of<T>();
    }
    bool IsSeen(std::string_view object) { return _world.FindByName(object); }

    // The root scene with its start, up to the first screen.
    void Start(const char* first = "A") {
        M00_01View::firstScreen = SceneId(first);
        Task<Ref<Scene>> root = _world.LoadScene("M00_01");
        ASSERT_TRUE(StepUntil([&] { return screens().IsCurrentScene(SceneId(first)) && screens().CanInput(); }));
        Pictures::Finish();  // they arrive when a frame is drawn, which nobody does here
    }
    void Seconds(double seconds) {
        for (const double end = _world.time.now + seconds; _world.time.now < end - 0.001;) _world.Step(1 / 60.f);
    }
    void PressBack() {
        _ui.Simulate({.kind = InputEvent::KeyDown, .key = Key::Escape});
        _world.Step(1 / 60.f);
    }
};

}  // namespace game
