#include "game/master/ClientMaster.h"

#include "engine/core/Assets.h"
#include "engine/data/Json.h"
#include "game/AppLog.h"

namespace game {

namespace {

template <class Row>
void LoadTable(ClientMasterTable<Row>& table, std::string_view name) {
    const std::string file = "data/Master_" + std::string(name) + ".json";
    try {
        const auto text = ReadAsset(file);
        if (!text) throw std::runtime_error("there is no such file");
        table.SetRows(ReadJson<MasterAsset<Row>>(*text, file).param);
    } catch (const std::exception& error) {
        AppLog::Error("ClientMaster: load ", file, " failed: ", error.what());
    }
}

}  // namespace

ClientMaster::ClientMaster() = default;
ClientMaster::~ClientMaster() = default;

void ClientMaster::LoadEmbeddedTables() {
    LoadTable(CommonDialog, "CommonDialog");
    LoadTable(AssetTutorial, "AssetTutorial");
    LoadTable(ExternalLink, "ExternalLink");
}

Task<> ClientMaster::LoadAsync() {
    LoadEmbeddedTables();
    co_await FrameStart();  // the tables are spread over frames so that none is held up
    LoadTable(AssetCard, "AssetCard");
    LoadTable(AssetCharacter, "AssetCharacter");
    LoadTable(AssetCharacterLine, "AssetCharacterLine");
    co_await FrameStart();
    LoadTable(AssetGacha, "AssetGacha");
    LoadTable(AssetGachaBG, "AssetGachaBG");
    LoadTable(AssetItem, "AssetItem");
    LoadTable(AssetMusic, "AssetMusic");
    co_await FrameStart();
    LoadTable(AssetUnit, "AssetUnit");
    LoadTable(AssetVoice, "AssetVoice");
}

}  // namespace game
