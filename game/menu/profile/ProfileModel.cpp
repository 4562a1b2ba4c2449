#include "game/menu/profile/ProfileModel.h"

#include "engine/text/Markup.h"
#include "game/Installer.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/menu/profile/TitleListModel.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ProfileModel>(); });

ProfileCard ProfileModel::FindOwnCard(const std::string& cardId) const {
    const auto card = _player->FindCard(cardId);
    return card ? ProfileCard{cardId, card->level, card->rank} : ProfileCard{cardId};
}

Profile ProfileModel::GetOwn() const {
    const auto state = _player->PlayerState.Get();
    if (!state->player) return {};
    const Player& player = *state->player;
    Profile profile{.playerId = uint64_t(player.id),
                    .name = player.name,
                    .comment = player.profile,
                    .mainCard = FindOwnCard(player.mainCardId),
                    .supportCard = FindOwnCard(player.supportCardId),
                    .loginDays = player.totalLoginDays};
    for (const auto& title : state->titles)
        if (title->slot >= 1 && title->slot <= 3) profile.titleIds[size_t(title->slot - 1)] = title->titleId;
    return profile;
}

Profile ProfileModel::GetOther() const {
    const Friend& other = *_friends->CurrentFriend;
    return {.playerId = other.id,
            .name = other.name,
            .comment = other.profile,
            .mainCard = {other.mainCardId, other.mainCardLevel, other.mainCardRank},
            .supportCard = {other.supportCardId, other.supportCardLevel, other.supportCardRank},
            .titleIds = {other.titleId1, other.titleId2, other.titleId3}};
}

std::string ProfileModel::GetLastLogin() const {
    const auto moment = DateTime::Parse(_friends->CurrentFriend->lastLogin);
    return moment ? *Format("{0:d}", moment->ToLocal()) : "";
}

std::array<LiveCounts, 4> ProfileModel::CountLives() const {
    std::array<LiveCounts, 4> counts;
    for (const auto& record : _player->PlayerState.Get()->music) {
        const auto row = _master->musicLevels.GetById(record->musicLevelId);
        for (size_t level = 0; row && level < counts.size(); ++level) {
            if (row->level != GameUtility::GetGameLevelName(GameUtility::GetGameLevelAt(int(level)))) continue;
            counts[level].cleared += uint32_t(record->clearedCount);
            counts[level].fullCombos += uint32_t(record->fullComboCount);
        }
    }
    return counts;
}

Task<bool> ProfileModel::ChangeNameAsync(std::string name) {
    if (name.empty() || name == GetOwn().name) co_return false;
    ProfileParam profile = _player->BuildProfileParam();
    profile.name = std::move(name);
    if (!co_await _player->UpdateProfileAsync(std::move(profile))) co_return false;
    co_await ShowCommonDialogAsync("D15_01_02", {AsPlainText(GetOwn().name)});
    co_return true;
}

Task<bool> ProfileModel::ChangeCommentAsync(std::string comment) {
    if (comment == GetOwn().comment) co_return true;
    ProfileParam profile = _player->BuildProfileParam();
    profile.profile = std::move(comment);
    co_return co_await _player->UpdateProfileAsync(std::move(profile));
}

void ProfileModel::OpenTitleSelection(int slot) {
    _shared->Of<TitlePlaceChoice>().number = slot;
    NavigateAsync("M15_02");
}

void ProfileModel::OpenDecks() {
    _shared->Of<ChosenDeck>().no = 1;
    NavigateAsync("M07_02");
}

}  // namespace game
