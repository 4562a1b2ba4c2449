#include "game/sound/BeatSync.h"

namespace game {

BeatSync BeatSync::At(const MusicAsset& song, double seconds) {
    const auto next = std::ranges::find_if(song.tempoCodes, [&](const TempoCode& code) { return code.Time > seconds; });
    if (next == song.tempoCodes.begin()) return {};
    const TempoCode& code = *std::prev(next);
    if (code.Numerator <= 0) return {};
    const double beats = (seconds - code.Time) * code.Tempo * code.Denominator / 240;
    // A change of tempo may fall anywhere in a bar.
    const double inBar = std::fmod(beats + std::fmod(code.CalculatedMeasure, 1.0) * code.Numerator, code.Numerator);
    return {.tempo = code.Tempo,
            .beatsPerBar = unsigned(code.Numerator),
            .offset = int(std::lround(song.tempoCodes.front().Time * 1000)),
            .barCount = unsigned(code.CalculatedMeasure + beats / code.Numerator),
            .beatCount = unsigned(inBar),
            .beatProgress = float(inBar - std::floor(inBar))};
}

}  // namespace game
