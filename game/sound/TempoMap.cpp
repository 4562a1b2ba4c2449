#include "game/sound/TempoMap.h"

namespace game {

namespace {

// Tempo counts quarter notes; a beat may be another note.
float BeatsPerSecond(const TempoCode& segment) { return segment.Tempo * float(segment.Denominator) / 240; }

template <class Start>
const TempoCode* LastStarted(const std::vector<TempoCode>& segments, float position, Start start) {
    const TempoCode* found = nullptr;
    for (const TempoCode& segment : segments) {
        if (segment.*start > position && found) break;
        found = &segment;
    }
    return found;
}

}  // namespace

const TempoCode* TempoMap::AtBeat(float beat) const { return LastStarted(_segments, beat, &TempoCode::CalculatedBeat); }

float TempoMap::BeatToSeconds(float beat) const {
    const TempoCode* segment = AtBeat(beat);
    if (!segment || segment->Tempo == 0 || segment->Denominator == 0) return 0;
    return segment->Time + (beat - segment->CalculatedBeat) / BeatsPerSecond(*segment);
}

float TempoMap::SecondsToBeat(float seconds) const {
    const TempoCode* segment = LastStarted(_segments, seconds, &TempoCode::Time);
    return segment ? segment->CalculatedBeat + (seconds - segment->Time) * BeatsPerSecond(*segment) : 0;
}

float TempoMap::BeatToMeasure(float beat) const {
    const TempoCode* segment = AtBeat(beat);
    if (!segment || segment->Numerator == 0) return 0;
    return segment->CalculatedMeasure + (beat - segment->CalculatedBeat) / float(segment->Numerator);
}

float TempoMap::GetBeatInMeasure(float beat) const {
    // Bar lines are counted from the last change of the time signature: a change of tempo alone may
    // fall anywhere in a measure.
    const TempoCode* signature = nullptr;
    for (const TempoCode& segment : _segments) {
        if (!signature) {
            signature = &segment;
        } else if (segment.CalculatedBeat > beat) {
            break;
        } else if (segment.Numerator != signature->Numerator || segment.Denominator != signature->Denominator) {
            signature = &segment;
        }
    }
    if (!signature || signature->Numerator == 0) return 0;
    return std::fmod(beat - signature->CalculatedBeat, float(signature->Numerator));
}

float TempoMap::GetTempoAt(float seconds) const {
    if (_segments.empty() || seconds < _segments.front().Time) return 0;
    return LastStarted(_segments, seconds, &TempoCode::Time)->Tempo;
}

}  // namespace game
