// The player's services against a server that says what a test wants to hear.
#pragma once

#include "engine/data/Crypto.h"
#include "engine/data/Files.h"
#include "engine/device/DeviceCalls.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/master/DownloadedMaster.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/PlayerDataService.h"
#include "game/player/PlayerServices.h"
#include "tests/server/Await.h"
#include "tests/server/LocalServer.h"
#include "tests/server/ScriptedScreens.h"

namespace game {

class PlayerTest : public testing::Test {
  protected:
    std::filesystem::path _folder =
        std::filesystem::temp_directory_path() / ("vantrel-player-" + std::to_string(getpid()));
    World _world;
    ScriptedScreens _screens{_world.services};
    LiveSessionRecord _live;
    PlayerDataService& _player;

    PlayerTest() : _player(Bind()) {
        SetDataFolder(_folder);
        PlayerPrefsKeys::Open();
        RuntimeBuildConfig::Instance() = {.requestKey = ToHex(RandomBytes(32)),
                                          .requestKeyMask = ToHex(RandomBytes(32)),
                                          .responseKeyModulus = ToHex(ServerKey().Modulus()),
                                          .responseKeyExponent = ToHex(ServerKey().Exponent())};
        Get<GameServer>().SetHostUrl(_server.Url());
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        DeviceCalls::Clear();
    }
    ~PlayerTest() override {
        _world.services.Clear();
        SetDataFolder({});
        std::filesystem::remove_all(_folder);
        GameUtility::serverTimeOffset = {};
    }

    template <class Service>
    Service& Get() {
        return _world.services.Get<Service>();
    }

    // What the server says from now on to requests whose path begins so; ' stands for ".
    void Says(std::string text, const std::string& path = "/", int status = 200) {
        std::ranges::replace(text, '\'', '"');
        std::lock_guard lock(_mutex);
        _answers[path] = {text, status, {{"X-ZOLTA-Response-Signature", ToBase64(ServerKey().Sign(text))}}};
    }
    void Refuses(const std::string& type) { Says("{'type':'" + type + "','data':{'text':'why'}}", "/", 400); }
    // The player's state, loaded in the usual way.
    void PlayerHas(const std::string& state) {
        Says("{'player':{'id':7,'tutorialStep':1000}," + state + "}", "/api/players/me");
        ASSERT_TRUE(Await(_player.RefreshPlayerAsync()));
    }
    const PlayerResponse& State() const { return *_player.PlayerState.Get(); }
    static std::vector<std::string> Events() { return DeviceCalls::Of("analytics"); }

    static constexpr const char* master = R"json({
      "constants": [{"id": "DECK_COUNT", "value": "12"}, {"id": "CONTINUE_ORB_COST", "value": "50"},
        {"id": "LIVE_TICKET_EXCHANGE_ORB_COST", "value": "5"}, {"id": "ITEM_ID_GOLD", "value": "GOLD"},
        {"id": "ITEM_ID_LIVE_TICKET", "value": "TICKET"}, {"id": "CHARACTER_TOTAL_BONUS_MAX", "value": "1"},
        {"id": "COMBO1_THRESHOLD", "value": "50"}, {"id": "COMBO2_THRESHOLD", "value": "70"}, {"id": "COMBO3_THRESHOLD", "value": "90"}],
      "musicLevels": [{"id": "m-1", "music_id": "m", "level": "level_1", "locked": true, "max_combo": 100},
        {"id": "m-2", "music_id": "m", "level": "level_2", "max_combo": 200},
        {"id": "m-3", "music_id": "m", "level": "level_3", "max_combo": 300, "locked": true, "unlock_score": 5000}],
      "cards": [{"id": "c5", "character_id": "a", "status_base_id": "s5", "rarity": 1}, {"id": "c7", "character_id": "a", "status_base_id": "s7"},
        {"id": "c9", "character_id": "stranger", "status_base_id": "s7"}],
      "cardStatuses": [{"id": "s5", "performance": 3, "stamina": 1, "technique": 1}, {"id": "s7", "performance": 7}],
      "characters": [{"id": "a", "status_base_id": "half", "status_rank_id": "none"}],
      "characterStatuses": [{"id": "half", "total_bonus": 0.5}, {"id": "none", "total_bonus": 0}],
      "stories": [{"id": "story1", "scenario_id": "chapter"}, {"id": "story2", "scenario_id": "chapter"}],
      "missions": [{"id": "daily5", "category": "daily", "target": 5}],
      "gachaDetails": [{"id": "way", "gacha_id": "draw"}],
      "exchanges": [{"id": "shop", "item_id": "COIN"}],
      "exchangeProducts": [{"exchange_product_id": "product", "exchange_id": "shop", "need_count": 2, "object_id": "c5"}],
      "texts": [{"id": "UI_TEXT_M03_05_14", "ja": "Deck {0}"}, {"id": "UI_TEXT_DEFAULT_DECK_NAME", "ja": "Deck {0}"}],
      "errorCodes": [{"id": "NO", "retryable": false}, {"id": "BUSY", "retryable": true}]
    })json";

    LocalServer _server{[this](const LocalServer::Call& call) {
        std::lock_guard lock(_mutex);
        LocalServer::Answer answer;
        for (auto& [path, text] : _answers)  // the longest comes last
            if (call.path.starts_with(path)) answer = text;
        return answer;
    }};

  private:
    static const RsaKey& ServerKey() {
        static const RsaKey key = RsaKey::Generate();
        return key;
    }
    PlayerDataService& Bind() {
        _world.services.Bind<TextTable>();
        _world.services.Bind<MasterUtility>();
        _world.services.BindInstance(_live);
        BindPlayerServices(_world.services);
        return _world.services.Get<PlayerDataService>();
    }

    std::mutex _mutex;
    std::map<std::string, LocalServer::Answer> _answers;
};

}  // namespace game
