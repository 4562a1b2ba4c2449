#include "demo/server/Database.h"
#include "tests/demo/Client.h"

namespace {

Json GetJson(const demo::Server& server, const std::string& address) {
    auto result = Connection(server).Get(address.substr(address.find('/', 8)));
    return result ? engine::ReadJson<Json>(result->body) : Json();
}

}  // namespace

TEST_F(ServerTest, AGameFindsTheServerAndItsWorld) {
    auto deployment = engine::ReadJson<Json>(*ReadFile(_server->DeploymentFile()));
    auto entry = GetJson(*_server, deployment["serverUrl"].Text());
    auto information = GetJson(*_server, entry["versions"].At(0)["redirect_url"].Text());
    EXPECT_EQ(information["endpoint"].Text(), _server->Address());

    Client client(*_server);
    auto env = client.Post("api/env", "{'playerId': 0}");
    EXPECT_TRUE(env.isSigned);
    auto master = client.Get(env["masterDataUrl"].Text().substr(_server->Address().size() + 1));
    EXPECT_TRUE(master.isSigned);
    EXPECT_FALSE(master["cards"].Items().empty());
    // Events follow the server's calendar.
    EXPECT_EQ(Find(master["events"], "id", "EVENT_FESTIVAL")["open_at"].Text(),
              engine::DateTime::Local(2026, 5, 1, 4).ToIso());
    EXPECT_EQ(Find(master["events"], "id", "EVENT_FESTIVAL")["close_at"].Text(),
              engine::DateTime::Local(2026, 6, 1, 4).ToIso());
}

TEST_F(ServerTest, PlayersSurviveARestartAndKeepApart) {
    auto first = Player(), second = Player();
    ASSERT_NE(first.id, second.id);
    EXPECT_EQ(first.Post("api/initname", "{'name': 'Hana'}").status, 200);
    Restart();
    EXPECT_EQ(Again(first).Me()["player"]["name"].Text(), "Hana");
    EXPECT_EQ(Again(second).Me()["player"]["name"].Text(), "Producer");
}

TEST_F(ServerTest, OneDamagedFileCostsNobodyHisPlayer) {
    const Client player = Player();
    const auto comesBack = [&] {
        Restart();
        return Again(player).Login();
    };
    const std::pair<const char*, std::function<void(std::string&)>> damages[] = {
        {"first byte", [](std::string& bytes) { bytes[0] ^= 1; }},
        {"a byte within", [](std::string& bytes) { bytes[bytes.size() / 3] ^= 1; }},
        {"cut off", [](std::string& bytes) { bytes.resize(bytes.size() / 2); }},
        {"empty", [](std::string& bytes) { bytes.clear(); }},
    };
    for (const char* file : {"server-keys.json", "server.db", "server.db.copy", "server.db.sum"})
        for (const auto& [kind, damage] : damages) {
            _server.reset();
            std::string bytes = *ReadFile(_folder / file);
            damage(bytes);
            engine::WriteFile(_folder / file, bytes);
            // A disk that fails leaves no later date: the checksum has to be the last that was written.
            const std::string sum = *ReadFile(_folder / "server.db.sum");
            engine::WriteFile(_folder / "server.db.sum", sum);
            EXPECT_EQ(comesBack().status, 200) << file << ": " << kind;
        }

    // The game was killed, so that nothing tells what the file has to look like.
    for (const size_t kind : {0, 2, 3}) {
        _server.reset();
        std::filesystem::remove(_folder / "server.db.sum");
        std::string bytes = *ReadFile(_folder / "server.db");
        damages[kind].second(bytes);
        engine::WriteFile(_folder / "server.db", bytes);
        EXPECT_EQ(comesBack().status, 200) << damages[kind].first;
    }

    _server.reset();
    for (const char* file : {"server.db", "server.db.copy"}) engine::WriteFile(_folder / file, "no database");
    EXPECT_EQ(comesBack().Error(), "LOST_PLAYER");
    EXPECT_EQ(Player().Login().status, 200);
}

TEST_F(ServerTest, FirstStoriesReachThoseWhoCameBeforeThem) {
    const Client player = Player();
    const auto stories = [&] { return Again(player).Me()["scenarios"].Items().size(); };
    const size_t all = stories();
    StopForAWhile();
    demo::Database(_folder / "server.db")
        .Run("UPDATE players SET save = json_remove(save, '$.scenarios[2]') WHERE id = ?", player.id);
    Restart();
    EXPECT_EQ(stories(), all);
}

