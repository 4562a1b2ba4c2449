#include "engine/net/Http.h"

#include <curl/curl.h>
#include <strings.h>

#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

namespace {

// The host as curl itself will read the address, so that no trick in its spelling gets past the check.
std::string PartOf(std::string_view url, CURLUPart part) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parsed.get(), CURLUPART_URL, std::string(url).c_str(), 0) ||
        curl_url_get(parsed.get(), part, &text, 0))
        return {};
    std::string result(text);
    curl_free(text);
    return result;
}

bool IsThisMachine(std::string_view url) {
    std::string host = PartOf(url, CURLUPART_HOST);
    return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

bool SameName(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

}  // namespace

bool IsSafeAddress(std::string_view url) {
    std::string scheme = PartOf(url, CURLUPART_SCHEME);
    return scheme == "https" || (scheme == "http" && IsThisMachine(url));
}

const std::string* HttpResult::Header(std::string_view name) const {
    for (auto& header : headers)
        if (SameName(header.name, name)) return &header.value;
    return nullptr;
}

// What the main thread and the network thread share.
struct Http::Network {
    // One exchange as curl sees it.
    struct Transfer {
        std::shared_ptr<HttpExchange> exchange;
        curl_slist* headers = nullptr;
        char error[CURL_ERROR_SIZE] = {};

        ~Transfer() { curl_slist_free_all(headers); }
    };

    CURLM* multi = curl_multi_init();
    std::mutex mutex;
    std::condition_variable arrived;
    std::vector<std::shared_ptr<HttpExchange>> starting, finished;
    bool stop = false;
    int open = 0;  // used by the main thread alone
    std::thread thread{[this] { Run(); }};

    ~Network() {
        {
            std::lock_guard lock(mutex);
            stop = true;
        }
        curl_multi_wakeup(multi);
        thread.join();
        curl_multi_cleanup(multi);
    }

    void Run() {
        std::map<CURL*, std::unique_ptr<Transfer>> transfers;
        while (true) {
            std::vector<std::shared_ptr<HttpExchange>> added;
            {
                std::lock_guard lock(mutex);
                if (stop) break;
                added.swap(starting);
            }
            for (auto& exchange : added) {
                auto transfer = std::make_unique<Transfer>();
                transfer->exchange = std::move(exchange);
                CURL* easy = Prepare(*transfer);
                curl_multi_add_handle(multi, easy);
                transfers[easy] = std::move(transfer);
            }
            int running = 0;
            curl_multi_perform(multi, &running);
            int left;
            while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
                if (message->msg != CURLMSG_DONE) continue;
                CURL* easy = message->easy_handle;
                const CURLcode code = message->data.result;
                curl_multi_remove_handle(multi, easy);  // and with it the message
                Finish(*transfers[easy], easy, code);
                curl_easy_cleanup(easy);
                transfers.erase(easy);
            }
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
        for (auto& [easy, transfer] : transfers) {
            curl_multi_remove_handle(multi, easy);
            curl_easy_cleanup(easy);
        }
    }

    static CURL* Prepare(Transfer& transfer) {
        auto& request = transfer.exchange->_request;
        CURL* easy = curl_easy_init();
        auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        if (IsThisMachine(request.url)) set(CURLOPT_PROXY, "");
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // what is called off doesn't wait for a name server that keeps silent
        set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
        set(CURLOPT_CONNECTTIMEOUT_MS, long(request.stallTimeout * 1000));
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, long(std::ceil(request.stallTimeout)));
        set(CURLOPT_ERRORBUFFER, transfer.error);

        if (request.method == HttpMethod::Post || request.method == HttpMethod::Put) {
            set(CURLOPT_POST, 1L);
            set(CURLOPT_POSTFIELDS, request.body.data());
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        }
        if (request.method == HttpMethod::Put) set(CURLOPT_CUSTOMREQUEST, "PUT");
        if (request.method == HttpMethod::Delete)
            set(CURLOPT_CUSTOMREQUEST, "DELETE");
        else
            set(CURLOPT_ACCEPT_ENCODING, "gzip");
        for (auto& header : request.headers) {
            // Curl leaves out a header that ends in a colon, and sends one with a semicolon as empty.
            std::string line = header.name + (header.value.empty() ? ";" : ": " + header.value);
            transfer.headers = curl_slist_append(transfer.headers, line.c_str());
        }
        transfer.headers = curl_slist_append(transfer.headers, "Expect:");  // no waiting for "100 Continue"
        set(CURLOPT_HTTPHEADER, transfer.headers);

        set(CURLOPT_HEADERDATA, &transfer);
        set(CURLOPT_HEADERFUNCTION, TakeHeader);
        set(CURLOPT_WRITEDATA, easy);
        set(CURLOPT_PRIVATE, &transfer);
        set(CURLOPT_WRITEFUNCTION, TakeBody);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFODATA, transfer.exchange.get());
        set(CURLOPT_XFERINFOFUNCTION, TakeProgress);
        return easy;
    }

    static size_t TakeHeader(char* data, size_t, size_t size, void* to) {
        auto& result = static_cast<Transfer*>(to)->exchange->result;
        std::string_view line(data, size);
        while (!line.empty() && std::string_view(" \r\n").find(line.back()) != line.npos) line.remove_suffix(1);
        size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) result.headers.clear();
        if (colon == line.npos) return size;
        size_t start = std::min(line.find_first_not_of(' ', colon + 1), line.size());
        result.headers.push_back({std::string(line.substr(0, colon)), std::string(line.substr(start))});
        return size;
    }

    static size_t TakeBody(char* data, size_t, size_t size, void* from) {
        Transfer* transfer;
        long status = 0;
        curl_easy_getinfo(from, CURLINFO_PRIVATE, &transfer);
        curl_easy_getinfo(from, CURLINFO_RESPONSE_CODE, &status);
        auto& exchange = *transfer->exchange;
        if (exchange._request.sink && status < 400) return exchange._request.sink({data, size}) ? size : 0;
        exchange.result.body.append(data, size);
        return size;
    }

    // Curl gives the transfer up when this isn't 0.
    static int TakeProgress(void* of, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
        auto& exchange = *static_cast<HttpExchange*>(of);
        exchange.received = uint64_t(received);
        exchange.total = uint64_t(total);
        return int(exchange._aborted);
    }

    void Finish(Transfer& transfer, CURL* easy, CURLcode code) {
        using Outcome = HttpResult::Outcome;
        auto& result = transfer.exchange->result;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        if (code == CURLE_OK) {
            result.status = int(status);
            result.outcome = status < 400 ? Outcome::Success : Outcome::Protocol;
            if (status >= 400) result.error = "HTTP status " + std::to_string(status);
        } else {
            bool badData = code == CURLE_WRITE_ERROR || code == CURLE_BAD_CONTENT_ENCODING;
            result.outcome = badData ? Outcome::Data : Outcome::Connection;
            result.error = transfer.error[0] ? transfer.error : curl_easy_strerror(code);
            result.headers.clear();  // half an answer is none
            result.body.clear();
        }
        Hand(std::move(transfer.exchange));
    }

    void Hand(std::shared_ptr<HttpExchange> exchange) {
        {
            std::lock_guard lock(mutex);
            finished.push_back(std::move(exchange));
        }
        arrived.notify_one();
    }
};

