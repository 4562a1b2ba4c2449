// Short examples of the engine's headers, within as much as they need to build.

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/data/Binary.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Json.h"
#include "engine/motion/Tween.h"
#include "engine/net/Http.h"
#include "engine/render/Material.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"
#include "game/ShaderPropertyIds.h"
#include "game/play/StageData.h"
#include "game/sound/SoundController.h"

using namespace game;

namespace fields {
using namespace engine;

struct Song {
    std::string id;
    int level = 1;
    FIELDS(Song, (), id, level)
};

class View : public Component {
    Ref<Button> _close;
    FIELDS(View, (), _close)
};

}  // namespace fields

struct Song {
    std::string id;
    int level = 1;
    std::optional<std::string> title;
    FIELDS(Song, (), id, level, title)
};

Song Read(const std::string& text) {
    Song song = ReadJson<Song>(text, "song.json");
    return song;
}

std::string Write(const Song& song) {
    std::string text = WriteJson(song);
    return text;
}

struct Home {
    Inject<SoundController> sound;
};

void Provide(Container& services, SoundAssetManager* soundAssets) { services.BindInstance(*soundAssets); }

class Lamp : public Component {
    Ref<Graphic> _light;

    Routine Blink() {
        for (;;) {
            _light->SetEnabled(!_light->IsEnabled());
            co_await Seconds(0.5);
        }
    }
    void Wake() override { StartRoutine(Blink()); }
};

struct Question : Tracked {
    struct {
        Task<int> Answer() { co_return 1; }
    } dialog;
    bool blocked = false;

    Task<int> Ask() {
        co_await Delay(500);
        co_await Until([&] { return !blocked; });
        co_return co_await dialog.Answer();
    }
};

struct Mover : Tracked {
    struct {
        void SetVolume(float now) { volume = now; }
        float volume = 1;
    } source;
    Object *panel, *group;

    Task<> Move(float volume) {
        TweenMove(*panel, {0, 40}, 0.25f).SetEase(Ease::OutBack);
        TweenTo<float>(this, volume, 0.f, 0.5f, [this](float now) { source.SetVolume(now); });
        co_await TweenFade(*group, 0, 0.2f).Finished();
    }
};

Task<> Fetch(Http* http, void (*Use)(const std::string&)) {
    HttpResult answer = co_await http->Send({.url = "https://example.com/list.json", .timeout = 20});
    if (answer.Succeeded()) Use(answer.body);
}

Task<> LoadStage(Content* content) {
    std::shared_ptr<const StageData> stage = co_await content->Load<StageData>("stages/Stage_m001_easy");
}

struct Layer {
    void Write(BinaryWriter& writer) const { writer.WriteText("front"); }
};
void Save(const std::filesystem::path& path, const Layer& layer) {
    BinaryWriter writer;
    writer.WriteInt(1);
    writer.WriteBuffer([&] { layer.Write(writer); });
    WriteFile(path, writer.Take());
}

void Place(TextLayout& layout, const Color& ink) {
    layout.Set("Hello", {.size = 48, .color = ink}, {{0, 0}, {400, 100}});
}

void Light(Material& material, const Color& color) { material.Set(ShaderPropertyIds::RimLightColor, color); }

struct Page : Tracked {
    Ref<ToggleGroup> _tabs;
    std::string chosen;

    void Watch() {
        _tabs->choice.Subscribe(this, [this](const std::string& option) { chosen = option; });
    }
};

void Run(const ScreenOptions& options, float seconds) {
    Screen screen(options);
    World world;
    Ui ui(world);
    for (;;) {
        screen.Update();
        world.Step(seconds);
        screen.Present();
    }
}

TEST(Examples, SayWhatTheyDo) {
    EXPECT_EQ(Write({"m001", 3}), R"({"id":"m001","level":3,"title":null})");
    EXPECT_EQ(Read(R"({"id":"m001"})").level, 1);
    EXPECT_EQ(*Format("{0:#,0} of {1}", 12345, "gold"), "12,345 of gold");
}
