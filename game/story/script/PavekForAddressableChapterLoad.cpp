#include "game/story/script/PavekForAddressableChapterLoad.h"

#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"

namespace game {

static const StoryInstaller installer(StoryStaging::Full, [](Container& episode) {
    episode.Bind<PavekForAddressableChapterLoad>();
});

Task<> PavekForAddressableChapterLoad::LoadChpater(size_t index) {
    const std::string key = chapterKeyList.at(index);
    AdvEngine& engine = *_engine;
    if (engine.ExitsChapter(key)) co_return;
    const CancelToken token(&engine);
    try {
        const auto chapter = co_await _content->Load<AdvChapterData>(key);
        if (chapter->chapterName.empty()) throw std::runtime_error("it has no chapterName");
        if (!token.IsCancelled()) engine.LoadChapter(*chapter);
    } catch (const std::exception& error) {
        AppLog::Error(key, " is  not scenario file: ", error.what());
    }
}

uint64_t PavekForAddressableChapterLoad::DownloadSize() const {
    std::set<std::string, std::less<>> addresses;
    for (const IAssetFile* file : _engine->DataManager().GetAllFileSet())
        for (std::string& address : file->ContentAddresses()) addresses.insert(std::move(address));
    const auto missing = _content->MissingFor([&](std::string_view address) { return addresses.contains(address); });
    uint64_t size = 0;
    for (const Content::Missing& bundle : missing) size += bundle.size;
    return size;
}

}  // namespace game
