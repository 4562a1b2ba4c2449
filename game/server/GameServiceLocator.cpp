#include "game/server/GameServiceLocator.h"

#include <strings.h>

#include "engine/data/Format.h"
#include "game/AppLog.h"
#include "game/RuntimeBuildConfig.h"
#include "game/server/Encryption.h"

namespace game {

namespace {

struct Entrypoint {
    struct Version {
        std::string platform, version, redirect_url;
        FIELDS(Version, (), platform, version, redirect_url)
    };
    std::string ios_store_link, android_store_link;
    std::vector<Version> versions;
    FIELDS(Entrypoint, (), ios_store_link, android_store_link, versions)

    const Version* Find(const std::string& version) const {
        for (auto& entry : versions)
            if (strcasecmp(entry.platform.c_str(), "android") == 0 && entry.version == version) return &entry;
        return nullptr;
    }
};

struct ServerInformation {
    struct MaintenanceStatus {
        bool under_maintenance = false;
        std::string message;
        FIELDS(MaintenanceStatus, (), under_maintenance, message)
    } maintenance_status;
    struct PolicyVersions {
        int terms_version = 0;
        FIELDS(PolicyVersions, (), terms_version)
    } policy_versions;
    std::string endpoint;
    FIELDS(ServerInformation, (), endpoint, maintenance_status, policy_versions)
};

}  // namespace

template <class Document>
Task<std::optional<Document>> GameServiceLocator::FetchJsonAsync(std::string url) {
    // The time keeps caches on the way from answering with an old document.
    std::string address =
        url + (url.find('?') == url.npos ? "?" : "&") + "ts=" + *Format("{0:ddHHmmssfff}", DateTime::Now());
    HttpResult answer = co_await http->Send({.url = address, .timeout = GameServer::Timeout});
    if (!answer.Succeeded()) {
        AppLog::Error(url, ": not fetched: ", answer.error);
        co_return std::nullopt;
    }
    try {
        co_return ReadJson<Document>(answer.body, url);
    } catch (const JsonError& error) {
        AppLog::Exception(error);
        co_return std::nullopt;
    }
}

Task<ServiceStatus> GameServiceLocator::RetrieveInfoAsync() {
    auto& config = RuntimeBuildConfig::Instance();
    if (config.serverUrl.empty() && startServer) co_await startServer();
    if (config.serverUrl.empty()) {
        AppLog::Error("no server is named in the deployment file");
        co_return ServiceStatus{.Error = true};
    }
    auto entry = co_await FetchJsonAsync<Entrypoint>(config.serverUrl);
    if (!entry) co_return ServiceStatus{.Error = true};
    auto* version = entry->Find(config.version);
    if (!version) co_return ServiceStatus{.UpdateRequired = true, .StoreUrl = entry->android_store_link};

    auto information = co_await FetchJsonAsync<ServerInformation>(version->redirect_url);
    if (!information) co_return ServiceStatus{.Error = true};
    auto& maintenance = information->maintenance_status;
    if (maintenance.under_maintenance)
        co_return ServiceStatus{.UnderMaintenance = true, .MaintenanceMessage = maintenance.message};
    if (information->endpoint.empty()) {
        AppLog::Error(version->redirect_url, ": names no game server");
        co_return ServiceStatus{.Error = true};
    }
    server->SetHostUrl(information->endpoint);
    co_return ServiceStatus{.TermsVersion = information->policy_versions.terms_version};
}

Task<std::optional<std::string>> GameServiceLocator::FetchMasterAsync(std::string url) {
    // However long it takes, but not without a byte for 20 seconds.
    HttpResult answer = co_await http->Send({.url = url, .stallTimeout = GameServer::Timeout});
    auto* signature = answer.Header("X-ZOLTA-Response-Signature");
    if (answer.Succeeded() && signature && !Encryption::Verify(answer.body, *signature))
        answer = {.error = "its signature is wrong"};
    if (!answer.Succeeded()) {
        AppLog::Error(url, ": not fetched: ", answer.error);
        co_return std::nullopt;
    }
    co_return std::move(answer.body);
}

}  // namespace game
