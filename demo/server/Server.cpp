#include "demo/server/Server.h"

#include <httplib.h>

#include <cerrno>
#include <cstring>
#include <thread>

#include "demo/server/DatabaseFile.h"
#include "demo/server/Pages.h"
#include "demo/server/People.h"
#include "demo/server/Routes.h"
#include "demo/server/SignIn.h"
#include "demo/server/Veteran.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/FolderHold.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr const char* json = "application/json";
constexpr size_t longestBody = 1 << 20;

struct Problem {
    std::string type, title;
    int status = 400;
    std::string detail;
    Json data;
    FIELDS(Problem, (), type, title, status, detail, data)
};

int StatusOf(std::string_view type) {
    if (type == "NOT_FOUND") return 404;
    if (type == "SESSION_EXPIRED" || type == "UNKNOWN_PLAYER" || type == "LOST_PLAYER") return 401;
    if (type == "MAINTENANCE" || type == "GAME_MAINTENANCE") return 503;
    if (type == "SERVER_ERROR") return 500;
    if (type == "DISK_ERROR") return 507;
    return 400;
}

}  // namespace

struct Server::State {
    explicit State(Options options)
        : options(std::move(options)),
          data(this->options.data),
          hold(data),
          keys(data),
          databaseFile(data / "server.db"),
          database(databaseFile.Path()),
          random(this->options.seed ? *this->options.seed : std::random_device{}()) {}

    // One request of the game: checked, done and stored as a whole, or not at all.
    std::string Answer(const httplib::Request& request, std::string_view path);
    struct Session {
        uint64_t player = 0;
        std::string day;  // on which he logged in
    };
    Session FindSession(const httplib::Request& request);
    void CheckVersions(const httplib::Request& request);
    std::string EntryPoint(std::string_view path);
    std::string Information(std::string_view path);
    void Serve(const httplib::Request& request, httplib::Response& response);
    bool ServePage(const httplib::Request& request, std::string_view path, httplib::Response& response);
    bool ServeFile(std::string_view path, httplib::Response& response);
    void Refuse(const Refusal& refusal, httplib::Response& response);
    std::shared_ptr<const World> CurrentWorld();
    Call NewCall(std::string path, Json body = {});

    Options options;
    std::filesystem::path data;
    FolderHold hold;
    Keys keys;
    Faults faults;
    Pages pages{options.content / "web"};
    httplib::Server http;
    std::thread listener;
    std::string address, contentVersion;

    std::mutex mutex;  // guards what follows; requests are done one after another
    DatabaseFile databaseFile;
    Database database;
    std::mt19937_64 random;
    std::shared_ptr<const World> world;
};

Server::Server(Options options) : _state(std::make_unique<State>(std::move(options))) {}

Server::~Server() { Stop(); }

int Server::Start() {
    auto& state = *_state;
    // Two servers on one port would share its players' requests; the library allows that unless told otherwise.
    socket_t opened = INVALID_SOCKET;
    state.http.set_socket_options([&opened](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);  // a port that has just been left is free
        opened = socket;
    });
    int port = state.options.port ? state.options.port : state.http.bind_to_any_port("127.0.0.1");
    if (port <= 0 || (state.options.port && !state.http.bind_to_port("127.0.0.1", port)))
        throw std::runtime_error("the demo server can't use port " + std::to_string(port) + ": " +
                                 std::strerror(errno));
    listen(opened, SOMAXCONN);  // the library lets five wait, and turns others away
    state.address = "http://127.0.0.1:" + std::to_string(port);
    state.keys.WriteDeployment(DeploymentFile(), state.address + "/entrypoint.json");
    auto catalog = ReadFile(state.options.content / "host/Android/catalog_latest.json");
    state.contentVersion = catalog ? ToHex(Sha256(*catalog)).substr(0, 16) : "none";
    state.CurrentWorld();

    auto serve = [&state](const httplib::Request& request, httplib::Response& response) {
        state.Serve(request, response);
    };
    // The limit counts for what is announced only, so the length must be, and it must be all.
    state.http.set_payload_max_length(longestBody);
    state.http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        const bool isPacked = request.has_header("Content-Encoding");
        const bool hasLength = request.has_header("Content-Length") && !request.has_header("Transfer-Encoding");
        const bool mayBeEmpty = request.method == "GET" || request.method == "DELETE";
        if (!isPacked && (hasLength || (mayBeEmpty && !request.has_header("Transfer-Encoding"))))
            return httplib::Server::HandlerResponse::Unhandled;
        response.status = isPacked ? 415 : 411;
        return httplib::Server::HandlerResponse::Handled;
    });
    state.http.set_tcp_nodelay(true);
    state.http.set_keep_alive_max_count(1);  // an idle connection would hold up Stop
    state.http.Get(".*", serve).Post(".*", serve).Put(".*", serve).Delete(".*", serve);
    state.listener = std::thread([&state] { state.http.listen_after_bind(); });
    while (!state.http.is_running()) std::this_thread::sleep_for(1ms);
    return port;
}

void Server::Stop() {
    _state->http.stop();
    if (_state->listener.joinable()) _state->listener.join();
}

