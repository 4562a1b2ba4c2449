#include "game/play/StageRunner.h"

namespace game {

StageRunner::StageRunner(const StageData& stage, NoteInstanceManager& notes, SkillManager& skills) {
    for (const ChartData& chart : stage._chart)
        for (const ChartTrack& track : chart._tracks) {
            if (track._trackType == TrackType::SkillActivation)
                tracks.push_back(std::make_unique<SkillTrackRunner>(track, skills));
            else tracks.push_back(std::make_unique<NoteTrackRunner>(track, notes));
        }
}

NoteTrackRunner::NoteTrackRunner(const ChartTrack& chartTrack, NoteInstanceManager& noteManager)
    : track(chartTrack), notes(noteManager) {
    kind = track._trackType == TrackType::HoldNote    ? NoteKind::Hold
           : track._trackType == TrackType::FlickNote ? NoteKind::Flick
                                                      : NoteKind::Tap;
}

void NoteTrackRunner::Tick(const MusicClock& clock) {
    for (; next < track._chartKeys.size(); ++next) {
        const float wait = clock.tempoMap.BeatToSeconds(Key(next).Beat()) - clock.GetSeconds();
        if (wait > notes.GetNoteArrivalSeconds()) return;
        notes.CreateNote(Key(next), kind, clock);
    }
}

void NoteTrackRunner::Seek(const MusicClock& clock) {
    const float now = clock.GetSeconds();
    for (next = 0; next < track._chartKeys.size(); ++next) {
        const NoteKey& key = Key(next);
        const float wait = clock.tempoMap.BeatToSeconds(key.Beat()) - now;
        if (wait >= notes.GetNoteArrivalSeconds()) return;
        const bool isHeldNow =
            kind == NoteKind::Hold && key.Beats().size() > 1 && clock.tempoMap.BeatToSeconds(key.Beats()[1]) > now;
        if (wait > 0 || isHeldNow) notes.CreateNote(key, kind, clock);
    }
}

// A skill lasts from its own beat, even when the frame comes late.
void SkillTrackRunner::Tick(const MusicClock& clock) {
    for (; IsDue(clock); ++next) skills.ActivateNextSkill(clock.tempoMap.BeatToSeconds(track._chartKeys[next]->Beat()));
}

void SkillTrackRunner::Seek(const MusicClock& clock) {
    for (next = 0; IsDue(clock);) ++next;
}

}  // namespace game
