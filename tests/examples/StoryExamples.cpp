// Short examples of the headers of stories and artists, within as much as they need to build.

#include <gtest/gtest.h>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/characters/Artist.h"
#include "game/characters/FacialExpression.h"
#include "game/characters/LipsDeformer.h"
#include "game/story/StoryInstaller.h"
#include "game/story/actors/AvatarData.h"
#include "game/story/actors/CanvasFadeTextureStream.h"
#include "game/story/actors/StoryFilm.h"
#include "game/story/files/AssetBundleInfoManager.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/script/AdvCommandWaitBase.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/script/AdvMessageCommand.h"
#include "game/story/script/PavekForAddressableChapterLoad.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"
#include "game/story/stage/effects/CameraOpaqueImageEffect.h"
#include "game/story/stage/effects/CanvasTransition.h"
#include "game/story/text/TextMeshNovelText.h"
#include "game/story/windows/CanvasView.h"
#include "game/story/windows/SystemUi.h"

using namespace game;

// ---- Artists

struct Wave {
    FigureMotion _motion;
    void Do() {
        _motion.SetRest("idle");
        _motion.Play("wave");
        _motion.SetEnd(true);
    }
};

namespace game {
class Greeting : public Component {
    Ref<Artist> _artist;
    Ref<FacialExpression> _expression;
    Ref<LipsDeformer> _lips;
    FIELDS(Greeting, (), _artist)

    void Wake() override {
        _artist->Play("wave");
        _artist->SetFace("smile_04");
        _artist->Speak("One more song?");
    }
    void Speak(SoundSource& voice) {
        _expression->SetExpression("smile_04");
        _lips->Attach([&voice] { return voice.Level(); });
        _lips->Say("One more song?");
    }
};
}  // namespace game

// ---- Files

struct Snow {
    AssetFileReference _picture;
    void Show(const SpritePtr&) {}

    void Find(AssetBundleInfoManager& bundles) {
        bundles.AddAssetBundleInfo("events/snow.png", {"https://example.com/snow.png", "9f86d081"});
    }
    void Load(AssetFileManager& files, AdvGraphicInfo& info) {
        _picture = files.Load(*info.File);
        if (_picture->IsLoaded()) Show(_picture->Texture());
    }
};

void Hold(AssetFileManager& files, const AdvBootSetting& boot) {
    IAssetFile* file = files.GetFileCreateIfMissing(boot.seDirInfo.FileNameToPath("horn_short"));
    AssetFileReference held = files.Load(*file);
}

// ---- The run

namespace game {
class Bell : public Component {
    FIELDS(Bell, ())
    METHODS(Bell, Component, Strike)

    void Strike(AdvMessageCommand* message) {
        message->isWait = true;
        _strokesLeft = message->RowData().ParseCell<int>(AdvColumnName::Arg3);
    }
    int _strokesLeft = 0;
};
}  // namespace game

class Dusk : public AdvCommandWaitBase {
  public:
    Dusk(const StringGridRow& row, Object& lamp) : AdvCommandWaitBase(row), _lamp(lamp) {}
    void OnStart(AdvEngine& engine, EffectEnd end) override {
        _fade = TweenFade(*_lamp, 0, engine.Page().ToSkippedTime(_seconds)).OnComplete(end);
    }
    bool SkipEffect() override { return _fade.Complete(), true; }

  private:
    Ref<Object> _lamp;
    Tween _fade;
    float _seconds = 1;
};

void Read(AdvEngine& engine, World& world, const AdvImportScenarios& scenarios) {
    engine.BootFromExportData(scenarios);
    engine.StartGame();
    while (!engine.IsEndScenario()) world.Step(1 / 60.f);
}

Task<> LoadMore(PavekForAddressableChapterLoad* chapters) {
    chapters->chapterKeyList = {"scenarios/festival_night"};
    co_await chapters->LoadChpater(0);
    if (chapters->DownloadSize() > 0) chapters->DownloadResources();
}

