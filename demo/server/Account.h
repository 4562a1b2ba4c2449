// A player during one request: the saved state, and the rules by which it changes. Nothing reaches the
// database until the request has succeeded.
#pragma once

#include <random>

#include "demo/server/Answer.h"
#include "demo/server/World.h"

namespace demo {

// Ends the request with an error and leaves everything as it was. `type` is what the game acts on.
struct Refusal {
    std::string type;
    Json data = Json::Object{};
};

// How many the game means to spend: it sends what it owns before and after. A game that counts otherwise than
// the server must load its state anew, so this refuses with NOT_ENOUGH.
uint32_t Spent(const Json& count, uint32_t owned);

class Account : public Save {
  public:
    Account(const World& world, Save save, DateTime now);

    uint64_t Id() const { return uint64_t(player.id); }
    bool InTutorial() const { return player.tutorialStep < 1000; }
    DateTime FirstDay() const;  // the beginning of the day on which the player came

    // Gives a reward of any kind. A card that the player has becomes pieces, other things that nobody needs twice become
    // orbs, and a group all that it holds.
    void Gain(std::string_view type, const std::string& id, int count);
    void Gain(const Reward& reward, int times = 1) { Gain(reward.type, reward.object_id, reward.count * times); }
    std::vector<GainedObject> TakeGained() { return std::exchange(_gained, {}); }

    // Takes payment or refuses with NOT_ENOUGH. Orbs: free ones first.
    void PayItem(std::string_view id, uint64_t count);
    void PayOrbs(uint64_t count, bool onlyPaid = false);
    void PayPieces(std::string_view cardId, int count);

    uint32_t ItemCount(std::string_view id) const;
    Card& OwnCard(std::string_view id);  // refuses with NOT_FOUND
    const Deck* FindDeck(int no) const;
    Music& MusicRecord(const std::string& levelId);  // a new one when there is none
    bool IsLocked(const MusicLevelRow& level) const;
    bool HasStory(std::string_view id) const;

    void AddCardExp(Card& card, int exp);
    void AddCharacterExp(const std::string& characterId, int exp);

    // Everything that this request has changed, as every paying or paid answer carries it. `gainedObjects`
    // are those since the last TakeGained.
    void WriteChanges(Answer& answer);

    const World& world;
    const DateTime now;

  private:
    bool HasForGood(std::string_view type, const std::string& id) const;

    Save _before;
    std::vector<GainedObject> _gained;
};

// Finds by key in a list of records; a null pointer when there is none.
template <class List, class Key, class Value>
auto* FindBy(List& list, Key key, const Value& value) {
    auto found = std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.*key == value; });
    return found == list.end() ? nullptr : &*found;
}

template <class List, class Key, class Value>
auto& FindOrAdd(List& list, Key key, const Value& value) {
    if (auto* found = FindBy(list, key, value)) return *found;
    auto& added = list.emplace_back();
    added.*key = value;
    return added;
}

}  // namespace demo
