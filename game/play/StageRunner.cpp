#include "game/play/StageRunner.h"

namespace game {

StageRunner::StageRunner(const StageData& stage, NoteInstanceManager& notes, SkillManager& skills) {
    for (const ChartData& chart : stage._chart)
        for (const ChartTrack& track : chart._tracks) {
            if (track._trackType == TrackType::SkillActivation)
                _tracks.push_back(std::make_unique<SkillTrackRunner>(track, skills));
            else _tracks.push_back(std::make_unique<NoteTrackRunner>(track, notes));
        }
}

NoteTrackRunner::NoteTrackRunner(const ChartTrack& chartTrack, NoteInstanceManager& noteManager)
    : _track(chartTrack), _notes(noteManager) {
    _kind = _track._trackType == TrackType::HoldNote    ? NoteKind::Hold
           : _track._trackType == TrackType::FlickNote ? NoteKind::Flick
                                                      : NoteKind::Tap;
}

void NoteTrackRunner::Tick(const MusicClock& clock) {
    for (; _next < _track._chartKeys.size(); ++_next) {
        const float wait = clock.tempoMap.BeatToSeconds(Key(_next).Beat()) - clock.GetSeconds();
        if (wait > _notes.GetNoteArrivalSeconds()) return;
        _notes.CreateNote(Key(_next), _kind, clock);
    }
}

void NoteTrackRunner::Seek(const MusicClock& clock) {
    const float now = clock.GetSeconds();
    for (_next = 0; _next < _track._chartKeys.size(); ++_next) {
        const NoteKey& key = Key(_next);
        const float wait = clock.tempoMap.BeatToSeconds(key.Beat()) - now;
        if (wait >= _notes.GetNoteArrivalSeconds()) return;
        const bool isHeldNow =
            _kind == NoteKind::Hold && key.Beats().size() > 1 && clock.tempoMap.BeatToSeconds(key.Beats()[1]) > now;
        if (wait > 0 || isHeldNow) _notes.CreateNote(key, _kind, clock);
    }
}

// A skill lasts from its own beat, even when the frame comes late.
void SkillTrackRunner::Tick(const MusicClock& clock) {
    for (; IsDue(clock); ++_next) _skills.ActivateNextSkill(clock.tempoMap.BeatToSeconds(_track._chartKeys[_next]->Beat()));
}

void SkillTrackRunner::Seek(const MusicClock& clock) {
    for (_next = 0; IsDue(clock);) ++_next;
}

}  // namespace game
