#include "tests/play/PlayTest.h"

#include "engine/core/Chance.h"

namespace game {

namespace {

std::string Keys(const std::string& type, const std::string& keys) {
    return R"({"_trackType": ")" + type + R"(", "_chartKeys": [)" + keys + "]}";
}
std::string Note(float beat, int lane) {
    return Join(R"({"type": "NoteKey", "_beats": [)", beat, R"(], "_lanes": [)", lane, "]}");
}
std::string Taps(std::initializer_list<std::pair<float, int>> notes, const std::string& type = "TapNote") {
    std::string keys;
    for (auto [beat, lane] : notes) keys += (keys.empty() ? "" : ",") + Note(beat, lane);
    return Keys(type, keys);
}
std::string Hold(float beat, int lane, float end, int endLane, const std::string& more = "") {
    return Keys("HoldNote", Join(R"({"type": "HoldNoteKey", "_beats": [)", beat, ",", end, R"(], "_lanes": [)", lane, ",",
                                 endLane, "]", more, "}"));
}

using Words = std::vector<std::string>;

}  // namespace

// All numbers are worked out by hand: the chart weighs 4 taps + 1 flick + 1 begin + 1 end + 3 ticks of 0.1 = 7.3.
TEST_F(PlayTest, AChartGivesItsExactScore) {
    LiveSessionRecord record;
    record.deckPower = 10000;
    record.deckBonusPower = 8000;
    record.missionBonusRate = 100;
    _play->ScoreManager.ApplySessionRecord(record);
    SkillStatusEntity status;
    status.duration = 2;
    status.score_mul = 0.5f;
    status.life_add = 30;
    SkillParameter skill;
    skill.Status = std::make_shared<SkillStatusEntity>(status);
    _play->SkillManager.AddSkill(skill);
    std::vector<std::pair<int, int>> added;
    _play->ScoreManager.ScoreAdded.Subscribe([&](int points, int bySkills) { added.emplace_back(points, bySkills); });

    Begin(Taps({{2, 0}, {4, 1}, {6, 2}, {8, 3}}) + "," + Taps({{10, 0}}, "FlickNote") + "," + Hold(12, 1, 14, 1) + "," +
          Keys("SkillActivation", R"({"type": "SkillActivationKey", "_beats": [3]})"));
    At(1);
    Tap(0.5f);  // perfect
    At(1.5f);
    EXPECT_EQ(_play->LifeManager.Life, 230);  // by the skill
    At(2.05f);
    Tap(1.5f);  // great, with the skill
    EXPECT_EQ(_play->ScoreManager.Combo(), 2);
    At(3.3f);  // a miss
    EXPECT_EQ(_play->LifeManager.Life, 150);
    At(3.9f);
    Tap(3.5f);  // good, without the skill
    At(5);
    Flick(0.5f);
    At(6);
    Press(1.5f);
    for (float time = 6; time <= 7; time += 0.01f) At(time);
    At(7.2f);
    Release(1.5f);  // a bad end
    EXPECT_EQ(_play->LifeManager.Life, 100);

    EXPECT_EQ(added, (std::vector<std::pair<int, int>>{
                         {1507, 0}, {1583, 528}, {0, 0}, {754, 0}, {1507, 0}, {1507, 0}, {151, 0}, {151, 0}, {151, 0}, {0, 0}}));
    _music->state = MusicPlayerState::PlayEnd;
    int clears = 0;
    _play->OnGameClearEvent.Subscribe([&] { ++clears; });
    At(8);
    Tap(0.5f);  // too late for anything
    At(8.1f);
    At(8.2f);
    EXPECT_EQ(clears, 1);
    EXPECT_EQ(_play->State(), InGameState::GameClear);

    _play->ScoreManager.Store(record);
    EXPECT_EQ(record.score, 7311);
    EXPECT_EQ(record.musicBonusScore, 1328);
    EXPECT_EQ(record.missionBonusScore, 666);
    EXPECT_EQ(record.playMaxCombo, 5);
    EXPECT_FALSE(record.IsFullCombo());
    EXPECT_EQ(record.gameStates, (std::vector{7311, 10000, 6, 1, 1, 1, 1, 10, 0, 5, 4, 1, 3, 1, 1, 10, 4, 1, 3, 1, 1}));
}

// A hold from beat 4 (2 s) to beat 6 (3 s) with a tick every 0.25 s.
TEST_F(PlayTest, HoldsAreJudgedPieceByPiece) {
    struct Finger {
        float time;
        enum { Down, Move, Flick, Up } what;
        float lane = 1.5f;
    };
    struct Case {
        const char* name;
        std::vector<Finger> fingers;
        Words judged;
        float longestFrame = 0.01f;
        const char* more = "";
    };
    const char* flick = R"(, "_endFlick": true)";
    const char* bent = R"(, "_paths": [{"_beat": 5, "_lane": 3}])";
    const Case cases[] = {
        {"held", {{2, Finger::Down}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Late"}},
        {"early, then late", {{1.95f, Finger::Down}, {3.1f, Finger::Up}},
         {"4 Great Fast", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Good Late"}},
        {"nobody", {}, {"4 Miss Late", "4.5 Miss", "5 Miss", "5.5 Miss", "6 Miss Late"}},
        {"lost", {{2, Finger::Down}, {2.1f, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Miss", "5.5 Miss", "6 Miss Late"}},
        {"lost and found", {{2, Finger::Down}, {2.05f, Finger::Up}, {2.4f, Finger::Down}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Late"}},
        {"a long frame", {{2, Finger::Down}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Late"}, 0.1f},
        {"a hitch", {{2, Finger::Down}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Late"}, 0.5f},
        {"let go just late enough, in long frames", {{2, Finger::Down}, {2.295f, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Miss", "6 Miss Late"}, 0.2f},
        {"flicked", {{2, Finger::Down}, {2.8f, Finger::Flick}, {2.98f, Finger::Flick}, {2.99f, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Fast"}, 0.01f, flick},
        {"not flicked", {{2, Finger::Down}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Miss"}, 0.01f, flick},
        {"along the bend", {{2, Finger::Down}, {2.2f, Finger::Move, 2.5f}, {2.45f, Finger::Move, 3.5f},
                            {2.7f, Finger::Move, 2.5f}, {2.95f, Finger::Move, 1.5f}, {3, Finger::Up}},
         {"4 Perfect Late", "4.5 Perfect", "5 Perfect", "5.5 Perfect", "6 Perfect Late"}, 0.01f, bent},
        {"beside the bend", {{2, Finger::Down, 0.5f}, {3, Finger::Up, 0.5f}},
         {"4 Perfect Late", "4.5 Perfect", "5 Miss", "5.5 Miss", "6 Perfect Late"}, 0.01f, bent},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        Restart();
        _play->IsInvincible = true;
        Begin(Hold(4, 1, 6, 1, test.more));
        size_t next = 0;
        for (float time = 1.9f; time < 3.5f; time += test.longestFrame) {
            for (; next < test.fingers.size() && test.fingers[next].time < time + 0.001f; ++next) {
                const Finger& finger = test.fingers[next];
                At(finger.time);
                switch (finger.what) {
                    case Finger::Down: Press(finger.lane); break;
                    case Finger::Move: Slide(finger.lane); break;
                    case Finger::Flick: _play->Input().HandleFlick(0); break;
                    case Finger::Up: Release(finger.lane); break;
                }
            }
            At(time);
        }
        EXPECT_EQ(Judged(), test.judged);
        EXPECT_TRUE(_play->NoteManager().Notes().empty());
    }
}

TEST_F(PlayTest, TheNearestEarliestNoteTakesThePress) {
    Begin(Taps({{4, 1}, {4, 2}, {5, 1}, {5, 3}}));
    At(2);
    Press(1.9f);  // both notes reach that far; the touched lane's own wins
    EXPECT_EQ(Judged(), Words{"4 Perfect Late"});
    EXPECT_EQ(_play->NoteManager().Notes()[0]->Lane().LeftSide(), 2);
    Press(1.6f, 1);  // of those that reach that far, the earlier one
    EXPECT_EQ(Judged(), Words{"4 Perfect Late"});
    At(2.1f);
    Press(2.2f, 2);
    EXPECT_EQ(Judged(), Words{"5 Miss Fast"});

    Restart();
    Begin(Taps({{4, 0}, {4.2f, 0}}));
    At(2.08f);
    Tap(0.5f);  // nearer to the second one, but the first comes first
    EXPECT_EQ(Judged().at(0).substr(0, 2), "4 ");
}

// However long the frames are, and though touches are told of 10 ms late: in short frames after one that they precede.
TEST_F(PlayTest, TouchesAreJudgedByTheirOwnMoment) {
    const struct {
        float time, lane;
        bool isDown = true;
    } touches[] = {{1.01f, 0.5f}, {1.02f, 0.5f, false}, {1.94f, 2.5f}, {2.56f, 0.5f}, {2.58f, 0.5f, false}};
    for (const float frame : {0.004f, 0.0167f, 0.05f, 0.7f}) {
        SCOPED_TRACE(frame);
        Restart();
        Begin(Taps({{2, 0}, {3, 1}, {5, 0}}) + "," + Hold(4, 2, 6, 2));
        const auto* touch = touches;
        for (float time = 0; time < 4; time += frame) {
            _music->seconds = time;
            for (; touch != std::end(touches) && touch->time + 0.01f < time; ++touch) {
                _play->HearTouch(time - touch->time);
                const int finger = int(touch->lane);
                touch->isDown ? Press(touch->lane, finger) : Release(touch->lane, finger);
            }
            At(time);
        }
        EXPECT_EQ(Judged(), (Words{"2 Perfect Late", "3 Miss Late", "4 Great Fast", "4.5 Perfect", "5 Perfect",
                                   "5 Great Late", "5.5 Perfect", "6 Miss Late"}));
    }
}

// Small swipes of a thumb count at any rate of frames and touches, and at once. Other movements of a playing hand don't.
TEST_F(PlayTest, AQuickSwipeUpwardsFlicks) {
    constexpr float inch = 25.4f;
    struct Case {
        const char* name;
        std::function<Vec2(float)> way;  // millimetres after so many seconds
        float seconds;
        bool isFlick;
    };
    const auto swipe = [](Vec2 way, float seconds) {
        return [=](float time) {
            const float share = std::clamp(time / seconds, 0.f, 1.f);
            return way * (share * share * (3 - 2 * share));  // begins and ends gently
        };
    };
    const Case cases[] = {
        {"short and quick", swipe({0, 8}, 0.06f), 0.06f, true},
        {"short and slow", swipe({0, 8}, 0.12f), 0.12f, true},
        {"a thumb's arc", swipe({-5, 8}, 0.12f), 0.12f, true},
        {"long and slow", swipe({3, 10}, 0.12f), 0.12f, true},
        {"wobbling tap", [](float time) { return Vec2(1, 1.2f) * std::sin(time * 60); }, 0.09f, false},
        {"slide along a hold", [](float time) { return Vec2(50, 20) * time; }, 0.5f, false},
        {"slow creep", [](float time) { return Vec2(0, 30) * time; }, 0.4f, false},
        {"sideways", swipe({10, 5}, 0.08f), 0.08f, false},
        {"downwards", swipe({0, -10}, 0.08f), 0.08f, false},
    };
    InputManager& input = _play->Input();
    float next = 0, flickedAt = -1;  // when the next touch comes; the first flick's
    input.OnFlickedEvent.Subscribe([&](float) { flickedAt = flickedAt < 0 ? next : flickedAt; });
    for (const Case& test : cases)
        for (const float frame : {0.008f, 0.0333f, 0.06f})
            for (const float touch : {0.001f, 0.0167f, frame})
                for (const float restBefore : {0.f, 0.1f}) {
                    SCOPED_TRACE(Join(test.name, ", frames of ", frame, " s, touches of ", touch, " s, ", restBefore));
                    const Vec2 start{1.5f * 270, 450};
                    const float end = restBefore + test.seconds;
                    next = touch, flickedAt = -1;
                    input.HandleFingerDown(0, start);
                    for (float now = frame; now < end + 2 * frame; now += frame) {
                        _world.time.unscaledNow += frame;
                        for (; next < std::min(now, end + touch); next += touch) {
                            if (next < restBefore) continue;
                            const Vec2 way = test.way(next - restBefore) / inch * input.Geometry().dpi;
                            input.HandleFingerMove(0, start + way, now - next);
                        }
                    }
                    EXPECT_EQ(flickedAt >= 0, test.isFlick);
                    EXPECT_LE(flickedAt, restBefore + test.seconds * 0.75f + touch);
                    input.HandleFingerUp(0, start);
                }
}

TEST(SkillManagerTest, ASeededPlayUsesSkillsInOneOrderHoweverOftenSomebodyBlinks) {
    const auto play = [](int blinks) {
        SeedChance(3);
        LifeGauge life;
        SkillManager skills(life);
        std::vector<int> order;
        skills.OnSkillActivated.Subscribe([&](SkillEffect&, int slot) { order.push_back(slot); });
        for (int card = 0; card < 5; ++card) skills.AddSkill({});
        for (int card = 0; card < 5; ++card) {
            Chance().discard(blinks);
            skills.ActivateNextSkill(1);
        }
        return order;
    };
    EXPECT_EQ(play(0), play(2));
}

TEST_F(PlayTest, APauseStopsTheMusicAndCountsDown) {
    std::vector<int> counts;
    _play->OnCountDownEvent.Subscribe([&](int seconds) {
        if (counts.empty() || counts.back() != seconds) counts.push_back(seconds);
    });
    Begin(Taps({{4, 0}}));
    At(1.9f);
    _play->Resume();  // nothing to resume
    EXPECT_EQ(_play->State(), InGameState::Play);
    _play->Pause();
    _play->Pause();
    EXPECT_EQ(_music->state, MusicPlayerState::Pause);
    Tap(0.5f);
    _play->Resume();
    for (int i = 0; i < 300; ++i) At(1.9f);
    EXPECT_EQ(_play->State(), InGameState::BackToPlay);
    _play->Pause();
    _play->Resume();
    EXPECT_EQ(_music->state, MusicPlayerState::Pause);
    EXPECT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::Play; }));
    EXPECT_EQ(counts, (std::vector{4, 3, 2, 1, 0, 4, 3, 2, 1, 0}));
    EXPECT_EQ(_music->state, MusicPlayerState::Playing);
    EXPECT_EQ(Judged(), Words{});
    At(2);
    Tap(0.5f);
    EXPECT_EQ(Judged(), Words{"4 Perfect Late"});
}

TEST_F(PlayTest, APlayThatFailsAsItBeginsIsNeverPaused) {
    _files["song.json"] = "{}";  // no tempo
    _files["stage.json"] = Stage(Taps({{4, 0}}));
    _world.Step(0.01f);
    ASSERT_TRUE(Await(_play->SetStageData("stage")));
    ASSERT_TRUE(Await(_play->StartToPlay(false)));
    _play->FinishToIntroduceMusic = true;
    EXPECT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::FailedToPlay; }));
    _play->Pause();
    EXPECT_EQ(_play->State(), InGameState::FailedToPlay);
}

TEST_F(PlayTest, TheLastLifeEndsThePlayUntilTheNextOne) {
    Begin(Taps({{2, 0}, {2, 1}, {2, 2}, {2, 3}, {4, 0}, {10, 0}}));
    int gameOvers = 0, pauses = 0;
    _play->OnGameOverEvent.Subscribe([&] { ++gameOvers; });
    _play->OnPauseEvent.Subscribe([&] { ++pauses; });
    _music->state = MusicPlayerState::PlayEnd;  // the music ends in the frame that takes the last life
    At(1.6f);
    EXPECT_EQ(Judged().size(), 3u);  // 80 of 200 points each
    EXPECT_EQ(_play->State(), InGameState::PlayFail);
    At(1.6f);
    At(1.6f);
    EXPECT_EQ(_play->State(), InGameState::GameOver);
    EXPECT_EQ(gameOvers, 1);
    EXPECT_EQ(pauses, 0);

    _world.SetFocus(false);  // the new life isn't lost while he looks elsewhere
    _play->OnContinue();
    EXPECT_FALSE(_world.StepUntil([&] { return _play->State() == InGameState::Play; }));
    _world.SetFocus(true);
    EXPECT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::Play; }));
    EXPECT_EQ(_play->ContinuedNum(), 1);
    At(3);
    EXPECT_EQ(Judged().size(), 2u);
    EXPECT_EQ(_play->LifeManager.Life, 200);  // nothing is taken for a while
    for (int i = 0; i < 210; ++i) At(3);
    At(6);
    EXPECT_EQ(_play->LifeManager.Life, 120);
}

TEST_F(PlayTest, TheCalibrationGoesRoundWithoutPilingUpNotes) {
    std::string taps;
    for (int beat = 2; beat < 14; ++beat) taps += (taps.empty() ? "" : ",") + Note(float(beat), beat % 4);
    _files["adjust.json"] = Stage(Keys("TapNote", taps));
    std::vector<int> offsets;
    _play->OnEvaluatedInOptionPreviewEvent.Subscribe([&](const MusicClock& clock, NoteBase& note) {
        offsets.push_back(int(std::lround(NoteBase::GetTimingOffsetMs(note.Beat(), clock))));
    });
    _world.Step(0.01f);
    _play->SetLatency(2);
    const Task<> preview = _play->InitializeOptionPreview("adjust");
    ASSERT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::OptionPreview; }));
    size_t most = 0;
    for (int i = 0; i < 3000; ++i) {
        At(float(i) * 0.01f);
        most = std::max(most, _play->NoteManager().Notes().size());
        if (i % 400 == 150) _play->Input().OnFingerDownInOptionPreview();  // at beat 3 of every round
    }
    EXPECT_LE(most, 5u);  // two seconds ahead, four notes, and one that may still be touched
    EXPECT_EQ(offsets, std::vector(8, 20));  // by the latency; the music's own time stays exact
}

TEST_F(PlayTest, ASeekMakesTheNotesOfItsMomentAnew) {
    _files["stage.json"] = Stage(Taps({{4, 0}, {20, 0}, {23, 1}, {24, 2}}) + "," + Hold(10, 1, 22, 1));
    const auto stage = StageData::Load("stage");
    _world.Step(0.01f);
    Await(_play->SetStageData("stage"));
    StageRunner runner(*stage, _play->NoteManager(), _play->SkillManager);
    _music->Initialize(*stage->music);
    const auto beats = [&] {
        std::vector<float> found;
        for (const NoteBase* note : _play->NoteManager().Notes()) found.push_back(note->Beat());
        return found;
    };
    for (const auto& [seconds, expected] : {std::pair{10.f, std::vector<float>{23, 10}}, {11.f, {23, 24}}, {0.1f, {4}}}) {
        _music->seconds = seconds;
        _music->UpdateMusicTime();
        _play->NoteManager().DestroyAllNotes();
        runner.Seek(_music->clock);
        EXPECT_EQ(beats(), expected);
    }
}

TEST_F(PlayTest, AMovedSongGoesOnWhereItWasPut) {
    Begin(Taps({{2, 0}, {60, 1}}));
    At(0.5f);
    _play->OnBeginSeek(0.5f);  // of a minute
    EXPECT_EQ(_play->State(), InGameState::Seek);
    EXPECT_EQ(_music->state, MusicPlayerState::Pause);
    EXPECT_FLOAT_EQ(_play->CurrentSeconds(), 30);
    ASSERT_EQ(_play->NoteManager().Notes().size(), 0u);
    _play->OnSeeking(29.f / 60);
    ASSERT_EQ(_play->NoteManager().Notes().size(), 1u);
    Tap(1.5f);  // nothing is judged meanwhile
    _play->Pause();  // a pause doesn't forget where
    EXPECT_EQ(_music->startedAtMs, 28984);
    _play->Resume();
    ASSERT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::Play; }));
    At(30);
    Tap(1.5f);
    EXPECT_EQ(Judged(), Words{"60 Perfect Late"});

    _play->OnBeginSeek(1);
    _play->OnEndSeek(1);
    _music->state = MusicPlayerState::PlayEnd;  // there is nothing behind its end
    EXPECT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::GameClear; }));
}

TEST_F(PlayTest, AForcedClearHasTheOutcomeThatWasAskedFor) {
    LiveSessionRecord record;
    record.deckPower = 10000;
    const auto begin = [&] {
        Restart();
        _play->ScoreManager.ApplySessionRecord(record);
        Begin(Taps({{2, 0}, {4, 1}}) + "," + Taps({{6, 2}}, "FlickNote"));
    };
    const auto outcome = [&] {
        const ScoreManager& score = _play->ScoreManager;
        std::vector<int> numbers{score.Score(), score.Combo(), score.MaxCombo()};
        for (const auto& [name, judgement] : EnumNames(static_cast<NoteJudgement*>(nullptr)))
            numbers.push_back(score.Count(judgement));
        return numbers;
    };
    begin();
    At(1);
    Tap(0.5f);
    At(2);
    Tap(1.5f);
    At(3);
    Flick(2.5f);
    const std::vector<int> played = outcome();
    EXPECT_EQ(played[3], 3);

    begin();
    At(1.5f);  // a miss
    _play->CallGameClearAllPerfect();
    EXPECT_EQ(outcome(), played);
    EXPECT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::GameClear; }));

    begin();
    _play->CallConditionalGameClear(1234567, 50, 80, 10, 20, 30, 40, 50);
    EXPECT_EQ(outcome(), (std::vector{1234567, 50, 80, 10, 20, 30, 40, 50}));
}

// Thirds of a beat are rounded.
TEST_F(PlayTest, AHoldHasNoTickAtItsEnd) {
    const auto hold = ReadJson<HoldNoteKey>(R"({"_beats": [24.3333, 32.3333]})");
    int ticks = 0;
    hold.VisitTicks(0.5f, [&](float, bool) { ++ticks; });
    EXPECT_EQ(ticks, 15);
}

TEST_F(PlayTest, WrongStagesAreRefusedWithTheirFault) {
    const std::pair<std::string, std::string> cases[] = {
        {R"({"_chart": []})", "stage: no chart"},
        {R"({"_chart": [{}], "_holdPointIntervalBeat": 0})", "stage: holds can't be judged every 0 beats"},
        {Stage(Taps({{1, 0}, {2, 4}})), "stage: chart 0, track 0, key 1: a lane from 4 to 5; there are 4"},
        {Stage(Taps({{-1, 0}})), "stage: chart 0, track 0, key 0: it stands at beat -1, not between 0 and 10000"},
        {Stage(Keys("TapNote", R"({"type": "NoteKey", "_beats": [1]})")), "stage: chart 0, track 0, key 0: no lane"},
        {Stage(Keys("TapNote", R"({"type": "NoteKey", "_lanes": [1]})")), "stage: chart 0, track 0, key 0: no beat"},
        {Stage(Hold(4, 1, 3, 1)), "stage: chart 0, track 0, key 0: its end at beat 3, not between 4 and 10000"},
        {Stage(Hold(4, 1, 8, 1, R"(, "_paths": [{"_beat": 6, "_lane": 0}, {"_beat": 5, "_lane": 0}])")),
         "stage: chart 0, track 0, key 0: a bend at beat 5, not between 6 and 8"},
        {R"({"_holdPointIntervalBeat": 0.1, "_chart": [{"_tracks": [)" + Hold(0, 0, 9000, 0) + "," + Hold(0, 1, 9000, 1) +
             "]}]}",
         "stage: chart 0, track 1, key 0: the holds up to here are too long to be judged"},
    };
    for (const auto& [json, fault] : cases) {
        _files["stage.json"] = json;
        try {
            StageData::Load("stage");
            ADD_FAILURE() << "taken: " << json;
        } catch (const std::runtime_error& error) {
            EXPECT_EQ(error.what(), fault);
        }
    }
    int failures = 0;
    _play->OnFailedToPlay.Subscribe([&] { ++failures; });
    _world.Step(0.01f);
    EXPECT_FALSE(Await(_play->SetStageData("stage")));
    EXPECT_EQ(_play->State(), InGameState::FailedToPlay);
    EXPECT_FALSE(Await(_play->StartToPlay(false)));
    EXPECT_EQ(failures, 1);
    LiveSessionRecord record;
    record.score = record.playMaxCombo = 100;  // of the play before
    _play->ScoreManager.Store(record);
    EXPECT_EQ(record.score + record.playMaxCombo, 0);
}

}  // namespace game
