#include "game/server/AssetDownloadService.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"

namespace game {

struct AssetDownloadService::Run {
    explicit Run(UpdatedContentsInfo missing) : listing(std::move(missing)), downloads(listing.Entries.size()) {}

    UpdatedContentsInfo listing;
    std::vector<std::shared_ptr<ContentDownload>> downloads;  // those that have begun
    Semaphore places{5};
    std::optional<ContentDownload::Failure> failure;  // the first one; it ends the others

    void Fail(ContentDownload::Failure kind) {
        if (!failure) failure = kind;
        for (auto& download : downloads)
            if (download) download->Abort();
    }
};

float AssetDownloadService::GetDownloadSize(const std::optional<std::vector<std::string>>& files) {
    _listing = support->GetUpdatedFilesInfo(files);
    return _listing->Megabytes();
}

float AssetDownloadService::GetTutorialDownloadSize() {
    _listing = support->GetUpdatedContentsInfoByLabel(TutorialLabel);
    return _listing->Megabytes();
}

Task<bool> AssetDownloadService::DownloadUpdatesAsync() {
    using Failure = ContentDownload::Failure;
    std::optional<Failure> failure;
    {
        ScopeGuard awake = Device::KeepAwake();
        DownloadProgress.Set(0);
        if (!_listing) _listing = support->GetUpdatedFilesInfo();

        auto run = std::make_shared<Run>(*_listing);
        std::vector<Task<>> entries;
        for (size_t i = 0; i < run->listing.Entries.size(); ++i) entries.push_back(DownloadEntryAsync(run, i));
        for (auto& entry : entries) {
            try {
                co_await entry;
            } catch (const std::exception& error) {
                LogError("Download terminated by error : ", error.what());
                run->Fail(Failure::Network);
            }
        }
        failure = run->failure;
        if (!failure) {
            DownloadProgress.Set(1);
            _listing.reset();
            Task<> load = tables->LoadAsync();
            co_await load;
        }
    }
    if (!failure) co_return true;
    Task<> title = api->ShowErrorAndReturnToTitleAsync(*failure == Failure::Network ? "D01_01_02" : "D01_02_01");
    co_await title;
    co_return false;
}

Task<> AssetDownloadService::DownloadEntryAsync(std::shared_ptr<Run> run, size_t entry) {
    Task<ScopeGuard> enter = run->places.Enter();
    ScopeGuard place = co_await enter;
    if (run->failure) co_return;
    auto download = run->downloads[entry] = support->content->Download(run->listing.Entries[entry].key);
    while (!download->finished.IsDone()) {
        ShowProgress(*run);
        co_await NextFrame();
    }
    ShowProgress(*run);
    if (download->failure == ContentDownload::Failure::None || run->failure) co_return;
    LogError("Download failed: ", download->error);
    run->Fail(download->failure);
}

void AssetDownloadService::ShowProgress(const Run& run) {
    double received = 0;
    for (size_t i = 0; i < run.downloads.size(); ++i)
        if (run.downloads[i]) received += double(run.downloads[i]->Progress()) * double(run.listing.Entries[i].size);
    DownloadProgress.Set(float(received / double(run.listing.TotalSize)));
}

}  // namespace game
