// What the setting sheets say, from cells to what the stage is told.
#include <gmock/gmock.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/story/StoryInstaller.h"
#include "game/story/settings/AdvSettingDataManager.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class SettingTest : public testing::Test {
  protected:
    SettingTest() {
        StringGridRow::onError = [this](const StringGridRow& row, std::string_view message, int) {
            mistakes.push_back(Join(row.Grid().SheetName(), ":", row.RowIndex() + 1, " ", message));
        };
    }
    ~SettingTest() override { StringGridRow::onError = nullptr; }

    AdvSettingDataManager& Read(const std::string& name, const std::string& text) {
        std::vector<std::unique_ptr<const StringGrid>> sheets;
        std::string tabs = text;
        std::ranges::replace(tabs, '|', '\t');
        sheets.push_back(std::make_unique<StringGrid>(name, StringGridType::Tsv, tabs));
        settings.BootInit(std::move(sheets));
        return settings;
    }

    World world;
    Container episode;
    AdvSettingDataManager& settings =
        (StoryInstaller::InstallAll(episode, StoryStaging::Silent), episode.Get<AdvSettingDataManager>());
    std::vector<std::string> mistakes;
};

TEST_F(SettingTest, PicturesWithConditionsFollowTheParameters) {
    Read("Param", "Label|Type|Value\nnight|Bool|false\nrain|Bool|false");
    AdvParamManager play;
    play.InitDefaultAll(settings.DefaultParam());
    settings.SetPlayParam(play);
    Read("Texture",
         "Label|Type|FileType|FileName|Conditional\n"
         "stop|Bg|Place|bus/day|\n|||dusk|night\n||Place|bus/rain|rain\n"
         "bell|Sprite||/pictures/logo|night\n"
         "stop|Event||again|\n|||never|\n"
         "sea|Event||sea|moon");
    EXPECT_THAT(mistakes, ElementsAre("Texture:6 <color=#ff0000ff>stop</color>  is already contains",
                                      HasSubstr("There is no parameter moon")));

    const AdvGraphicInfoList& stop = *settings.Texture().FindGraphicInfoList("stop");
    EXPECT_EQ(stop.Infos().size(), 3);
    EXPECT_EQ(stop.Main()->File->FileName(), "pictures/place/bus/day");
    play.SetParameter("rain", true);
    EXPECT_EQ(stop.Main()->File->FileName(), "pictures/place/bus/rain");
    play.SetParameter("night", true);
    EXPECT_EQ(stop.Main()->File->FileName(), "ScenarioResources/Texture/BG/dusk.jpg");
    EXPECT_EQ(stop.Main()->GetComponentType(), "AdvGraphicObjectRawImage");
    // One that is alone is seen in any case.
    play.SetParameter("night", false);
    EXPECT_EQ(settings.Texture().FindGraphicInfoList("bell")->Main()->File->FileName(), "pictures/logo.png");
}

TEST_F(SettingTest, CharactersAreFoundByNameAndPattern) {
    Read("Character",
         "CharacterName|Pattern|NameText|FileType|FileName|Pivot|IconRect\n"
         "|lost|||x||\n"
         "Sei|plain|Old Sei||sei_plain|x=0.5 y=0|1,2,3,4\n"
         "|angry|||sei_angry|Sideways|1,2,3\n"
         "Mio|||Avatar|mio||\n"
         "Voice||||||");
    EXPECT_THAT(mistakes, ElementsAre("Character:2 Not Found Chacter Name", HasSubstr("Sideways"),
                                      HasSubstr("IconRect. Array size is not 4")));

    const AdvCharacterSetting& characters = settings.Character();
    const AdvCharacterSettingData* sei = characters.FindCharacter("Sei", "");
    EXPECT_EQ(sei->Pattern, "plain");
    EXPECT_EQ(sei->Icon()->RectSize, Vec2(3, 4));
    EXPECT_EQ(sei->Graphics.Main()->Pivot, Vec2(0.5f, 0));
    EXPECT_EQ(characters.FindCharacter("Sei", "angry")->NameText, "Old Sei");
    EXPECT_EQ(characters.FindCharacter("Sei", "sad"), nullptr) << "no picture shows it";
    EXPECT_EQ(characters.FindCharacter("Mio", "sad")->Name, "Mio") << "she shows it herself";
    EXPECT_EQ(characters.FindCharacter("Voice", "")->Graphics.Main(), nullptr);
    EXPECT_EQ(characters.FindCharacter("Nobody", ""), nullptr);
}

TEST_F(SettingTest, WhoIsAnonymousOnceIsNobodyWhenHerPatternIsForgotten) {
    Read("Character", "CharacterName|Pattern|CharacterId|Anonymous\nRiku||c003|\nReika||c004|\n|tape||1");
    const AdvCharacterSetting& characters = settings.Character();
    EXPECT_EQ(characters.FindKnownId("Riku"), "c003");
    EXPECT_EQ(characters.FindKnownId("Reika"), "");
    EXPECT_EQ(characters.FindKnownId(""), "");
}