Server::Login Server::MakeVeteran() {
    auto& state = *_state;
    std::lock_guard lock(state.mutex);
    Database::Transaction transaction(state.database);
    auto call = state.NewCall("");
    demo::MakeVeteran(call);
    transaction.Commit();
    return {veteranId, state.keys.PlayerToken(veteranId, 1)};
}

std::filesystem::path Server::DeploymentFile() const { return _state->data / "deployment.json"; }
std::string Server::Address() const { return _state->address; }
void Server::SetFault(std::string_view fault) { _state->faults.Add(fault); }
void Server::ClearFaults() { _state->faults.Clear(); }
std::string Server::FaultHelp() { return Faults::Help(); }

// The world's calendar turns with the day.
std::shared_ptr<const World> Server::State::CurrentWorld() {
    auto now = options.clock();
    if (!world || world->day != GameDay(now)) world = World::Load(options.content / "master", address + "/web/", now);
    return world;
}

void Server::State::Serve(const httplib::Request& request, httplib::Response& response) {
    auto path = std::string_view(request.path).substr(1);
    if (auto delay = faults.Strike("delay", path)) std::this_thread::sleep_for(1ms * std::atoi(delay->c_str()));
    bool isLost = faults.Strike("lose", path).has_value();
    response.set_header("X-ZOLTA-Date", options.clock().ToIso());
    try {
        if (isLost) {
            // The connection is broken below.
        } else if (path == "entrypoint.json") {
            response.set_content(EntryPoint(path), json);
        } else if (path == "serverinformation.json") {
            response.set_content(Information(path), json);
        } else if (path.starts_with("master/")) {
            std::lock_guard lock(mutex);
            response.set_content(CurrentWorld()->document, json);
        } else if (path.starts_with("api/") && !path.starts_with("api/news/")) {
            if (auto error = faults.Strike("error", path)) throw Refusal{*error};
            response.set_content(Answer(request, path), json);
        } else if (!ServePage(request, path, response) && !ServeFile(path, response)) {
            response.status = 404;
        }
        if (response.get_header_value("Content-Type") == json)
            response.set_header("X-ZOLTA-Response-Signature",
                                keys.Sign(faults.Strike("signature", path) ? "" : response.body));
    } catch (const Refusal& refusal) {
        Refuse(refusal, response);
    } catch (const JsonError& error) {
        LogWarning("demo server: ", request.method, " ", path, " isn't understood: ", error.what());
        Refuse({"BAD_REQUEST"}, response);
    } catch (const std::exception& error) {
        LogError("demo server: ", request.method, " ", path, " failed: ", error.what());
        Refuse({dynamic_cast<const DiskError*>(&error) ? "DISK_ERROR" : "SERVER_ERROR"}, response);
    }
    if (faults.Strike("truncated", path)) response.body.resize(response.body.size() / 2);
    if (!response.body.empty() && faults.Strike("damaged", path)) response.body[response.body.size() / 2] ^= 1;
    if (isLost || faults.Strike("drop", path)) {
        response.body.clear();
        response.set_content_provider(1 << 20, json, [](size_t, size_t, httplib::DataSink&) { return false; });
    }
}

void Server::State::Refuse(const Refusal& refusal, httplib::Response& response) {
    // Whose player went with a damaged file is to hear the truth.
    if (refusal.type == "UNKNOWN_PLAYER" && TwinFile::HasLost(data)) return Refuse({"LOST_PLAYER"}, response);
    response.status = StatusOf(refusal.type);
    response.set_content(WriteJson(Problem{refusal.type, refusal.type, response.status, "", refusal.data}), json);
}

Call Server::State::NewCall(std::string path, Json body) {
    return {.database = database,
            .keys = keys,
            .world = *CurrentWorld(),
            .faults = faults,
            .random = random,
            .now = options.clock(),
            .address = address,
            .appVersion = options.appVersion,
            .contentVersion = contentVersion,
            .path = std::move(path),
            .body = std::move(body)};
}

std::string Server::State::EntryPoint(std::string_view path) {
    Json version, versions = Json::Array{}, entry;
    version["platform"] = "android";
    version["version"] = options.appVersion;
    version["redirect_url"] = address + "/serverinformation.json";
    if (!faults.Strike("update", path)) versions.Add(version);
    entry["ios_store_link"] = address + "/web/store.html";
    entry["android_store_link"] = address + "/web/store.html";
    entry["versions"] = versions;
    return WriteJson(entry);
}

std::string Server::State::Information(std::string_view path) {
    auto maintenance = faults.Strike("maintenance", path);
    Json information;
    information["endpoint"] = address;
    information["maintenance_status"]["under_maintenance"] = maintenance.has_value();
    information["maintenance_status"]["message"] = maintenance.value_or("");
    information["policy_versions"]["terms_version"] = 1;
    return WriteJson(information);
}