void Look(const StringGridRow& row) {
    const float seconds = row.ParseCellOptional(AdvColumnName::Arg6, 0.2f);
    const std::optional<float> x = row.TryParseCell<float>("X");
    EXPECT_GT(seconds, x);
}

struct Interface : Tracked {
    AdvBacklogManager* log;
    AdvSelectionManager* selections;
    void AddRow(const std::string&, const std::string&) {}
    void ShowLast() {}
    void Restart() {}

    void Listen() {
        for (const auto& record : log->Backlogs()) AddRow(record->MainCharacterNameText(), record->Text());
        log->OnAfterAddData.Subscribe(this, [this](AdvBacklogManager&) { ShowLast(); });
        SystemUi::GetInstance()->OpenDialog("Begin anew?", {{"Yes", [this] { Restart(); }}, {"No"}});
    }
};

void Write(AdvMessageWindowManager& windows) {
    windows.ChangeActiveWindows({"MessageWindow", "Phone"});
    windows.ChangeCurrentWindow("Phone");
    windows.ChangeCurrentWindowText({.text = "On my way.", .nameText = "Riku", .textLength = 0});
}

void Show(const AdvPage& page, TextMeshNovelText& text, Text& name, Object& mark) {
    text.SetNovelTextData(page.TextData(), page.CurrentTextLength());
    name.SetText(page.NameText());
    mark.SetActive(page.IsWaitingForTap());
}

// ---- What is heard and seen

void Hear(SoundManager& sound, IAssetFile& file, IAssetFile& otherFile) {
    sound.PlayBgm(file);
    sound.PlayVoice("Koharu", file);
    sound.PlayVoice("Noa", otherFile, true);
}

void Draw(AdvGraphicManager& graphics, AdvSettingDataManager& settings) {
    AdvGraphicInfoPtr info = settings.Texture().FindGraphicInfoList("bus_day")->Main();
    graphics.BgManager().DrawToDefault(graphics.BgSpriteName, {info, 0.2f});
    if (AdvGraphicObject* object = graphics.FindObject("Koharu")) object->SetPivot({0.5f, 0}, {}, AdvPositionType::SpritePos);
}

void Load() { std::shared_ptr<const AvatarData> avatar = AvatarData::Load("drawn/koharu"); }

void Move(Object& object, AdvSettingDataManager& settings, BinaryWriter& writer, const std::function<void()>& end) {
    AdvAnimationPlayer::Play(object, *settings.Animation().FindData("Hop"), end);
    AdvTweenPlayer::Play(object, {"MoveTo", "x=100 time=0.5", "easeOutBack", ""}, end);
    writer.WriteRectTransform(object.transform);
}

void Cover(CameraOpaqueImageEffect& glass, Object& object, float seconds, Clock clock, const std::function<void()>& end) {
    glass.StartImageEffect({.name = "Blur"}, 0.5f, end);
    CanvasTransition::RuleFadeOut(object, {.RuleName = "clouds"}, seconds, clock, end);
}

// ---- Scenes

TEST(StoryExamples, ScenesBuild) {
    World world;
    Ui ui(world);
    Scene& scene = world.CreateScene("Examples");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject(R"(
      <Canvas>
        <Greeting><Artist field="_artist" model="koharu" dress="school" size="900 1400"/></Greeting>
        <ModelView files="models/koharu.glb, models/koharu_idol.glb" animation="wave" seen="1.1" size="900 1200"/>
        <Object add="AdvCanvasMessageWindowManager"><MessageWindow name="Phone" active="false"/></Object>
        <StoryChoices><StoryChoice name="Small" template="true" field="_templates"/></StoryChoices>
        <Object add="CanvasGroup CanvasViewBgm" CanvasViewBgm.bgm="evening"/>
        <AlignRow focus="0 300" scales="0.4 1" ownFocus="true"/>
        <Text add="CanvasNovelText" CanvasNovelText.kinsokuTop="。、" CanvasNovelText.wordWrapSeparator="-"/>
        <Picture sprite="pictures/background/cafe" add="CanvasLocalizeImage">
          <localizeSprite language="French" sprite="pictures/background/live"/>
        </Picture>
      </Canvas>)",
                scene);
}