void HttpExchange::Abort() {
    _aborted = true;
    if (auto network = std::static_pointer_cast<Http::Network>(_network.lock())) curl_multi_wakeup(network->multi);
}

Http::Http() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) LogError("network: the HTTP library doesn't start; every request will fail");
    _network = std::make_shared<Network>();
    World::Current().At(Phase::Platform, this, [this] { Deliver(); });
}

Http::~Http() = default;

std::shared_ptr<HttpExchange> Http::Start(HttpRequest request) {
    auto exchange = std::make_shared<HttpExchange>();
    exchange->_request = std::move(request);
    exchange->_network = _network;
    ++_network->open;
    if (!IsSafeAddress(exchange->_request.url)) {
        exchange->result.error = "the address is neither https nor on this machine";
        _network->Hand(exchange);
        return exchange;
    }
    {
        std::lock_guard lock(_network->mutex);
        _network->starting.push_back(exchange);
    }
    curl_multi_wakeup(_network->multi);
    return exchange;
}

Task<HttpResult> Http::Send(HttpRequest request) {
    auto exchange = Start(std::move(request));
    co_await exchange->finished;
    co_return std::move(exchange->result);
}

bool Http::IsBusy() const { return _network->open > 0; }

void Http::WaitForAnswer(int milliseconds) {
    std::unique_lock lock(_network->mutex);
    if (_network->open > 0)
        _network->arrived.wait_for(lock, std::chrono::milliseconds(milliseconds),
                                   [&] { return !_network->finished.empty(); });
}

void Http::Deliver() {
    std::vector<std::shared_ptr<HttpExchange>> finished;
    {
        std::lock_guard lock(_network->mutex);
        finished.swap(_network->finished);
    }
    for (auto& exchange : finished) {
        --_network->open;
        exchange->finished.SetResult();
    }
}

}  // namespace engine
