// Tells how much content is missing and brings it onto the device.
#pragma once

#include "engine/core/Event.h"
#include "game/server/AddressableSupport.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

// The last question decides what the next download fetches: everything, the files asked about, or the content
// of the tutorial.
class AssetDownloadService : public Tracked {
  public:
    static constexpr std::string_view TutorialLabel = "@Tutorial";

    Inject<AddressableSupport> support;
    Inject<ClientMaster> tables;
    Inject<ApiCallExecutor> api;

    Observable<float> DownloadProgress;  // 0 to 1

    // In megabytes. For all addresses, or for those that contain one of the texts.
    float GetDownloadSize(const std::optional<std::vector<std::string>>& files = {});
    float GetTutorialDownloadSize();

    // Five entries at a time. True when everything has arrived and the client tables have been read again. After a
    // failure the player has been told and the game is back at its title; what did arrive is kept.
    Task<bool> DownloadUpdatesAsync();

  private:
    struct Run;
    Task<> DownloadEntryAsync(std::shared_ptr<Run> run, size_t entry);
    void ShowProgress(const Run& run);

    std::optional<UpdatedContentsInfo> _listing;
};

}  // namespace game
