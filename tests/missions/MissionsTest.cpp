#include "game/master/DownloadedMaster.h"
#include "game/menu/missions/MissionListModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::AnyOf;

namespace {

class MissionsTest : public AppTest {
  protected:
    // Comes when the test says so.
    struct SlowAdverts : Adverts {
        Completion<Answer> answer;
        Task<Answer> Load(std::string) override { co_return co_await answer; }
    } _adverts;
    std::shared_ptr<MissionListModel> _model;

    MissionsTest() {
        _scenes["Bar"] = "<Object/>";
        _scenes["A"] = "<Canvas add='SceneView'/>";
        Get<SceneGroupAsset>().SetGroups({{"A", 0, {"Bar", "A"}}, {"M03_01", 0, {"M03_01"}}});
        Start();
        _world.services.BindInstance<SlowAdverts, Adverts>(_adverts);
        _model = _world.services.Make<MissionListModel>();
    }

    std::string Words(const char* key) { return screens().GetText(key); }
    std::string Question() {
        const DialogView* dialog = _world.FindFirst<DialogView>();
        return dialog ? dialog->GetObject().GetInChildren<Text>().at(1)->GetText() : "";
    }
    // What the player is told at the end, when nothing was paid.
    std::string EndOf(Task<bool> watching) {
        Seconds(2);
        const std::string told = Question();
        if (!told.empty()) PressBack();
        Seconds(1);
        EXPECT_TRUE(watching.IsDone() && !watching.Result());
        EXPECT_TRUE(screens().CanInput());
        return told;
    }
};

}  // namespace

TEST_F(MissionsTest, AClipThatIsntSeenPaysNothingAndSaysWhy) {
    const auto isUnavailable = AnyOf(Words("D01_01_13_TEXT"), Words("D01_01_01_TEXT"));  // or the machine is offline
    Task<bool> watching = _model->PlayVideoAdMissionAsync({}, {});
    Seconds(1);
    EXPECT_EQ(Question(), Words("D01_01_12_TEXT"));
    PressBack();  // gives up while it loads
    EXPECT_EQ(EndOf(watching), Words("D01_01_15_TEXT"));

    watching = _model->PlayVideoAdMissionAsync({}, {});
    _adverts.answer.SetResult(Adverts::Answer{nullptr, "none left"});
    EXPECT_THAT(EndOf(watching), isUnavailable);

    Adverts scripted;
    for (const auto script : {Adverts::Script::FailsToShow, Adverts::Script::ClosedEarly}) {
        scripted.script = script;
        _adverts.answer = {};
        watching = _model->PlayVideoAdMissionAsync({}, {});
        _adverts.answer.SetResult(scripted.Load("").Result());
        if (script == Adverts::Script::FailsToShow) EXPECT_THAT(EndOf(watching), isUnavailable);
        else EXPECT_EQ(EndOf(watching), "");
    }
}

TEST_F(MissionsTest, ARowSaysWhatItNeedsNow) {
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"json({"missions": [
        {"id": "song", "target": 3, "sort": 1, "scene_id": "M03_01"},
        {"id": "elsewhere", "target": 3, "sort": 2, "scene_id": "M01_01"},
        {"id": "clip", "target": 1, "sort": 3, "type": "clientVideoAds"},
        {"id": "survey", "target": 1, "sort": 4, "type": "clientSurvey"}]})json",
                                                                          "test")));
    struct Case {
        const char* id;
        int progress;
        bool isReceived;
        MissionItemState state;
    };
    const Case cases[] = {
        {"song", 2, false, MissionItemState::Jump},      {"song", 3, false, MissionItemState::Get},
        {"song", 4, false, MissionItemState::Get},       {"song", 3, true, MissionItemState::Received},
        {"elsewhere", 0, false, MissionItemState::None}, {"clip", 0, false, MissionItemState::Challenge},
        {"clip", 1, false, MissionItemState::Get},       {"survey", 0, false, MissionItemState::Jump}};
    for (const Case& each : cases) {
        Mission mission;
        mission.missionId = each.id, mission.progress = each.progress;
        mission.receivedAt = each.isReceived ? "2026-01-01T00:00:00+00:00" : "";
        Get<MissionApiService>().Missions = {std::make_shared<const Mission>(mission)};
        EXPECT_EQ(_model->BuildMissionList().at(0).GetState(), each.state) << each.id << " " << each.progress;
    }
}
