// Assets by address, wherever they lie: shipped with the game, made by the build, or downloaded.
//
//   Inject<Content> content;
//   std::shared_ptr<const StageData> stage = co_await content->Load<StageData>("stages/Stage_m001_easy");
//
// Letting go of the last pointer releases the asset. Reading and decoding happen on the engine's own threads.
// What a catalog lists is downloaded once, kept in the cache folder and then preferred to what was shipped;
// ReadAsset finds it too, so pictures, sounds and shaders come the same way.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/content/Catalog.h"
#include "engine/core/Container.h"
#include "engine/core/Task.h"
#include "engine/net/Http.h"

namespace engine {

// A download under way.
class ContentDownload {
  public:
    enum class Failure {
        None,
        Network,  // try again later
        Data,     // what arrived is not what the catalog promises
        Storage   // no room, or no right to write
    };

    Completion<> finished;
    Failure failure = Failure::None;  // valid once finished
    std::string error;                // for the log

    float Progress() const;  // 0 to 1
    void Abort();            // ends soon, as a network failure

  private:
    friend class Content;
    uint64_t _total = 0, _done = 0;
    double _stallTimeout = 0;
    bool _aborted = false;
    std::shared_ptr<HttpExchange> _exchange;
};

class Content : public Tracked {
  public:
    Inject<Http> http;

    Content();
    ~Content();

    // The record in the JSON file of this address; it is downloaded if need be, with some tries. Throws when there is
    // none, or it doesn't fit the record.
    template <class T>
    Task<std::shared_ptr<const T>> Load(std::string address);

    // ---- Downloadable content

    // Reads the catalog at an address; its bundles lie beside it. It takes the place of the one before, and what it
    // no longer names leaves the cache. False, with the old one kept, when it can't be had.
    Task<bool> LoadCatalog(std::string url);
    // Whether the host has another one by now. Nothing: it can't be asked.
    Task<std::optional<bool>> HasNewCatalog();

    struct Missing {
        std::string key;    // for Download
        uint64_t size = 0;  // bytes
    };
    // What is still to be downloaded for the files whose address fits: each bundle once, under the first address
    // that needs it.
    std::vector<Missing> MissingFor(const std::function<bool(std::string_view address)>& fits) const;
    // The same for a label, bundle by bundle.
    std::vector<Missing> MissingForLabel(std::string_view label) const;

    // Whether the catalog has it and the cache lacks it, or something that it needs.
    bool IsMissing(std::string_view address) const;

    // Fetches what an address, or a bundle, needs and the cache lacks. What others are fetching is shared. A key that
    // the catalog doesn't know fails, and so does a host that sends nothing for so many seconds.
    std::shared_ptr<ContentDownload> Download(std::string key, double stallTimeout = 20);

    void ClearCache();

  private:
    struct Index;
    struct Shelf;
    using Decode = std::function<std::shared_ptr<const void>(std::string bytes, const std::string& path)>;

    void Tidy(const Catalog& catalog) const;
    Task<std::optional<std::string>> FetchCatalog(std::string url);
    Task<std::shared_ptr<const void>> LoadDecoded(std::string address, std::type_index type, Decode decode);
    Task<> RunDownload(std::shared_ptr<ContentDownload> download, std::vector<int> bundles);
    Task<> FetchBundle(std::shared_ptr<ContentDownload> download, std::shared_ptr<Index> index, int bundle);

    std::shared_ptr<Shelf> _shelf;  // shared with the threads that read
    std::string _catalogUrl, _catalogHash;
    struct Fetching {
        std::shared_ptr<const ContentDownload> download;  // for whom
        Completion<> finished;
    };
    std::map<std::string, Fetching> _fetching;  // by the hash of the bundle
    std::map<std::pair<std::string, std::type_index>, std::weak_ptr<const void>> _loaded;
};

template <class T>
Task<std::shared_ptr<const T>> Content::Load(std::string address) {
    Task<std::shared_ptr<const void>> load = LoadDecoded(
        std::move(address), typeid(T),
        [](std::string bytes, const std::string& path) { return std::make_shared<const T>(ReadJson<T>(bytes, path)); });
    co_return std::static_pointer_cast<const T>(co_await load);
}

}  // namespace engine