TEST_F(SettingTest, LayersKnowWhereTheyLie) {
    Read("Layer",
         "LayerName|Type|Order|X|Width|BorderLeft|BorderRight|BorderTop\n"
         "ground|Bg|5|10||||\n"
         "strip|Sprite|1||200|30||40\n"
         "frame|Sprite|2||||20|\n"
         "inner|Sprite|3|||100|40|\n"
         "any|Dummy||||||");
    EXPECT_TRUE(mistakes.empty());
    const auto across = [&](std::string_view layer) {
        const AdvLayerAxis::Span span = settings.Layer().FindData(layer)->Horizontal.GetPositionAndSize(1000);
        return Vec2(span.position, span.size);
    };
    EXPECT_EQ(across("ground"), Vec2(10, 1000));
    EXPECT_EQ(across("strip"), Vec2(-370, 200));
    EXPECT_EQ(across("frame"), Vec2(-20, 1000));
    EXPECT_EQ(across("inner"), Vec2(30, 860));
    EXPECT_EQ(settings.Layer().FindData("strip")->Vertical.mode, AdvLayerAxisMode::BorderMax);
    EXPECT_FLOAT_EQ(settings.Layer().FindData("ground")->Z, -0.05f);

    EXPECT_EQ(settings.Layer().FindDefaultLayer(AdvLayerType::Sprite)->Key(), "strip");
    EXPECT_EQ(settings.Layer().FindDefaultLayer(AdvLayerType::Character)->Order, 100);
    EXPECT_TRUE(settings.Layer().Contains("any", AdvLayerType::Bg));
    EXPECT_FALSE(settings.Layer().Contains("ground", AdvLayerType::Sprite));
}

TEST_F(SettingTest, SmallAnimationsComeFromTables) {
    Read("Faces[]",
         "|stray\n*Hop|Loop|Linear\nTime|0|1|2|late\nY|0|10|0||7\nScale|1||3\nPattern||smile|\n\nHat|1|2\n"
         "*Fade||||\nTime|1|3||\nAlpha|0|8||\n\n"
         "*Swing|PingPong\nTime|0|1\nAngle|0|1\n*Talk|Loop\nTime|0|1|2\nTexture|open|shut");
    Read("Animation", "*Rest|Default|Default");  // no headings that are there twice
    EXPECT_THAT(mistakes, ElementsAre("Faces[]:1 An animation begins with its name, such as *Hop",
                                      HasSubstr("The cell \" late \" in the 4 column cannot be parsed into numbers."),
                                      "Faces[]:4 There is no time above 7", "Faces[]:8 Hatis not class name"));

    const AdvAnimationData& hop = *settings.Animation().FindData("Hop");
    EXPECT_EQ(hop.Curves().size(), 2u);
    EXPECT_FLOAT_EQ(hop.Curves()[0].At(0.25f), 2.5f);
    EXPECT_FLOAT_EQ(hop.Curves()[1].At(1), 2);
    EXPECT_EQ(hop.Events()[0].pattern, "smile");
    EXPECT_FLOAT_EQ(hop.TimeAt(5), 1);

    const AdvAnimationData& fade = *settings.Animation().FindData("Fade");
    EXPECT_FLOAT_EQ(fade.Curves()[0].At(0), 0);
    EXPECT_FLOAT_EQ(fade.Curves()[0].At(1.5f), 8 * 0.15625f) << "it begins softly";
    EXPECT_FLOAT_EQ(fade.TimeAt(99), 3);
    EXPECT_FLOAT_EQ(settings.Animation().FindData("Swing")->TimeAt(1.75f), 0.25f);
    EXPECT_FLOAT_EQ(settings.Animation().FindData("Talk")->TimeAt(1.5f), 1.5f) << "shut for a second";
}

TEST_F(SettingTest, FacesBlinkAsTheirSheetSays) {
    Read("EyeBlink",
         "Label|IntervalMin|Name0|Duration0|||//\n*soft|3|*_half|0.05|*(shut)|0.1|a comment\n*plain||||\n"
         "*timeless||*_shut\n||||||a note alone");
    Read("Character", "CharacterName|FileName|EyeBlink|LipSynch\nSei|sei|soft|none");
    EXPECT_THAT(mistakes,
                ElementsAre("EyeBlink:4 The cell 3 needs a value", "Character:2 LipSynchLabel [ none ] is not found"));
    const AdvEyeBlinkData* blink = settings.Character().FindCharacter("Sei", "")->Graphics.Main()->EyeBlinkSetting;
    ASSERT_EQ(blink->animationData.dataList.size(), 2u);
    EXPECT_EQ(blink->animationData.dataList[0].ComposePatternName("smile"), "smile_half");
    EXPECT_EQ(blink->animationData.dataList[1].ComposePatternName("face(open)"), "face(shut)");
    EXPECT_TRUE(settings.EyeBlink().FindData("plain")->animationData.dataList.empty());
}

TEST_F(SettingTest, ASaveNamesItsPictures) {
    Read("Texture", "Label|Type|FileName\nsea|Event|sea\n||sea_night");
    const auto reread = [&](const AdvGraphicInfo& info) {
        BinaryWriter writer;
        info.WriteSave(writer);
        const std::string bytes = writer.Take();
        BinaryReader reader(bytes);
        return settings.ReadGraphicInfo(reader);
    };
    const AdvGraphicInfoPtr night = settings.Texture().FindGraphicInfoList("sea")->At(1);
    EXPECT_EQ(reread(*night), night);
    EXPECT_EQ(reread(AdvGraphicInfo("Video", "film", "Video"))->Key(), "film");
    EXPECT_EQ(reread(AdvGraphicInfo("Capture", "", "2D")), nullptr);
    EXPECT_EQ(reread(AdvGraphicInfo("Texture", "gone", "2D")), nullptr);
}

}  // namespace
