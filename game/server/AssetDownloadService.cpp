#include "game/server/AssetDownloadService.h"

#include "engine/device/Device.h"
#include "game/AppLog.h"

namespace game {

struct AssetDownloadService::Run {
    Run(UpdatedContentsInfo missing, Observable<float>& progress)
        : listing(std::move(missing)), progress(progress), downloads(listing.Entries.size()) {}

    const UpdatedContentsInfo listing;
    Observable<float>& progress;
    std::vector<std::shared_ptr<ContentDownload>> downloads;  // those that have begun
    Semaphore places{5};
    std::optional<ContentDownload::Failure> failure;  // the first one; it ends the others

    void Fail(ContentDownload::Failure kind) {
        if (!failure) failure = kind;
        for (auto& download : downloads)
            if (download) download->Abort();
    }

    void ShowProgress() {
        double received = 0;
        for (size_t i = 0; i < downloads.size(); ++i)
            if (downloads[i]) received += double(downloads[i]->Progress()) * double(listing.Entries[i].size);
        progress.Set(float(received / double(listing.TotalSize)));
    }
};

Task<float> AssetDownloadService::GetDownloadSizeAsync(AddressableSupport::FileList files) {
    ScopeGuard block = api->screens->BlockInput(InputBlockMode::Normal);
    _listing = co_await support->GetUpdatedFilesInfoAsync(std::move(files));
    co_return _listing->Megabytes();
}

float AssetDownloadService::GetTutorialDownloadSize() {
    _listing = support->GetUpdatedContentsInfoByKey(TutorialLabel);
    return _listing->Megabytes();
}

Task<bool> AssetDownloadService::DownloadUpdatesAsync(Observable<float>& downloadProgress) {
    using Failure = ContentDownload::Failure;
    std::optional<Failure> failure;
    {
        ScopeGuard awake = Device::KeepAwake();
        downloadProgress.Set(0);
        if (!_listing) {
            _listing = co_await support->GetUpdatedFilesInfoAsync();
        }

        auto run = std::make_shared<Run>(*_listing, downloadProgress);
        std::vector<Task<>> entries;
        for (size_t i = 0; i < run->listing.Entries.size(); ++i) entries.push_back(DownloadEntryAsync(run, i));
        for (auto& entry : entries) {
            try {
                co_await entry;
            } catch (const Cancelled&) {  // the game ends
                throw;
            } catch (const std::exception& error) {
                AppLog::Error("Download terminated by error : ", error.what());
                run->Fail(Failure::Network);
            }
        }
        failure = run->failure;
        if (!failure) {
            downloadProgress.Set(1);
            _listing.reset();
            co_await tables->LoadAsync();
        }
    }
    if (!failure) co_return true;
    co_await api->ShowErrorAndReturnToTitleAsync(*failure == Failure::Network ? "D01_01_02" : "D01_02_01");
    co_return false;
}

Task<> AssetDownloadService::DownloadEntryAsync(std::shared_ptr<Run> run, size_t entry) {
    ScopeGuard place = co_await run->places.Enter();
    if (run->failure) co_return;
    auto download = run->downloads[entry] = support->content->Download(run->listing.Entries[entry].key);
    while (!download->finished.IsDone()) {
        run->ShowProgress();
        co_await NextFrame();
    }
    run->ShowProgress();
    if (download->failure == ContentDownload::Failure::None || run->failure) co_return;
    AppLog::Error("Download failed: ", download->error);
    run->Fail(download->failure);
}

}  // namespace game
