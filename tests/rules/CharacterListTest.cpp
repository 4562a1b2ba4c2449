// Who stands in the lists of artists, and in which order.
#include <gmock/gmock.h>

#include "engine/core/World.h"
#include "game/master/DownloadedMaster.h"
#include "game/rules/CharacterListBuilder.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// b sings in two units; "choir" is everybody in one person; nobody knows d any more.
constexpr const char* master = R"json({
  "characters": [{"id": "a"}, {"id": "b"}, {"id": "c"}, {"id": "choir", "is_set_character": true}],
  "characterUnits": [{"character_id": "choir", "unit_id": "all"}, {"character_id": "b", "unit_id": "two"},
    {"character_id": "a", "unit_id": "one"}, {"character_id": "d", "unit_id": "one"}, {"character_id": "c", "unit_id": "two"},
    {"character_id": "b", "unit_id": "one"}]
})json";

class CharacterListTest : public testing::Test {
  protected:
    World _world;
    CharacterListBuilder& _lists;

    CharacterListTest() : _lists(Bind()) {}
    CharacterListBuilder& Bind() {
        _world.services.Bind<MasterSubSystem>();
        _world.services.Bind<CharacterListBuilder>();
        _world.services.Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        return _world.services.Get<CharacterListBuilder>();
    }
};

TEST_F(CharacterListTest, UnitsStandInTheOrderOfTheirFirstArtist) {
    const auto groups = _lists.BuildUnitGroups([](const std::string& id) { return CharacterCellData{.id = id}; });
    std::vector<std::string> lines;
    for (const auto& group : groups) {
        std::string& line = lines.emplace_back(group.unitId + ":");
        for (const CharacterCellData& cell : group.cells) line += " " + cell.id;
    }
    EXPECT_THAT(lines, ElementsAre("two: b c", "one: a b"));
    EXPECT_THAT(_lists.GetCharacterIds(), ElementsAre("b", "a", "c"));
}

TEST_F(CharacterListTest, ALargeUnitHasSeveralRows) {
    std::string rows;
    for (int singer = 0; singer < 7; ++singer) rows += R"({"id": "s)" + std::to_string(singer) + R"("},)";
    std::string units = rows;
    for (size_t at = 0; (at = units.find("\"id\"", at)) != units.npos; at += 20)
        units.replace(at, 4, R"("unit_id": "u", "character_id")");
    rows.pop_back(), units.pop_back();
    _world.services.Get<MasterSubSystem>().SetDownloadedMaster(
        "2", std::move(*ReadMaster(R"({"characters": [)" + rows + R"(], "characterUnits": [)" + units + "]}", "test")));
    const auto groups = _lists.BuildUnitGroups([](const std::string& id) { return CharacterCellData{.id = id}; });
    ASSERT_EQ(groups.size(), 2);
    EXPECT_EQ(groups[0].cells.size(), 4);
    EXPECT_EQ(groups[1].cells.back().id, "s6");
}

TEST_F(CharacterListTest, WhatAScreenLeavesOutTakesNoPlace) {
    const auto onlyC = [](const std::string& id) {
        return id == "c" ? std::optional(CharacterCellData{.id = id}) : std::nullopt;
    };
    const auto groups = _lists.BuildUnitGroups(onlyC);
    ASSERT_EQ(groups.size(), 1);
    EXPECT_EQ(groups.front().unitId, "two");

    const auto tabs = _lists.BuildUnitTabs([](int index, const auto& unit) -> std::optional<CharacterUnitTabData> {
        if (unit.front()->unit_id == "two") return std::nullopt;
        return CharacterUnitTabData{.id = unit.front()->unit_id, .index = index};
    });
    ASSERT_EQ(tabs.size(), 1);
    EXPECT_EQ(tabs.front().id, "one");
    EXPECT_EQ(tabs.front().index, 0);
}

}  // namespace
