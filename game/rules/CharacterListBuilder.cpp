/*
 * Gathers the artists of the character unit table by unit, and makes of them the groups and tabs
 * that screens show. ListedRows filters the table, Units collects what is left by unit, and the
 * two Build methods let the caller's function turn each artist or unit into a cell or tab, or
 * leave it out. Nothing is kept between calls.
 */
#include "game/rules/CharacterListBuilder.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CharacterListBuilder>(); });

CharacterListBuilder::UnitRows CharacterListBuilder::ListedRows() const {
    UnitRows rows = _master->characterUnits.GetAll();
    // Drops rows whose artist has no master row, or is marked as a set character.
    std::erase_if(rows, [this](const auto& row) {
        const auto artist = _master->characters.GetById(row->character_id);
        return !artist || artist->is_set_character;
    });
    return rows;
}

std::vector<CharacterListBuilder::UnitRows> CharacterListBuilder::Units() const {
    std::vector<UnitRows> units;
    for (const auto& row : ListedRows()) {
        // A unit is only made together with its first row, so front() is always there.
        const auto isOfUnit = [&row](const UnitRows& unit) { return unit.front()->unit_id == row->unit_id; };
        const auto unit = std::ranges::find_if(units, isOfUnit);
        if (unit == units.end()) units.push_back({row});
        else unit->push_back(row);
    }
    return units;
}

std::vector<std::string> CharacterListBuilder::GetCharacterIds() const {
    std::vector<std::string> ids;
    for (const auto& row : ListedRows())
        if (std::ranges::find(ids, row->character_id) == ids.end()) ids.push_back(row->character_id);
    return ids;
}

std::vector<CharacterUnitGroupData> CharacterListBuilder::BuildUnitGroups(
    const std::function<std::optional<CharacterCellData>(const std::string&)>& makeCell) const {
    std::vector<CharacterUnitGroupData> groups;
    for (const UnitRows& unit : Units()) {
        CharacterUnitGroupData group{unit.front()->unit_id, {}};
        for (const auto& row : unit)
            if (auto cell = makeCell(row->character_id)) group.cells.push_back(std::move(*cell));
        // Evenly on as many rows as it needs: a unit of seven stands as four and three.
        constexpr size_t mostInRow = 5;
        // Rounded up: 5 cells need one row and 6 need two. No cells need none, so such a unit adds
        // no group.
        const size_t count = group.cells.size(), rows = (count + mostInRow - 1) / mostInRow;
        for (size_t row = 0, first = 0; row < rows; ++row) {
            // Shares what is left among the rows left, rounded up: 11 cells on 3 rows give 4, then
            // 4 of the remaining 7, then 3.
            const size_t end = first + (count - first + rows - row - 1) / (rows - row);
            // One group for each row, so a large unit appears as several groups with the same id.
            groups.push_back(
                {group.unitId, {group.cells.begin() + ptrdiff_t(first), group.cells.begin() + ptrdiff_t(end)}});
            first = end;
        }
    }
    return groups;
}

std::vector<CharacterUnitTabData> CharacterListBuilder::BuildUnitTabs(
    const std::function<std::optional<CharacterUnitTabData>(int, const UnitRows&)>& makeTab) const {
    std::vector<CharacterUnitTabData> tabs;
    // The index is the number of tabs made so far, so a unit left out leaves no gap.
    for (const UnitRows& unit : Units())
        if (auto tab = makeTab(int(tabs.size()), unit)) tabs.push_back(std::move(*tab));
    return tabs;
}

}  // namespace game
