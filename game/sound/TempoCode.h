// One stretch of a song with an even tempo.
#pragma once

#include "engine/core/Fields.h"

namespace game {

struct TempoCode {
    float Tempo = 0;              // quarter notes a minute
    int Numerator = 4;            // beats a measure
    int Denominator = 4;          // the note that counts as one beat: 4 a quarter, 8 an eighth
    float Time = 0;               // seconds into the music at which the stretch begins
    float CalculatedBeat = 0;     // its first beat, counted from the start of the song
    float CalculatedMeasure = 0;  // its first measure

    FIELDS(TempoCode, (), Tempo, Numerator, Denominator, Time, CalculatedBeat, CalculatedMeasure)
};

}  // namespace game
