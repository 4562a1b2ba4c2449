/*
 * Loads a stage from its JSON file and refuses one that couldn't be played, with an exception that
 * names the place of the trouble. Load reads the chart, has Check go through its keys, and reads
 * the music's file afterwards, if the stage names one. Later code can thus rely on a first chart,
 * on lanes within the road and on holds that have an end.
 */
#include "game/play/StageData.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"

namespace game {

namespace {

// Beyond these a hold would have more ticks than anybody could play.
constexpr float lastBeat = 10000;
constexpr float shortestInterval = 1 / 64.f;
// Needed besides the other two limits: a single hold of 10000 beats at 1/64 would have 640000
// ticks.
constexpr float mostTicks = 100000;  // of all holds together

[[noreturn]] void Refuse(const std::string& reason) { throw std::runtime_error(reason); }

void CheckLane(NoteLane lane) {
    // Asked as "not within" because comparisons with NaN are false; this way NaN is refused too.
    if (!(lane.LeftSide() >= 0 && lane.Length() > 0 && lane.RightSide() <= StageData::LaneNum))
        Refuse(Join("a lane from ", lane.LeftSide(), " to ", lane.RightSide(), "; there are ", StageData::LaneNum));
}

void CheckRising(const char* what, float from, float beat, float to) {
    // Equal beats pass, so two points may share a beat.
    if (!(beat >= from && beat <= to)) Refuse(Join(what, " at beat ", beat, ", not between ", from, " and ", to));
}

void CheckHold(const HoldNoteKey& key) {
    // The second beat and lane belong to the end, which is read below.
    if (key.Beats().size() < 2 || key.LaneCount() < 2) Refuse("a hold without an end");
    const float end = key.EndNoteBeat();
    CheckRising("its end", key.Beat(), end, lastBeat);
    CheckLane(key.EndNoteLane());
    float beat = key.Beat();
    // exchange gives the previous tick as the lower bound and moves on to this one: after ticks at
    // 5 and 6, one at 5.5 is refused.
    for (const float next : key.VisibleInterBeats()) CheckRising("a tick", std::exchange(beat, next), next, end);
    // Bends are a row of their own and start from the hold's beginning again; they may lie between
    // ticks.
    beat = key.Beat();
    for (const HoldNoteKey::HoldPath& point : key.Paths()) {
        CheckRising("a bend", std::exchange(beat, point.Beat()), point.Beat(), end);
        CheckLane(point.Lane());
    }
}

void CheckKey(const ChartKey* key, TrackType track) {
    if (!key) Refuse("it is missing");
    if (key->Beats().empty()) Refuse("no beat");
    CheckRising("it stands", 0, key->Beat(), lastBeat);
    // Skill activations need a beat but no lane.
    if (track == TrackType::SkillActivation) return;
    const auto* note = dynamic_cast<const NoteKey*>(key);
    if (!note || note->LaneCount() == 0) Refuse("no lane");
    CheckLane(note->Lane());
    if (auto* hold = dynamic_cast<const HoldNoteKey*>(key)) CheckHold(*hold);
}

float CountTicks(const ChartKey& key, float interval) {
    const auto* hold = dynamic_cast<const HoldNoteKey*>(&key);
    if (!hold || hold->Beats().size() < 2) return 0;
    // An upper estimate, cheap because no tick is visited: a hold of 8 beats at an interval of 0.5
    // with 3 visible ticks counts 19.
    return float(hold->VisibleInterBeats().size()) + (hold->EndNoteBeat() - hold->Beat()) / interval;
}

void Check(const StageData& stage, const std::string& name) {
    // Checked before CountTicks divides by it; it also keeps out 0, negative values and NaN.
    if (!(stage._holdPointIntervalBeat >= shortestInterval))
        Refuse(Join(name, ": holds can't be judged every ", stage._holdPointIntervalBeat, " beats"));
    if (stage._chart.empty()) Refuse(name + ": no chart");
    float ticks = 0;
    for (size_t chart = 0; chart < stage._chart.size(); ++chart) {
        const auto& tracks = stage._chart[chart]._tracks;
        for (size_t track = 0; track < tracks.size(); ++track) {
            const auto& keys = tracks[track]._chartKeys;
            for (size_t key = 0; key < keys.size(); ++key) try {
                    CheckKey(keys[key].get(), tracks[track]._trackType);
                    // The key may be dereferenced here because CheckKey has refused a missing one.
                    ticks += CountTicks(*keys[key], stage._holdPointIntervalBeat);
                    if (ticks > mostTicks) Refuse("the holds up to here are too long to be judged");
                } catch (const std::runtime_error& reason) {
                    // The checks inside know just the reason; the place is put in front here.
                    // Thrown from the handler, it isn't caught by this try again.
                    Refuse(Join(name, ": chart ", chart, ", track ", track, ", key ", key, ": ", reason.what()));
                }
        }
    }
}

template <class T>
void ReadAssetInto(T& asset, const std::string& path) {
    const auto text = ReadAsset(path);
    if (!text) Refuse(path + ": there is no such file");
    ReadJsonInto(asset, *text, path);
}

}  // namespace

std::shared_ptr<const StageData> StageData::Load(const std::string& address) {
    auto stage = std::make_shared<StageData>();
    ReadAssetInto(*stage, address + ".json");
    Check(*stage, address);
    // No music named is no error and leaves the member empty, but a named file that is missing
    // makes the whole load fail.
    if (!stage->_musicAssetInGame.empty()) ReadAssetInto(stage->music.emplace(), stage->_musicAssetInGame + ".json");
    return stage;
}

}  // namespace game
