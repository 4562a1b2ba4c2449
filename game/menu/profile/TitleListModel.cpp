#include "game/menu/profile/TitleListModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TitleListModel>(); });

namespace {

std::array<std::optional<std::string>*, 3> Places(ProfileParam& profile) {
    return {&profile.titleId1, &profile.titleId2, &profile.titleId3};
}

}  // namespace

void TitleListModel::PutOn(ProfileParam& profile, int slot, const std::string& titleId) {
    const auto places = Places(profile);
    const std::optional<std::string> title = titleId.empty() ? std::nullopt : std::optional(titleId);
    const std::optional<std::string> before = std::exchange(*places.at(size_t(slot - 1)), title);
    for (int other = 1; title && other <= int(places.size()); ++other)
        if (other != slot && *places[size_t(other - 1)] == title) *places[size_t(other - 1)] = before;
}

Task<> TitleListModel::LoadAsync() {
    co_await _titles->GetTitlesAsync();
    ProfileParam profile = _player->BuildProfileParam();
    _current = Places(profile).at(size_t(_shared->Of<TitlePlaceChoice>().number - 1))->value_or("");
    _chosen = _current;
}

std::string TitleListModel::GetSlotText() const {
    return GetText("UI_TEXT_M15_02_16_0" + std::to_string(_shared->Of<TitlePlaceChoice>().number));
}

std::vector<TitleCellData> TitleListModel::BuildCells(bool ofEvents, bool ownedOnly) const {
    Rows<TitleEntity> titles = _master->titles.GetAll();
    std::ranges::stable_sort(titles, {}, &TitleEntity::sort);
    static const std::vector<std::string_view> normal{"", "character", "achievement"}, event{"event"};
    const auto& categories = ofEvents ? event : normal;
    std::vector<TitleCellData> cells(1);
    for (const auto& title : titles) {
        if (!title->category || std::ranges::find(categories, *title->category) == categories.end()) continue;
        const auto owned = std::ranges::find(_titles->Titles, title->id, [](auto& each) { return each->titleId; });
        const bool isOwned = owned != _titles->Titles.end();
        if (!isOwned && (ownedOnly || ofEvents || title->hide_lock)) continue;
        cells.push_back({.titleId = title->id,
                         .slot = isOwned ? (*owned)->slot : 0,
                         .isSelected = title->id == _chosen,
                         .isLocked = !isOwned,
                         .isNew = isOwned && (*owned)->isNew});
    }
    return cells;
}

Task<bool> TitleListModel::SaveAsync() {
    ProfileParam profile = _player->BuildProfileParam();
    PutOn(profile, _shared->Of<TitlePlaceChoice>().number, _chosen);
    return _player->UpdateProfileAsync(std::move(profile));
}

}  // namespace game
