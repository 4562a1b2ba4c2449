#include "game/menu/debug/DebugMenuModel.h"

#include <filesystem>

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/RuntimeBuildConfig.h"
#include "game/master/ClientMaster.h"
#include "game/menu/debug/ReadableAnswer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DebugMenuModel>(); });

namespace {

struct Players_Me : GetRequest {
    using Response = PlayerResponse;
    REQUEST(Players_Me)
};

template <class Enum>
std::string NameOf(Enum value) {
    return std::string(EnumNames(&value)[size_t(value)].name);
}

}  // namespace

// ---- The account

std::string DebugMenuModel::AuthInfo() const {
    return *Format("Player ID : {0}, Token : {1}\nAccess token : {2}", _session->GetPlayerId(),
                   MaskedSecret(_session->GetPlayerToken()), MaskedSecret(_server->accessToken));
}

// The login of the player before is gone for good.
Task<> DebugMenuModel::CreatePlayerAsync() {
    if (_session->GetPlayerId() != 0 && co_await ShowCommonDialogAsync("DEB01_01_01") != 1) co_return;
    auto request = std::make_shared<CreatePlayer>();
    if (co_await _server->Call(request))
        co_await _session->SaveAccount(request->ResponseData->id, request->ResponseData->token);
}

Task<> DebugMenuModel::LoginAsync() {
    auto request = std::make_shared<Login>();
    request->Parameters.id = _session->GetPlayerId();
    request->Parameters.token = _session->GetPlayerToken();
    co_await _server->PrioritizedCall(request);
}

Task<std::string> DebugMenuModel::ReadPlayerNameAsync() {
    auto request = std::make_shared<Players_Me>();
    if (!co_await _server->Call(request) && request->StatusCode == 401) {
        co_await LoginAsync();
        co_await _server->Call(request);
    }
    co_return request->Succeeded() && request->ResponseData->player ? request->ResponseData->player->name : "";
}

// The rest of the profile stays that of the player who is logged in now.
Task<bool> DebugMenuModel::SetPlayerNameAsync(std::string name) {
    if (!co_await _player->RefreshPlayerAsync()) co_return false;
    ProfileParam profile = _player->BuildProfileParam();
    profile.name = std::move(name);
    co_return co_await _player->UpdateProfileAsync(std::move(profile));
}

// ---- Where the game plays

const std::string& DebugMenuModel::ServerEndpoint() const { return RuntimeBuildConfig::Instance().serverUrl; }

Task<std::string> DebugMenuModel::AskServerAsync() {
    const ServiceStatus status = co_await _locator->RetrieveInfoAsync();
    if (status.Error) co_return "No answer";
    if (status.UpdateRequired) co_return "Wants a newer game";
    if (status.UnderMaintenance) co_return "Under maintenance: " + status.MaintenanceMessage;
    co_return "Open. Terms of service : " + std::to_string(status.TermsVersion);
}

Task<std::string> DebugMenuModel::ReadEnvironmentAsync() {
    auto request = std::make_shared<Env>();
    _environment = co_await _server->Call(request) ? request->ResponseData : nullptr;
    if (!_environment) co_return "";
    co_return *Format("masterVer : {0}\nclientVer : {1}\ndlc : {2}", _environment->masterVersionId,
                      _environment->clientVersion, _environment->dlcDataUrl);
}

// ---- Downloadable content

Task<std::string> DebugMenuModel::InitializeContentAsync() {
    if (!_environment) co_return "Read the environment first: it tells where the content is.";
    co_await _content->InitializeAsync(_environment->dlcDataUrl);
    co_return "Initialised";
}

Task<std::string> DebugMenuModel::LoadCatalogAsync() {
    co_return co_await _content->LoadRemoteCatalog() ? "Catalog loaded" : "The catalog can't be loaded";
}
Task<std::string> DebugMenuModel::CheckCatalogAsync() {
    co_return NameOf(co_await _content->CheckCatalogForUpdateAsync());
}
Task<std::string> DebugMenuModel::UpdateCatalogAsync() { co_return NameOf(co_await _content->UpdateCatalogAsync()); }

Task<std::string> DebugMenuModel::CountOutdatedFilesAsync() {
    const UpdatedContentsInfo files = co_await _content->GetUpdatedFilesInfoAsync();
    co_return *Format("num={0}, size={1}", files.Entries.size(), files.TotalSize);
}

Task<std::string> DebugMenuModel::RegisterForMessagesAsync() {
    co_await _messages->InitializeAsync();
    co_return "Listening for messages";
}

// ---- Films

std::vector<std::string> DebugMenuModel::MovieNames() const {
    std::vector<std::string> names;
    for (const auto& page : _clientMaster->AssetTutorial.GetAll())
        if (page->group_id.starts_with("TG")) names.push_back(std::filesystem::path(page->image).filename().string());
    return names;
}

std::string DebugMenuModel::MovieAddress(const std::string& name) const {
    if (_session->EnvResponse) return ResolveAddress(_session->EnvResponse->movieUrl, name + ".mp4");
    return ResolveAddress(ServerEndpoint(), "movies/" + name + ".mp4");
}

std::string ResolveAddress(std::string base, std::string_view relative) {
    base.resize(std::min(base.find_first_of("?#"), base.size()));
    const size_t scheme = base.find("://"), host = scheme == base.npos ? 0 : scheme + 3;
    const size_t slash = base.rfind('/');
    if (slash == base.npos || slash < host) base += '/';
    else base.resize(slash + 1);
    return base.append(relative);
}

}  // namespace game