TEST_F(ServerTest, ABackupThatIsPutBackStays) {
    const Client player = Player();
    const auto name = [&] { return Again(player).Me()["player"]["name"].Text(); };
    const auto putBack = [&](const char* file) {
        std::filesystem::rename(_folder / file, _folder / "server.db");
        Restart();
    };
    for (const bool isKilled : {false, true}) {
        _server.reset();
        std::filesystem::copy(_folder / "server.db", _folder / "backup");
        Restart();
        EXPECT_EQ(Again(player).Post("api/initname", "{'name': 'Hana'}").status, 200);
        const Client later = Player();
        if (isKilled) Kill();
        else StopForAWhile();
        putBack("backup");
        EXPECT_EQ(name(), "Producer") << isKilled;
        EXPECT_EQ(Player().id, later.id);
        EXPECT_EQ(Again(later).Login().Error(), "UNKNOWN_PLAYER") << "the number is somebody else's now";
    }
    // It was the wrong one.
    StopForAWhile();
    putBack("server.db.copy.old1");
    EXPECT_EQ(name(), "Hana");
}

// What a killed server left must neither change the backup nor be lost itself.
TEST_F(ServerTest, ABackupFromElsewhereStaysWhatItWas) {
    namespace fs = std::filesystem;
    const fs::path backup = _folder.string() + "-backup";
    const Client player = Player();
    const auto rename = [&](const char* name) {
        return Again(player).Post("api/initname", "{'name': '" + std::string(name) + "'}").status;
    };
    ASSERT_EQ(rename("Hana"), 200);
    _server.reset();
    fs::copy(_folder, backup);

    const auto forget = [&] {
        for (const char* ending : {"", ".copy", ".sum"}) fs::remove(_folder / ("server.db" + std::string(ending)));
    };
    const std::pair<const char*, std::function<void()>> states[] = {
        {"a game that was just installed", [&] { forget(), Restart(); }},
        {"one that has begun anew often", [&] { forget(), Restart(), Restart(), Restart(), Restart(); }},
        {"the same player, later", [&] { Restart(), rename("Later"); }},
    };
    for (const bool isWholeFolder : {false, true})
        for (const auto& [what, play] : states) {
            play();
            Player();
            Kill();
            for (const auto& file : fs::directory_iterator(backup))
                if (isWholeFolder || file.path().filename() == "server.db")
                    fs::copy_file(file, _folder / file.path().filename(), fs::copy_options::overwrite_existing);
            Restart();
            EXPECT_EQ(Again(player).Me()["player"]["name"].Text(), "Hana") << what << isWholeFolder;
            StopForAWhile();
        }
    fs::remove_all(backup);
}

TEST_F(ServerTest, TheDatabaseAloneIsAllThatPlayersHave) {
    namespace fs = std::filesystem;
    const fs::path database = _folder / "server.db", backup = _folder / "backup";
    const Client player = Player();
    fs::copy(database, backup);  // while the server runs, on its first day
    const Client later = Player();
    Kill();
    for (const char* beside : {".copy", ".sum"}) fs::remove(database.string() + beside);
    Restart();
    EXPECT_EQ(Again(later).Login().status, 200);

    Kill();
    fs::rename(backup, database);
    fs::permissions(database, fs::perms::owner_read);
    Restart();
    EXPECT_EQ(Again(player).Post("api/initname", "{'name': 'Hana'}").status, 200);
    EXPECT_EQ(Again(later).Login().Error(), "UNKNOWN_PLAYER");
}

// Who has kept the whole folder once, and since then the database alone, puts back files of two days.
TEST_F(ServerTest, ABackupIsAsNewAsItsDatabase) {
    namespace fs = std::filesystem;
    const fs::path backup = _folder.string() + "-backup";
    const Client player = Player();
    _server.reset();
    fs::copy(_folder, backup);
    Restart();
    ASSERT_EQ(Again(player).Post("api/initname", "{'name': 'Hana'}").status, 200);
    _server.reset();
    fs::copy_file(_folder / "server.db", backup / "server.db", fs::copy_options::overwrite_existing);
    fs::remove_all(_folder);
    fs::rename(backup, _folder);
    engine::WriteFile(_folder / "server.db.sum", *ReadFile(_folder / "server.db.sum"));  // came there last
    Restart();
    EXPECT_EQ(Again(player).Me()["player"]["name"].Text(), "Hana");
}

