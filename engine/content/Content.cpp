#include "engine/content/Content.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <mutex>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Crypto.h"
#include "engine/data/Files.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path CachedBundle(const CatalogBundle& bundle) { return CacheFolder() / "content" / bundle.sha256; }

// A whole file as memory.
class MappedFile {
  public:
    explicit MappedFile(const fs::path& path) {
        int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
        if (file < 0) return;
        struct stat info {};
        fstat(file, &info);
        void* data = info.st_size ? mmap(nullptr, size_t(info.st_size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
        if (data != MAP_FAILED) _bytes = {static_cast<const char*>(data), size_t(info.st_size)};
        close(file);
    }
    ~MappedFile() {
        if (!_bytes.empty()) munmap(const_cast<char*>(_bytes.data()), _bytes.size());
    }
    MappedFile(const MappedFile&) = delete;
    std::string_view Bytes() const { return _bytes; }

  private:
    std::string_view _bytes;
};

// Takes a download piece by piece, on the network thread, and puts the file in place if it is the promised one.
class BundleWriter {
  public:
    explicit BundleWriter(const CatalogBundle& bundle) : _bundle(bundle), _path(CachedBundle(bundle)) {
        std::error_code ignored;
        fs::create_directories(_path.parent_path(), ignored);
        _part = _path;
        _part += ".part";
        _file = open(_part.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    }
    ~BundleWriter() { Discard(); }

    // Leaves nothing behind of what isn't in place. Another try may then begin under the same name.
    void Discard() {
        if (_file < 0) return;
        close(std::exchange(_file, -1));
        unlink(_part.c_str());
    }

    bool Write(std::string_view piece) {
        _size += piece.size();
        if (_size > _bundle.size) return false;
        _hash.Add(piece);
        while (!piece.empty()) {
            ssize_t written = write(_file, piece.data(), piece.size());
            if (written <= 0) return _storageFailed = true, false;
            piece.remove_prefix(size_t(written));
        }
        return true;
    }

    bool StorageFailed() const { return _storageFailed; }

    bool Finish() {
        if (_size != _bundle.size || ToHex(_hash.Finish()) != _bundle.sha256) return false;
        _storageFailed = fsync(_file) != 0 || rename(_part.c_str(), _path.c_str()) != 0;
        return !_storageFailed;
    }

  private:
    const CatalogBundle _bundle;
    fs::path _path, _part;
    int _file = -1;
    uint64_t _size = 0;
    Sha256Stream _hash;
    std::atomic<bool> _storageFailed{false};
};

}  // namespace

// A catalog and what the cache holds of it.
struct Content::Index {
    struct Bundle {
        std::mutex mutex;
        std::atomic<bool> cached{false};
        std::unique_ptr<MappedFile> file;  // from the first use on, then known to be whole
    };

    Catalog catalog;
    std::string folder;  // address of the bundles, with a slash
    std::vector<Bundle> bundles;
    std::unordered_map<std::string_view, const CatalogFile*> byPath;
    std::unordered_multimap<std::string_view, const CatalogFile*> byAddress;

    explicit Index(Catalog read) : catalog(std::move(read)), bundles(catalog.bundles.size()) {
        for (auto& file : catalog.files) {
            byPath.emplace(file.path, &file);
            byAddress.emplace(file.Address(), &file);
        }
        for (size_t i = 0; i < bundles.size(); ++i) {
            std::error_code error;
            bundles[i].cached =
                fs::file_size(CachedBundle(catalog.bundles[i]), error) == catalog.bundles[i].size && !error;
        }
    }

    std::optional<std::string> Read(std::string_view path) {
        auto found = byPath.find(path);
        if (found == byPath.end()) return {};
        const CatalogFile& file = *found->second;
        Bundle& bundle = bundles[file.bundle];
        std::lock_guard lock(bundle.mutex);
        if (!bundle.cached) return {};
        if (!bundle.file) Open(bundle, catalog.bundles[file.bundle]);
        if (!bundle.file) return {};
        return std::string(bundle.file->Bytes().substr(file.offset, file.size));
    }

    void Open(Bundle& bundle, const CatalogBundle& promised) {
        auto file = std::make_unique<MappedFile>(CachedBundle(promised));
        if (file->Bytes().size() == promised.size && ToHex(Sha256(file->Bytes())) == promised.sha256) {
            bundle.file = std::move(file);
            return;
        }
        LogError(promised.file, ": damaged in the cache; it has to be downloaded again");
        bundle.cached = false;
        unlink(CachedBundle(promised).c_str());
    }

    bool IsMissing(int bundle) const { return !bundles[bundle].cached; }
};

// The present catalog, for readers on any thread.
struct Content::Shelf {
    std::mutex mutex;
    std::shared_ptr<Index> index;

    std::shared_ptr<Index> Get() {
        std::lock_guard lock(mutex);
        return index;
    }
    void Set(std::shared_ptr<Index> next) {
        std::lock_guard lock(mutex);
        index = std::move(next);
        AssetsChanged();
    }
};

float ContentDownload::Progress() const {
    if (finished.IsDone() && failure == Failure::None) return 1;
    uint64_t received = _done + (_exchange ? _exchange->received.load() : 0);
    return _total ? float(std::min(1.0, double(received) / double(_total))) : 0;
}

void ContentDownload::Abort() {
    _aborted = true;
    if (_exchange) _exchange->Abort();
}

Content::Content() : _shelf(std::make_shared<Shelf>()) {
    SetAssetReader([shelf = _shelf](std::string_view path) -> std::optional<std::string> {
        auto index = shelf->Get();
        return index ? index->Read(path) : std::nullopt;
    });
}

Content::~Content() { SetAssetReader(nullptr); }

Task<std::shared_ptr<const void>> Content::LoadDecoded(std::string address, std::type_index type, Decode decode) {
    const std::pair key(address, type);
    if (auto loaded = _loaded[key].lock()) co_return loaded;

    // A short loss of the network passes unseen, and so does what is damaged in the cache: reading takes it away there.
    constexpr int tries = 4;
    constexpr double silence = 6;  // seconds without a byte
    using Failure = ContentDownload::Failure;
    std::string fault = "there is no such content";
    for (int i = 1;; ++i) {
        Failure failure = Failure::None;
        if (IsMissing(address)) {
            const std::shared_ptr<ContentDownload> download = Download(address, silence);
            co_await download->finished;
            failure = download->failure;
            if (failure != Failure::None) fault = download->error;
            if (failure != Failure::None && failure != Failure::Storage && i < tries) {
                co_await Delay(i * 1000, CancelToken(this), Clock::Unscaled);
                continue;
            }
        }
        Task<std::shared_ptr<const void>> decoding = Workers::Compute([path = address + ".json", decode] {
            auto bytes = ReadAsset(path);
            return bytes ? decode(std::move(*bytes), path) : nullptr;
        });
        if (auto asset = co_await decoding) {
            _loaded[key] = asset;
            co_return asset;
        }
        if (failure != Failure::None || i >= tries || !IsMissing(address))
            throw std::runtime_error(address + ".json: " + fault);
    }
}

Task<std::optional<std::string>> Content::FetchCatalog(std::string url) {
    HttpResult answer = co_await http->Send({.url = url, .stallTimeout = 20});
    if (answer.Succeeded()) co_return std::move(answer.body);
    LogError(url, ": not fetched: ", answer.error);
    co_return std::nullopt;
}

Task<std::optional<bool>> Content::HasNewCatalog() {
    std::optional<std::string> text = co_await FetchCatalog(_catalogUrl);
    if (!text) co_return std::nullopt;
    co_return Sha256(*text) != _catalogHash;
}

Task<bool> Content::LoadCatalog(std::string url) {
    std::optional<std::string> text = co_await FetchCatalog(url);
    if (!text) co_return false;
    try {
        auto index = std::make_shared<Index>(Catalog::Read(*text, url));
        index->folder = url.substr(0, url.rfind('/') + 1);
        Tidy(index->catalog);
        _shelf->Set(std::move(index));
        _catalogUrl = url;
        _catalogHash = Sha256(*text);
        _loaded.clear();
        co_return true;
    } catch (const JsonError& error) {
        LogError(error.what());
        co_return false;
    }
}

// Old bundles go, and the halves that a sudden end has left.
void Content::Tidy(const Catalog& catalog) const {
    std::error_code error;
    for (fs::directory_iterator file(CacheFolder() / "content", error), end; !error && file != end;
         file.increment(error)) {
        const std::string name = file->path().filename(), hash = name.substr(0, name.find('.'));
        const bool isNamed = std::ranges::any_of(catalog.bundles, [&](auto& bundle) { return bundle.sha256 == name; });
        std::error_code ignored;
        if ((isNamed && file->is_regular_file(ignored)) || _fetching.contains(hash)) continue;
        fs::remove_all(file->path(), ignored);
    }
}

std::vector<Content::Missing> Content::MissingFor(const std::function<bool(std::string_view)>& fits) const {
    std::vector<Missing> list;
    auto index = _shelf->Get();
    if (!index) return list;
    std::vector<bool> counted(index->bundles.size());
    for (auto& file : index->catalog.files) {
        if (counted[file.bundle] || !fits(file.Address())) continue;
        Missing missing{std::string(file.Address())};
        for (int bundle : index->catalog.WithNeeds(file.bundle)) {
            if (!counted[bundle] && index->IsMissing(bundle)) missing.size += index->catalog.bundles[bundle].size;
            counted[bundle] = true;
        }
        if (missing.size > 0) list.push_back(std::move(missing));
    }
    return list;
}

std::vector<Content::Missing> Content::MissingForLabel(std::string_view label) const {
    std::vector<Missing> list;
    auto index = _shelf->Get();
    if (!index) return list;
    std::vector<bool> counted(index->bundles.size());
    for (auto& file : index->catalog.files) {
        if (std::ranges::find(file.labels, label) == file.labels.end()) continue;
        for (int bundle : index->catalog.WithNeeds(file.bundle)) {
            if (!counted[bundle] && index->IsMissing(bundle))
                list.push_back({index->catalog.bundles[bundle].file, index->catalog.bundles[bundle].size});
            counted[bundle] = true;
        }
    }
    return list;
}

bool Content::IsMissing(std::string_view address) const {
    const std::shared_ptr<Index> index = _shelf->Get();
    if (!index) return false;
    const auto [first, last] = index->byAddress.equal_range(address);
    return std::any_of(first, last, [&](const auto& found) {
        return std::ranges::any_of(index->catalog.WithNeeds(found.second->bundle),
                                   [&](int bundle) { return index->IsMissing(bundle); });
    });
}

std::shared_ptr<ContentDownload> Content::Download(std::string key, double stallTimeout) {
    std::vector<int> bundles;
    const std::shared_ptr<Index> index = _shelf->Get();
    if (index) {
        auto [first, last] = index->byAddress.equal_range(key);
        for (auto found = first; found != last; ++found)
            for (int bundle : index->catalog.WithNeeds(found->second->bundle))
                if (std::ranges::find(bundles, bundle) == bundles.end()) bundles.push_back(bundle);
        for (size_t i = 0; i < index->catalog.bundles.size(); ++i)
            if (index->catalog.bundles[i].file == key) bundles.push_back(int(i));
    }
    auto download = std::make_shared<ContentDownload>();
    download->_stallTimeout = stallTimeout;
    if (bundles.empty()) {
        download->failure = ContentDownload::Failure::Data;
        download->error = key + ": the catalog doesn't know it";
        download->finished.SetResult();
        return download;
    }
    std::erase_if(bundles, [&](int bundle) { return !index->IsMissing(bundle); });
    RunDownload(download, std::move(bundles));
    return download;
}

Task<> Content::RunDownload(std::shared_ptr<ContentDownload> download, std::vector<int> bundles) {
    auto index = _shelf->Get();
    for (int bundle : bundles) download->_total += index->catalog.bundles[bundle].size;
    for (int bundle : bundles) {
        const std::string& hash = index->catalog.bundles[bundle].sha256;
        // Somebody else may be fetching it. What fails for him fails for all, unless he has called it off.
        for (auto other = _fetching.find(hash); other != _fetching.end(); other = _fetching.find(hash)) {
            const Fetching fetching = other->second;
            co_await fetching.finished;
            if (fetching.download->_aborted) continue;
            download->failure = fetching.download->failure;
            download->error = fetching.download->error;
        }
        if (index->IsMissing(bundle) && download->failure == ContentDownload::Failure::None)
            co_await FetchBundle(download, index, bundle);
        if (download->failure != ContentDownload::Failure::None) break;  // the progress stays where it was
        download->_exchange = nullptr;
        download->_done += index->catalog.bundles[bundle].size;
    }
    download->finished.SetResult();
}

Task<> Content::FetchBundle(std::shared_ptr<ContentDownload> download, std::shared_ptr<Index> index, int bundle) {
    using Failure = ContentDownload::Failure;
    auto fail = [&](Failure failure, std::string error) {
        download->failure = failure;
        download->error = index->catalog.bundles[bundle].file + ": " + std::move(error);
    };
    if (download->_aborted) co_return fail(Failure::Network, "aborted");

    const CatalogBundle& promised = index->catalog.bundles[bundle];
    const Completion<> fetched = _fetching.emplace(promised.sha256, Fetching{download, {}}).first->second.finished;
    auto writer = std::make_shared<BundleWriter>(promised);
    download->_exchange = http->Start({.url = index->folder + promised.file,
                                       .stallTimeout = download->_stallTimeout,
                                       .sink = [writer](std::string_view piece) { return writer->Write(piece); }});
    co_await download->_exchange->finished;
    auto exchange = download->_exchange;  // counts in the progress until the bundle is in place
    bool isWhole = false;
    if (exchange->result.Succeeded()) {
        Task<bool> finishing = Workers::Compute([writer] { return writer->Finish(); });
        isWhole = co_await finishing;
    }

    if (writer->StorageFailed()) fail(Failure::Storage, "Unable to write data");
    else if (exchange->result.outcome == HttpResult::Outcome::Data) fail(Failure::Data, "Data Processing Error");
    else if (!exchange->result.Succeeded()) fail(Failure::Network, exchange->result.error);
    else if (!isWhole) fail(Failure::Data, "Data Processing Error: not what the catalog promises");
    else index->bundles[bundle].cached = true, AssetsChanged();
    writer->Discard();
    _fetching.erase(promised.sha256);
    fetched.SetResult();
}

void Content::ClearCache() {
    std::error_code error;
    fs::remove_all(CacheFolder() / "content", error);
    if (error) LogError(CacheFolder().string(), ": not cleared (", error.message(), ")");
    _loaded.clear();
    if (auto index = _shelf->Get()) {
        auto fresh = std::make_shared<Index>(index->catalog);
        fresh->folder = index->folder;
        _shelf->Set(std::move(fresh));
    }
}

}  // namespace engine
