#include "game/menu/home/LoginBonusModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LoginBonusModel>(); });

void LoginBonusModel::Build() {
    _index = 0;
    _pages.clear();
    Records<LoginBonus> bonuses = _bonuses->LoginBonuses;
    std::ranges::stable_sort(bonuses, std::greater(), [](const auto& bonus) { return bonus->priority; });
    for (const auto& bonus : bonuses) _pages.push_back(BuildPage(*bonus));
}

LoginBonusPageData LoginBonusModel::BuildPage(const LoginBonus& bonus) const {
    const auto look = GetMasterSubSystem().loginBonuses.GetById(bonus.id);
    LoginBonusPageData page{.id = bonus.id,
                            .nameText = GetText(bonus.name),
                            .message = GetText(bonus.message),
                            .backgroundNo = look ? look->bg_no : 0,
                            .bannerUrl = bonus.bannerUrl};
    const auto open = GameUtility::TryParseDate(bonus.openAt), close = GameUtility::TryParseDate(bonus.closeAt);
    if (bonus.type != ConstantList::LOGIN_BONUS_TYPE_REPEAT && open && close)
        page.periodText =
            GameUtility::FormatDateTime(open->ToLocal()) + " to " + GameUtility::FormatDateTime(close->ToLocal());

    const auto rewards = GetMasterSubSystem().loginBonusRewards.GetByLoginBonusId(bonus.id);
    const int today = bonus.progress == int(rewards.size()) ? 0 : bonus.progress;  // it begins anew
    // Of a long one two lines: that of today, and the next.
    constexpr int line = 5;
    const int lines = (int(rewards.size()) + line - 1) / line;
    const int first = std::clamp(today / line, 0, std::max(lines - 2, 0)) * line;
    for (int day = first; day < std::min(first + 2 * line, int(rewards.size())); ++day) {
        constexpr uint32_t highestCount = 99999;
        const auto& reward = rewards[size_t(day)];
        page.dayCells.push_back({.kind = reward->type,
                                 .objectId = reward->object_id,
                                 .dayText = std::to_string(reward->day),
                                 .countText = GetMasterUtility().FormatCountInt(reward->count, highestCount),
                                 .isBefore = day < today,
                                 .isToday = day == today,
                                 .isNext = day - 1 == today,
                                 .isSpecial = reward->feature == 1});
    }
    return page;
}

// ---- Who is there

std::string LoginBonusModel::ArtistId() const {
    const auto player = _player->PlayerState.Get()->player;
    const auto card = player ? GetMasterSubSystem().cards.GetById(player->mainCardId) : nullptr;
    return card ? card->character_id : "";
}

std::string LoginBonusModel::ArtistName() const {
    const auto artist = GetMasterSubSystem().characters.GetById(ArtistId());
    return artist ? GetText(artist->name) : "";
}

std::string LoginBonusModel::ArtistPicture() const {
    const auto assets = GetClientMaster().AssetCharacter.Get(ArtistId());
    return assets ? assets->icon_profile : "";
}

}  // namespace game
