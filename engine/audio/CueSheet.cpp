#include "engine/audio/CueSheet.h"

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace engine {

std::shared_ptr<const Cue> FindCue(const std::shared_ptr<const CueSheet>& sheet, std::string_view name) {
    if (sheet)
        for (const Cue& cue : sheet->cues)
            if (cue.name == name) return {sheet, &cue};
    return nullptr;
}

std::shared_ptr<const Sound> ReadSound(const std::string& path) {
    auto bytes = ReadAsset(path);
    if (!bytes) {
        LogError("There is no sound ", path, ": it stays silent");
        return nullptr;
    }
    try {
        return std::make_shared<Sound>(std::make_shared<const std::string>(std::move(*bytes)));
    } catch (const std::exception& error) {
        LogError("The sound ", path, " can't be played (", error.what(), "): it stays silent");
        return nullptr;
    }
}

std::shared_ptr<CueSheet> ReadCueSheet(const std::string& name) {
    const std::string path = "sound/" + name + ".json";
    const auto text = ReadAsset(path);
    if (!text) {
        LogError("There is no cue sheet ", path);
        return nullptr;
    }
    auto sheet = std::make_shared<CueSheet>();
    try {
        ReadJsonInto(*sheet, *text, path);
    } catch (const JsonError& error) {
        LogError("A cue sheet can't be read: ", error.what());
        return nullptr;
    }
    for (Cue& cue : sheet->cues) cue.sound = ReadSound("sound/" + name + "/" + cue.file);
    return sheet;
}

}  // namespace engine
