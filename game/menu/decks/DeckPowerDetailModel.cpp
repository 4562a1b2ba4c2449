#include "game/menu/decks/DeckPowerDetailModel.h"

#include "game/Installer.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DeckPowerDetailModel>(); });

DeckPowerDetailModel::Parts DeckPowerDetailModel::Compute() const {
    std::vector<DeckCardStatus> cards;
    for (const std::string& cardId : _shared->Of<ChosenDeck>().cardIds)
        cards.emplace_back(cardId, _player->FindCard(cardId));
    if (cards.empty()) cards = _deck->GetCards();
    const int own = _power->Evaluate(cards).cards;

    const auto supporter = _player->PlayerState.Get()->currentSupporter;
    const bool isHelped = supporter && _shared->Of<ChosenDeck>().withSupporter;
    if (isHelped) cards.emplace_back(*supporter);
    const DeckPower power =
        _power->Evaluate(cards, _shared->Of<ChosenDeck>().withEventBonus ? _liveSession->musicId : "");

    Parts parts{power.Total(), own, power.withArtists - power.cards};
    if (isHelped) parts.supporter = power.cards - own;
    if (power.songBonusRate) parts.song = power.songBonus;
    return parts;
}

}  // namespace game
