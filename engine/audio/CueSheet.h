// The sounds of one subject, by name: the menus' clicks, one artist's voice, the music of a screen.
// A sheet is sound/NAME.json in the content, its files lie in sound/NAME/.
#pragma once

#include <atomic>

#include "engine/audio/Sound.h"
#include "engine/core/Fields.h"

namespace engine {

struct Cue {
    int id = 0;
    std::string name;
    std::string file;
    std::string category;  // whose volume it follows
    float volume = 1;
    // Another cue of the sheet: the same music with fewer instruments, for the background of a screen.
    std::string calm;
    // Frames. A cue with a loop start plays on until it is stopped.
    std::optional<std::int64_t> loopStart, loopEnd;

    FIELDS(Cue, (), id, name, file, category, volume, calm, loopStart, loopEnd)

    // Set when the sheet is loaded. No sound: its file can't be played.
    std::shared_ptr<const Sound> sound;
    const std::atomic<float>* categoryVolume = nullptr;
};

struct CueSheet {
    std::string name;
    std::vector<Cue> cues;

    FIELDS(CueSheet, (), name, cues)
};

// The cue keeps its sheet loaded. nullptr when the sheet has none of that name.
std::shared_ptr<const Cue> FindCue(const std::shared_ptr<const CueSheet>& sheet, std::string_view name);

// Reads the sheet and its sounds on the calling thread. nullptr, with a line in the log, when there is none.
std::shared_ptr<CueSheet> ReadCueSheet(const std::string& name);
// The same for a single sound by its path in the content.
std::shared_ptr<const Sound> ReadSound(const std::string& path);

}  // namespace engine
