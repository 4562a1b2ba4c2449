// Episodes with every cell read, as the game has them before it plays one.
#pragma once

#include <filesystem>

#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/workshop/StoryImporter.h"

namespace game {

using LookAtEpisode = std::function<void(AdvDataManager&)>;

inline void ReadEpisode(const std::filesystem::path& folder, const LookAtEpisode& look) {
    Container episode;
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    auto& data = episode.Get<AdvDataManager>();
    data.BootInit(StoryImporter().Import(folder));
    look(data);
}

// Those of the demo world.
inline void ForEachEpisode(const LookAtEpisode& look) {
    for (const auto& folder : std::filesystem::directory_iterator(SOURCE_DIR "/demo/stories"))
        if (folder.is_directory()) ReadEpisode(folder.path(), look);
}

}  // namespace game