// What was being written when the server was killed belongs to the database of that moment.
TEST_F(ServerTest, AHalfWrittenChangeStaysAwayFromABackup) {
    namespace fs = std::filesystem;
    const fs::path database = _folder / "server.db", backup = _folder / "backup";
    const Client player = Player();
    const auto name = [&] { return Again(player).Me()["player"]["name"].Text(); };
    StopForAWhile();
    fs::copy(database, backup);
    Restart();
    EXPECT_EQ(Again(player).Post("api/initname", "{'name': 'Hana'}").status, 200);
    for (const bool isPutBack : {false, true}) {
        demo::Database writer(database);
        writer.Run("PRAGMA cache_size = 1");  // so that the file changes before the end
        writer.Run("BEGIN");
        writer.Run("PRAGMA user_version = 1");  // in the file's head, which each change touches at its end
        writer.Run("UPDATE players SET save = ''");
        writer.Run("INSERT INTO answers VALUES(0, 'long', ?, '2999')", std::string(100000, ' '));
        Kill();
        ASSERT_TRUE(fs::exists(database.string() + "-journal"));
        if (isPutBack) fs::rename(backup, database);
        fs::create_directory(database.string() + ".new");  // as on a full disk: nothing is put right later
        Restart();
        EXPECT_EQ(name(), isPutBack ? "Producer" : "Hana");
    }

    // That of a new database's first change has no page: SQLite would cut the backup down to nothing.
    _server.reset();
    std::string journal = *engine::FromHex("d9d505f920a163d70000000000000000000000000000020000001000");
    journal.resize(512);
    engine::WriteFile(database.string() + "-journal", journal);
    Restart();
    EXPECT_EQ(name(), "Producer");
}

TEST_F(ServerTest, TwoServersNoticeEachOther) {
    const int port = std::stoi(_server->Address().substr(_server->Address().rfind(':') + 1));
    demo::Server::Options options{.data = _folder, .content = BUILD_DIR "/content", .port = port};
    EXPECT_THROW(demo::Server{options}, std::runtime_error);
    options.data = _folder / "other";
    demo::Server other(options);
    EXPECT_THROW(other.Start(), std::runtime_error);
}

TEST_F(ServerTest, AGameThatNeverEndsWellKeepsACopyOfItsLastStart) {
    const Client player = Player();
    Kill();
    Restart();
    for (const std::string damaged : {"no database", ""}) {
        Player();
        Kill();
        engine::WriteFile(_folder / "server.db", damaged);
        Restart();
        EXPECT_EQ(Again(player).Login().status, 200) << damaged;

        // Damage to the copy costs nobody what is newer.
        const Client newest = Player();
        Kill();
        engine::WriteFile(_folder / "server.db.copy", damaged);
        Restart();
        EXPECT_EQ(Again(newest).Login().status, 200) << damaged;
    }
}

TEST_F(ServerTest, ClientsAtTheSameTimeDontDisturbEachOther) {
    std::vector<std::thread> games;
    std::atomic<int> right = 0;
    for (int i = 0; i < 6; ++i)
        games.emplace_back([&] {
            auto client = Player();
            for (int spent = 10; spent <= 50; spent += 10)
                if (client.Post("api/exchangelivetickets", "{'count': 1}")["properties"]["freeOrb"].Int() ==
                    1500 - spent)
                    ++right;
        });
    for (auto& game : games) game.join();
    EXPECT_EQ(right, 30);
}

TEST_F(ServerTest, AResentMessageIsNotObeyedTwice) {
    Client client(*_server);
    client.Create();
    auto again = client.Resend("POST", "api/createplayer", "{}");
    EXPECT_EQ(again["id"].UInt(), client.id);
    EXPECT_EQ(again["token"].Text(), client.token);

    // The connection breaks after the server has taken the orbs.
    client.Login();
    _server->SetFault("drop@api/exchangelivetickets*1");
    EXPECT_EQ(client.Post("api/exchangelivetickets", "{\"count\": 2}").status, 0);
    auto reply = client.Resend("POST", "api/exchangelivetickets", "{\"count\": 2}");
    EXPECT_EQ(reply["properties"]["freeOrb"].Int(), 1480);
    EXPECT_EQ(client.Me()["properties"]["freeOrb"].Int(), 1480);
}

