#include "game/menu/options/HomeCardSelectModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<HomeCardSelectModel>(); });

std::vector<DeckCardStatus> HomeCardSelectModel::GetHomeCards() const {
    std::vector<DeckCardStatus> cards;
    for (const std::string& id : GetCards().ids) cards.emplace_back(id, _player->FindCard(id));
    return cards;
}

std::vector<HomeCardData> HomeCardSelectModel::BuildCells() const {
    const HomeCards home = GetCards();
    std::vector<HomeCardData> cells;
    for (const auto& card : _player->PlayerState.Get()->cards) {
        const auto row = _master->cards.GetById(card->cardId);
        if (!row || _master->cardRanks.GetByRarity(row->rarity).empty()) continue;
        cells.push_back({.cardId = card->cardId,
                         .level = card->level,
                         .rank = card->rank,
                         .place = home.FindPlace(card->cardId),
                         .rarity = row->rarity,
                         .sort = row->sort_order,
                         .isDisabled = !home.CanPut(GetPlace(), card->cardId)});
    }
    std::ranges::sort(cells, {}, [](const HomeCardData& card) {
        return card.place > 0 ? std::tuple(0, card.place, 0) : std::tuple(1, -card.rarity, card.sort);
    });
    return cells;
}

Task<> HomeCardSelectModel::PutAsync(std::string cardId) {
    HomeCards cards = GetCards();
    cards.Put(GetPlace(), cardId);
    return SaveAsync(cards);
}

Task<> HomeCardSelectModel::ClearAsync() {
    HomeCards cards = GetCards();
    if (cards.CanClear(GetPlace())) {
        cards.Clear(GetPlace());
        co_await SaveAsync(cards);
    } else {
        co_await ShowCommonDialogAsync("D20_06_01");
    }
}

Task<> HomeCardSelectModel::SaveAsync(HomeCards cards) {
    ProfileParam profile = _player->BuildProfileParam();
    cards.WriteTo(profile);
    if (co_await _player->UpdateProfileAsync(std::move(profile))) co_await BackAsync();
}

}  // namespace game
