// Chapters that join an episode while it is played, and what its files still cost to download.
//
//   chapters->chapterKeyList = {"scenarios/festival_night"};     // addresses in the content
//   co_await chapters->LoadChpater(0);
//   if (chapters->DownloadSize() > 0) chapters->DownloadResources();
#pragma once

#include "engine/content/Content.h"
#include "game/story/script/AdvEngine.h"

namespace game {

class PavekForAddressableChapterLoad {
  public:
    std::vector<std::string> chapterKeyList;

    // One that is there already stays as it is. What is no chapter is said in the log.
    Task<> LoadChpater(size_t index);
    void DownloadResources() const { _engine->DataManager().DownloadAll(); }
    uint64_t DownloadSize() const;  // bytes

  private:
    Inject<AdvEngine> _engine;
    Inject<Content> _content;
};

}  // namespace game