std::string Server::State::Answer(const httplib::Request& request, std::string_view path) {
    bool hasBody = request.method == "POST" || request.method == "PUT";
    if (hasBody && !keys.IsSigned(request.body, request.get_header_value("X-ZOLTA-Request-IV"),
                                  request.get_header_value("X-ZOLTA-Request-Hash")))
        throw Refusal{"BAD_SIGNATURE"};
    auto destination = FindRoute(request.method, path);
    if (!destination.route) throw Refusal{"NOT_FOUND"};

    std::lock_guard lock(mutex);
    auto call = NewCall(std::string(path), hasBody ? ReadJson<Json>(request.body, path) : Json());
    call.names = std::move(destination.names);
    call.query = {request.params.begin(), request.params.end()};
    call.message = request.get_header_value("X-ZOLTA-Message-ID");

    Database::Transaction transaction(database);
    Session session;
    bool isStored = destination.route->access == Access::LoggedIn && request.method != "GET" && !call.message.empty();
    if (destination.route->access == Access::LoggedIn) {
        session = FindSession(request);
        // Before all else: the message may have ended the day's work, or the player.
        if (isStored) {
            auto known =
                database.Run("SELECT body FROM answers WHERE player = ? AND message = ?", session.player, call.message);
            if (!known.empty()) return known[0].Text(0);
        }
        bool isInLive = path.starts_with("api/game/") && path != "api/game/play";  // may be brought to its end
        if (!isInLive) CheckVersions(request);
        if (!isInLive && session.day != GameDay(call.now)) throw Refusal{"DATE_CHANGES"};
        auto save = LoadSave(database, session.player);
        if (!save) throw Refusal{"SESSION_EXPIRED"};
        call.player = std::make_unique<Account>(call.world, std::move(*save), call.now);
    }
    destination.route->answer(call);
    auto body = call.answer.Text();
    if (call.player) StoreSave(database, call.Player());
    if (isStored)
        database.Run("INSERT INTO answers VALUES(?, ?, ?, ?)", session.player, call.message, body, call.now.ToIso());
    transaction.Commit();
    return body;
}

// A game whose day, version or data is not the server's must start from its title again.
void Server::State::CheckVersions(const httplib::Request& request) {
    auto differs = [&](const char* header, const std::string& expected) {
        auto value = request.get_header_value(header);
        return !value.empty() && value != expected;
    };
    if (differs("X-ZOLTA-App-Version", options.appVersion)) throw Refusal{"UPDATE_REQUIRED"};
    if (differs("X-ZOLTA-Master-Version", world->version)) throw Refusal{"MASTER_UPDATE_REQUIRED"};
    if (differs("X-ZOLTA-Asset-Version", contentVersion)) throw Refusal{"DLC_UPDATE_REQUIRED"};
}

Server::State::Session Server::State::FindSession(const httplib::Request& request) {
    static constexpr std::string_view scheme = "Bearer ";
    auto header = request.get_header_value("Authorization");
    auto token = header.starts_with(scheme) ? header.substr(scheme.size()) : "";
    auto rows = database.Run("SELECT player, day FROM sessions WHERE token_hash = ?", ToHex(Sha256(token)));
    if (rows.empty()) throw Refusal{"SESSION_EXPIRED"};
    return {uint64_t(rows[0].Int(0)), rows[0].Text(1)};
}

bool Server::State::ServePage(const httplib::Request& request, std::string_view path, httplib::Response& response) {
    std::optional<std::string> page;
    if (path.starts_with("web/")) {
        page = pages.Find(path.substr(4));
    } else if (path.starts_with("api/news/")) {
        std::lock_guard lock(mutex);
        if (auto* news = FindBy(CurrentWorld()->news, &NoticeRow::id, path.substr(9)))
            page = pages.News(*news, news->image.empty() ? "" : address + "/" + news->image + ".png");
    } else if (path == "signin") {
        auto session = request.get_param_value("session");
        bool isAnswered = request.method == "POST";
        if (isAnswered) {
            std::lock_guard lock(mutex);
            auto email = request.get_param_value("email"), password = request.get_param_value("password");
            if (auto target = FinishSignIn(database, session, email, password))
                return response.set_redirect(*target), true;
        }
        page = pages.SignIn(session, isAnswered);
    }
    if (page) response.set_content(*page, "text/html; charset=utf-8");
    return page.has_value();
}

// Files of the build below a few folders, and nothing outside them.
bool Server::State::ServeFile(std::string_view path, httplib::Response& response) {
    static constexpr std::pair<std::string_view, std::string_view> folders[] = {
        {"content/", "host"}, {"pictures/", "pictures"}, {"movies/", "movies"}};
    for (auto& [prefix, folder] : folders) {
        if (!path.starts_with(prefix)) continue;
        auto root = std::filesystem::weakly_canonical(options.content / folder);
        auto file = std::filesystem::weakly_canonical(root / path.substr(prefix.size()));
        auto inside = std::mismatch(root.begin(), root.end(), file.begin(), file.end()).first == root.end();
        auto body = inside ? ReadFile(file) : std::nullopt;
        if (!body) return false;
        response.set_content(std::move(*body), file.extension() == ".png" ? "image/png" : "application/octet-stream");
        return true;
    }
    return false;
}

}  // namespace demo
