#include "game/master/ClientTables.h"

namespace game {

template <class Row>
ClientMasterTable<Row>::ClientMasterTable() : _rows(std::make_shared<std::vector<Row>>()) {}
template <class Row>
ClientMasterTable<Row>::~ClientMasterTable() = default;

template <class Row>
void ClientMasterTable<Row>::SetRows(std::vector<Row> rows) {
    _rows = std::make_shared<std::vector<Row>>(std::move(rows));
    _byKey.clear();
    int duplicates = 1;
    for (size_t i = 0; i < _rows->size(); ++i) {
        const std::string& id = (*_rows)[i].id;
        std::string key = id;
        while (!_byKey.try_emplace(key, i).second) key = id + "_(" + std::to_string(duplicates++) + ")";
    }
}

template <class Row>
std::shared_ptr<const Row> ClientMasterTable<Row>::Get(std::string_view key) const {
    const auto found = _byKey.find(key);
    return found == _byKey.end() ? nullptr : std::shared_ptr<const Row>(_rows, &(*_rows)[found->second]);
}

template <class Row>
auto ClientMasterTable<Row>::GetAll() const -> Rows {
    Rows all;
    for (const Row& row : *_rows) all.emplace_back(_rows, &row);
    return all;
}

template <class Row>
auto ClientMasterTable<Row>::FindBy(std::string Row::*member, std::string_view value) const -> Rows {
    Rows found;
    for (const Row& row : *_rows)
        if (row.*member == value) found.emplace_back(_rows, &row);
    return found;
}

std::vector<std::string> MusicAssetTable::GetChartNames() const {
    std::vector<std::string> names;
    for (const AssetMusicParam& row : *_rows)
        names.insert(names.end(), {row.level_1, row.level_2, row.level_3, row.level_4});
    return names;
}

template class ClientMasterTable<AssetCardParam>;
template class ClientMasterTable<AssetCharacterLineParam>;
template class ClientMasterTable<AssetCharacterParam>;
template class ClientMasterTable<AssetGachaBGParam>;
template class ClientMasterTable<AssetGachaParam>;
template class ClientMasterTable<AssetItemParam>;
template class ClientMasterTable<AssetMusicParam>;
template class ClientMasterTable<AssetTutorialParam>;
template class ClientMasterTable<AssetUnitParam>;
template class ClientMasterTable<AssetVoiceParam>;
template class ClientMasterTable<CommonDialogParam>;
template class ClientMasterTable<ExternalLinkParam>;

}  // namespace game