// A player who hears nothing of it asks again, and mustn't take "nobody knows you" for an answer.
TEST_F(ServerTest, DeletingIsConfirmedAsOftenAsItIsAsked) {
    auto client = Player();
    _server->SetFault("drop@api/players/me*1");
    EXPECT_EQ(client.Send("DELETE", "api/players/me").status, 0);
    EXPECT_EQ(client.Resend("DELETE", "api/players/me", "").status, 200);
    EXPECT_EQ(client.Get("api/players/me").Error(), "SESSION_EXPIRED");
}

// Small requests that become large ones, or never end, aren't even read.
TEST_F(ServerTest, ABodyIsAsLongAsItSays) {
    Connection http(*_server);
    const std::string zeros(20 << 20, '0');
    http.set_compress(true);
    EXPECT_EQ(http.Post("/api/env", zeros, "application/json")->status, 415);
    http.set_compress(false);
    const auto endless = [&](size_t, httplib::DataSink& sink) { return sink.write(zeros.data(), 1000); };
    const auto answer = http.Post("/api/env", endless, "application/json");
    EXPECT_TRUE(!answer || answer->status == 411);
    EXPECT_EQ(http.Post("/api/env", "{}", "application/json")->status, 400);  // it is all right, but not signed
}

// What a request lacks counts as nothing.
TEST_F(ServerTest, RequestsWithoutMembersAreRefusedOrObeyed) {
    auto client = Player();
    for (auto* path :
         {"api/login", "api/social/kesta/migrate", "api/social/kesta/link", "api/game/play", "api/game/finish",
          "api/cards/card_001/enhance", "api/cards/card_001/limitbreak", "api/decks/2/auto", "api/missions/all/recv",
          "api/missions/achieved", "api/gifts/recv", "api/gachas/GACHA_002_D1/play", "api/exchange", "api/initname",
          "api/characters/c001/orders/all/recv", "api/exchangelivetickets"})
        for (auto* body : {"{}", "[]"}) {
            const int status = client.Post(path, body).status;
            EXPECT_TRUE(status >= 200 && status < 500) << path << ' ' << body << ": " << status;
        }
    for (auto* path : {"api/profiles", "api/decks/2"}) EXPECT_EQ(client.Send("PUT", path).status / 100, 4) << path;
}

TEST_F(ServerTest, OnlyTheRightGameAndPlayerGetIn) {
    auto client = Player();
    auto right = client.accessToken;
    client.accessToken = "guessed";
    EXPECT_EQ(client.Get("api/players/me").Error(), "SESSION_EXPIRED");
    client.accessToken = right;

    Client thief(*_server);
    thief.id = client.id;
    thief.token = std::string(64, '0');
    EXPECT_EQ(thief.Login().Error(), "UNKNOWN_PLAYER");

    // Whoever names no message is not taken for the last one who did so.
    client.messageId.clear();
    EXPECT_EQ(client.Resend("POST", "api/createplayer", "{}").Error(), "BAD_REQUEST");

    Connection plain(*_server);
    auto unsignedRequest = plain.Post("/api/createplayer", "{}", "application/json");
    EXPECT_EQ(engine::ReadJson<Json>(unsignedRequest->body)["type"].Text(), "BAD_SIGNATURE");
    for (auto path :
         {"/content/../master/world.json", "/pictures/%2e%2e/master/world.json", "/web/../../master/world.json"})
        EXPECT_EQ(plain.Get(path)->status, 404) << path;
}

TEST_F(ServerTest, ADayBeginsAtFour) {
    auto client = Player();
    _later = std::chrono::hours(15);  // 03:00
    EXPECT_EQ(client.Get("api/home").status, 200);
    _later = std::chrono::hours(17);  // 05:00
    EXPECT_EQ(client.Get("api/home").Error(), "DATE_CHANGES");
    client.Login();
    EXPECT_EQ(client.Me()["player"]["totalLoginDays"].Int(), 2);
    _later = std::chrono::hours(0);  // a clock that is put back brings no day again
    client.Login();
    EXPECT_EQ(client.Me()["player"]["totalLoginDays"].Int(), 2);
}

