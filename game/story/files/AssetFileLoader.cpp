#include "game/story/files/AssetFileLoader.h"

#include "engine/core/World.h"
#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/FilePathUtil.h"

namespace game {

static const StoryInstaller installer(StoryStaging::Full,
                                      [](Container& episode) { episode.Bind<AssetFileLoader, AssetFileManager>(); });

AssetFileLoader::AssetFileLoader() {
    World::Current().At(Phase::EndOfFrame, this, [this] { UnloadUnused(); });
}

std::unique_ptr<IAssetFile> AssetFileLoader::CreateFile(const std::string& path, const IAssetFileSettingData* data) {
    AssetFileInfo info{path, settings.FindSettingByPath(path).fileType, data, _content.Get(), {}};
    if (auto file = _staticAssets->FindAssetFile(info)) return file;
    if (const AssetBundleInfo* bundle = _bundles->FindAssetBundleInfo(path)) info.bundle = *bundle;
    else if (FilePathUtil::IsAbsoluteUri(path)) info.bundle.url = path;
    return AssetFileKind::Create(info);
}

void AssetFileLoader::Request(IAssetFile& wanted, AssetFileLoadPriority priority, const void* user) {
    auto& file = static_cast<AssetFileBase&>(wanted);  // this manager makes no others
    file.AddReference(user);
    file._priority = std::min(file._priority, priority);
    if (std::ranges::find(_filesInUse, &file) == _filesInUse.end()) _filesInUse.push_back(&file);
    Start(file);
}

void AssetFileLoader::Download(IAssetFile& wanted) {
    auto& file = static_cast<AssetFileBase&>(wanted);
    if (!file.IsCachedOrLocal()) Start(file);
}

void AssetFileLoader::Start(AssetFileBase& file) {
    if ((file.IsLoaded() && !file._isMissed) || std::ranges::find(_active, &file) != _active.end()) return;
    std::erase(_pending, &file);
    if (_active.size() < loadFileMax) {
        _active.push_back(&file);
        Run(file);
    } else {
        _pending.insert(std::ranges::upper_bound(_pending, file._priority, {}, &AssetFileBase::_priority), &file);
    }
}

Task<> AssetFileLoader::Run(AssetFileBase& file) {
    const bool isWhole = co_await DownloadWithRetries(file);
    if (isWhole && std::exchange(file._isMissed, false)) file.Unload(), file._isLoaded = false;
    // Somebody may want it by now who didn't when the download began.
    if (file._priority != AssetFileLoadPriority::DownloadOnly && !file._isLoaded) co_await LoadOrStandIn(file);
    file._isMissed = file._isStandIn && !file.IsCachedOrLocal();  // what was damaged there has left the device, too
    std::erase(_active, &file);
    if (!_pending.empty()) Start(*_pending.front());
}

Task<bool> AssetFileLoader::DownloadWithRetries(AssetFileBase& file) {
    if (file.IsCachedOrLocal()) co_return true;
    const Time& time = World::Current().time;
    const double begin = time.unscaledNow;
    for (int tries = 0; !co_await file.DownloadAsync(_isOffline ? timeOutOffline : timeOutDownload); ++tries) {
        _isOffline |= tries == autoRetryCountOnDonwloadError || time.unscaledNow - begin >= timeOutDownload / 2;
        if (_isOffline) co_return false;
        co_await Delay(retryPause * 1000, CancelToken(this), Clock::Unscaled);
    }
    _isOffline = false;
    // What somebody shows without its file gets it now.
    for (AssetFileBase* missed : _filesInUse)
        if (missed->_isMissed && !missed->_users.empty()) Start(*missed);
    co_return true;
}

Task<> AssetFileLoader::LoadOrStandIn(AssetFileBase& file) {
    file._isStandIn = false;
    try {
        co_await file.LoadAsync();
    } catch (const Cancelled&) {
        throw;
    } catch (const std::exception& error) {
        AppLog::Error("Load Failed. Dummy file loaded:", file.FileName(), "\n", error.what());
        file._isStandIn = true;
    }
    file._isLoaded = true;
}

void AssetFileLoader::UnloadUnused() {
    const auto isIdle = [](AssetFileBase* file) { return file->_isLoaded && !file->_isStandIn; };
    const size_t count = _active.size() + size_t(std::ranges::count_if(_filesInUse, isIdle));
    if (count <= maxFilesOnMemory) return;
    size_t surplus = count - minFilesOnMemory;
    std::erase_if(_filesInUse, [&](AssetFileBase* file) {
        if (surplus == 0 || !isIdle(file) || !file->_users.empty()) return false;
        --surplus;
        file->Unload();
        file->_isLoaded = false;
        file->_priority = AssetFileLoadPriority::DownloadOnly;
        return true;
    });
}

int AssetFileLoader::Count(AssetFileLoadPriority leastUrgent) const {
    const auto counts = [&](AssetFileBase* file) { return !file->_isLoaded && file->_priority <= leastUrgent; };
    return int(std::ranges::count_if(_active, counts) + std::ranges::count_if(_pending, counts));
}

}  // namespace game
