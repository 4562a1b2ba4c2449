/*
 * Once a frame, moves the fingers that hold a note and then presses the notes that have become
 * due, sending its touches through the play's InputManager. Taps and flicks are pressed and let go
 * within the frame. A hold keeps its finger in _held until Follow lets go of it.
 */
#include "game/play/ScriptedFingers.h"

#include "engine/core/Object.h"

namespace game {

void ScriptedFingers::Wake() { _play = GetInParent<InGameController>(); }

// Turns a lane coordinate into a screen position: 2.5 is two and a half lane widths right of the
// origin, at a tenth of the screen's height.
Vec2 ScriptedFingers::Place(float lane) const {
    const LaneGeometry& lanes = _play->Input().Geometry();
    return {lanes.originX + lane * lanes.laneWidth, lanes.screenSize.y * 0.1f};
}

// Milliseconds after the beat: in the middle of the judgement's late side.
float ScriptedFingers::Delay(const NoteBase& note) const {
    const auto& tuning = _play->Parameter();
    const auto& ranges = (note.Kind() == NoteKind::Tap    ? tuning._tapParams._evalThresholds
                          : note.Kind() == NoteKind::Hold ? tuning._holdParams._begin._evalThresholds
                                                          : tuning._flickParams._evalThresholds)
                             ._easy;
    // If Perfect ends 40 ms late and Great 80 ms late, a Great finger waits 60 ms.
    switch (skill) {
        case FingerSkill::Great: return (ranges._perfect._late + ranges._great._late) / 2;
        case FingerSkill::Late: return (ranges._great._late + ranges._good._late) / 2;
        default: return 0;
    }
}

void ScriptedFingers::LateUpdate() {
    if (skill == FingerSkill::None || _play->State() != InGameState::Play) return;
    InputManager& input = _play->Input();
    // Held fingers come first, so that one let go here can press another note in the same frame.
    for (int finger = 0; finger < InputManager::MaxFingers; ++finger)
        if (_held[size_t(finger)]) Follow(*_held[size_t(finger)], finger);

    const auto& notes = _play->NoteManager().Notes();
    for (size_t i = 0; i < notes.size(); ++i) {
        NoteBase& note = *notes[i];
        HoldNote* hold = note.AsHoldNote();
        // A hold that is no longer idle has been pressed already and must not take a second
        // finger.
        if ((hold && hold->State() != HoldState::Idle) || note.Beat() > _play->CurrentBeats()) continue;
        if (NoteBase::GetTimingOffsetMs(note.Beat(), _play->Clock()) < Delay(note)) continue;
        const auto free = std::ranges::find(_held, nullptr);
        // The notes left over are still in the list and get their turn in a later frame.
        if (free == _held.end()) return;  // no finger is left
        const int finger = int(free - _held.begin());
        const size_t before = notes.size();
        input.HandleFingerDown(finger, Place(note.Lane().Center()));
        if (hold) {
            *free = hold;
            continue;
        }
        if (note.Kind() == NoteKind::Flick) input.HandleFlick(finger);
        input.HandleFingerUp(finger, Place(note.Lane().Center()));
        // A press may finish the note and strike it off this very list; the next note then stands
        // at i. At 0 the index wraps around, and the loop's ++i brings it back to 0.
        if (notes.size() < before) --i;
    }
}

void ScriptedFingers::Follow(HoldNote& hold, int finger) {
    const Vec2 place = Place(hold.GetLaneAtBeat(_play->CurrentBeats()).Center());
    _play->Input().HandleFingerMove(finger, place);
    // The finger stays down until the hold has finished or its last beat is reached.
    if (!hold.IsFinished() && _play->CurrentBeats() < hold.EndBeat()) return;
    // The flick is sent while the finger is still down, before the release.
    if (hold.EndFlick()) _play->Input().HandleFlick(finger);
    _play->Input().HandleFingerUp(finger, place);
    _held[size_t(finger)] = nullptr;
}

}  // namespace game
