// Tells how much content is missing and brings it onto the device.
#pragma once

#include "engine/core/Event.h"
#include "game/server/AddressableSupport.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

// The last question decides what the next download fetches: everything, the files asked about, or the
// content of the tutorial.
class AssetDownloadService : public Tracked {
  public:
    static constexpr std::string_view TutorialLabel = "@Tutorial";

    Inject<AddressableSupport> support;
    Inject<ClientMaster> tables;
    Inject<ApiCallExecutor> api;

    // In megabytes. For all addresses, or for those that contain one of the texts.
    Task<float> GetDownloadSizeAsync(AddressableSupport::FileList files = {});
    float GetTutorialDownloadSize();

    // Five entries at a time. The progress, from 0 to 1, must live as long as the download. True when
    // everything has arrived and the client tables have been read again. After a failure the player has been
    // told and the game is back at its title; what did arrive is kept.
    Task<bool> DownloadUpdatesAsync(Observable<float>& downloadProgress);

  private:
    struct Run;
    Task<> DownloadEntryAsync(std::shared_ptr<Run> run, size_t entry);

    std::optional<UpdatedContentsInfo> _listing;
};

}  // namespace game
