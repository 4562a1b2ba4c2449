// The demo world as the game understands it: everything that a player reads has its words.
#include "engine/core/Assets.h"
#include "engine/core/World.h"
#include "game/master/DownloadedMaster.h"
#include "game/master/MasterUtility.h"
#include "tests/demo/Client.h"

using namespace game;

namespace {

bool IsReadable(const std::string& text) {
    return !text.empty() && text.find('{') == text.npos && !text.starts_with("TEXT_");
}

}  // namespace

// Else every build in another folder would be downloaded anew.
TEST(WorldTest, EpisodesDontTellWhereTheyWereBuilt) {
    for (const auto& file : std::filesystem::directory_iterator(BUILD_DIR "/content/scenarios"))
        EXPECT_EQ(ReadFile(file)->find(RootFolder().string()), std::string::npos) << file.path();
}

TEST_F(ServerTest, TheGameCanReadItsWorld) {
    World world;
    MasterSubSystem master;
    ClientMaster client;
    TextTable texts;
    world.services.BindInstance(master);
    world.services.BindInstance(client);
    world.services.BindInstance(texts);
    auto utility = world.services.Make<MasterUtility>();
    texts.Load();
    client.LoadEmbeddedTables();
    client.AssetItem.SetRows(
        ReadJson<MasterAsset<AssetItemParam>>(*ReadFile(BUILD_DIR "/content/data/Master_AssetItem.json")).param);
    auto document = httplib::Client(_server->Address()).Get("/master/now.json")->body;
    const auto tables = ReadMaster(document, "the demo world");
    master.SetDownloadedMaster("1", *tables);

    auto expectName = [&](const std::string& type, const std::string& id) {
        if (type == "characterExp" || type == "group") return;
        EXPECT_TRUE(IsReadable(utility->GetRewardName(type, id, false))) << type << ' ' << id;
    };
    for (auto& row : tables->missions) {
        expectName(row.reward_type, row.reward_id);
        EXPECT_TRUE(IsReadable(utility->GetText(row.name, TextArguments{row.target}))) << row.id;
    }
    for (auto& row : tables->characterOrders)
        EXPECT_TRUE(IsReadable(utility->GetText(row.name, TextArguments{1}))) << row.id;
    for (auto& row : tables->groupObjects) expectName(row.type, row.object_id);
    for (auto& row : tables->exchangeProducts) expectName(row.type, row.object_id);
    for (auto& row : tables->loginBonusRewards) expectName(row.type, row.object_id);
    for (auto& row : tables->musicMissionRewards) expectName(row.type, row.object_id);
    for (auto& row : tables->characterRankRewards) expectName(row.type, row.object_id);
    for (auto& row : tables->skillStatuses) {
        auto arguments = utility->BuildSkillDescriptionArgs(&row);
        EXPECT_TRUE(IsReadable(utility->GetText(row.status_text_l, arguments))) << row.group_id << ' ' << row.level;
    }

    // The list of stories leaves out those without a date.
    for (auto& row : tables->scenarios) EXPECT_TRUE(GameUtility::TryParseDate(row.open_at)) << row.id;

    // Dialogs: each has its words, and no more places than the callers fill.
    auto dialogs =
        ReadJson<MasterAsset<CommonDialogParam>>(*ReadFile(SOURCE_DIR "/assets/data/Master_CommonDialog.json"));
    TextArguments six(6, FormatValue("-"));
    for (auto& row : dialogs.param)
        for (auto& key : {row.title, row.text, row.button1, row.button2})
            EXPECT_TRUE(key.empty() || (texts.Find(key) && IsReadable(utility->GetText(key, six))))
                << row.id << ' ' << key;
}