TEST_F(ServerTest, AnAccountBringsThePlayerToAnotherDevice) {
    auto client = Player();
    auto signIn = [&](Client& game, const std::string& password) {
        auto start = game.Post("api/social/kesta/auth");
        auto session = start["sessionId"].Text();
        Connection browser(*_server);
        EXPECT_NE(browser.Get(start["authorizeEndpoint"].Text().substr(_server->Address().size()))->body.find(session),
                  std::string::npos);
        auto page = browser.Post(
            "/signin", httplib::Params{{"session", session}, {"email", "hana@example.com"}, {"password", password}});
        auto target = page->get_header_value("Location");
        auto value = [&](const std::string& name) {
            auto at = target.find(name + "=") + name.size() + 1;
            return target.substr(at, target.find('&', at) - at);
        };
        return target.empty()
                   ? ""
                   : "{'sessionId':'" + session + "','code':'" + value("code") + "','state':'" + value("state") + "'}";
    };
    Client other(*_server);
    EXPECT_EQ(other.Post("api/social/kesta/migrate", signIn(other, "correct horse")).Error(), "NON_LINKED_KESTA_ID");
    EXPECT_EQ(client.Post("api/social/kesta/link", signIn(client, "correct horse"))["email"].Text(),
              "hana@example.com");
    EXPECT_EQ(signIn(other, "wrong horse"), "");

    // A sign-in proves who somebody is once. Nobody gets round that by naming no message.
    auto proof = signIn(other, "correct horse");
    std::ranges::replace(proof, '\'', '"');
    other.messageId.clear();
    EXPECT_EQ(other.Resend("POST", "api/social/kesta/migrate", proof).Error(), "BAD_REQUEST");
    auto moved = other.Post("api/social/kesta/migrate", proof);
    EXPECT_EQ(other.Post("api/social/kesta/migrate", proof).Error(), "BAD_REQUEST");
    EXPECT_EQ(moved["playerId"].UInt(), client.id);
    EXPECT_EQ(client.Login().Error(), "UNKNOWN_PLAYER");
    other.id = client.id, other.token = moved["token"].Text();
    EXPECT_EQ(other.Login().status, 200);
    EXPECT_EQ(other.Send("DELETE", "api/players/me").status, 200);
    EXPECT_EQ(other.Login().Error(), "UNKNOWN_PLAYER");
}

TEST_F(ServerTest, ThingsGoWrongWhenAsked) {
    auto client = Player();
    _server->SetFault("error:BANNED_PLAYER@api/home*1");
    EXPECT_EQ(client.Get("api/titles").status, 200);
    EXPECT_EQ(client.Get("api/home").Error(), "BANNED_PLAYER");
    EXPECT_EQ(client.Get("api/home").status, 200);

    _server->SetFault("signature*1");
    EXPECT_FALSE(client.Get("api/home").isSigned);
    _server->SetFault("lose@api/exchangelivetickets*1");
    EXPECT_EQ(client.Post("api/exchangelivetickets", "{'count': 1}").status, 0);
    EXPECT_EQ(client.Me()["properties"]["freeOrb"].Int(), 1500);

    _server->SetFault("maintenance:Tuning the pianos.");
    EXPECT_EQ(GetJson(*_server, _server->Address() + "/serverinformation.json")["maintenance_status"]["message"].Text(),
              "Tuning the pianos.");
    _server->SetFault("update");
    EXPECT_TRUE(GetJson(*_server, _server->Address() + "/entrypoint.json")["versions"].Items().empty());
    _server->SetFault("closed@api/game/play*1");
    EXPECT_TRUE(client.Get("api/home")["maintenance"].IsNull());
    EXPECT_EQ(client.Post("api/game/play").Error(), "GAME_MAINTENANCE");
    _server->SetFault("closed");
    EXPECT_EQ(client.Get("api/home")["maintenance"]["types"].At(0).Text(), "game");
    EXPECT_EQ(client.Post("api/game/play").Error(), "GAME_MAINTENANCE");
    _server->SetFault("truncated@master");
    EXPECT_TRUE(client.Get("master/now.json").body.IsNull());
    _server->ClearFaults();
    EXPECT_TRUE(client.Get("master/now.json").isSigned);
    EXPECT_THROW(_server->SetFault("earthquake"), std::invalid_argument);
}
