#include "demo/server/Account.h"

namespace demo {

namespace {

constexpr uint32_t mostItems = 9'999'999;

// The records that are not as they were before.
template <class T>
std::vector<T> Changed(const std::vector<T>& now, const std::vector<T>& before) {
    std::vector<T> changed;
    std::copy_if(now.begin(), now.end(), std::back_inserter(changed),
                 [&](const T& entry) { return std::find(before.begin(), before.end(), entry) == before.end(); });
    return changed;
}

std::vector<Story> AllStories(const std::vector<Scenario>& scenarios) {
    std::vector<Story> all;
    for (auto& scenario : scenarios) all.insert(all.end(), scenario.stories.begin(), scenario.stories.end());
    return all;
}

}  // namespace

uint32_t Spent(const Json& count, uint32_t owned) {
    auto before = count["before"].Int(), after = count["after"].Int();
    if (before != int64_t(owned) || after < 0 || after > before) throw Refusal{"NOT_ENOUGH"};
    return uint32_t(before - after);
}

Account::Account(const World& world, Save save, DateTime now)
    : Save(std::move(save)), world(world), now(now), _before(*this) {}

DateTime Account::FirstDay() const { return StartOfDay(GameDayThere(DateTime::Parse(player.createdAt).value_or(now))); }

void Account::Gain(std::string_view type, const std::string& id, int count) {
    if (count <= 0) return;
    if (type == "group") {
        for (auto& object : world.groupObjects)
            if (object.group_id == id) Gain(object, count);
        return;
    }
    if (HasForGood(type, id)) return Gain("freeOrb", "", world.Number("CONVERT_OWNED_ORB_COUNT") * count);
    GainedObject gained{std::string(type), id, uint32_t(count)};
    if (type == "item") {
        auto& item = FindOrAdd(items, &Item::itemId, id);
        item.count = std::min(item.count + uint32_t(count), mostItems);
    } else if (type == "paidOrb") {
        properties.paidOrb += uint64_t(count);
    } else if (type == "freeOrb" || type == "orb") {
        properties.freeOrb += uint64_t(count);
    } else if (type == "piece") {
        FindOrAdd(pieces, &Piece::cardId, id).count += count;
    } else if (type == "card") {
        auto* row = world.cards.Find(id);
        if (!row) throw std::runtime_error("no card " + id);
        if (FindBy(cards, &Card::cardId, id)) return Gain("piece", id, world.PiecesFor(*row) * count);
        cards.push_back({.cardId = id, .createdAt = now.ToIso()});
        if (!row->unlock_voice_id.empty())
            FindOrAdd(characterVoices, &CharacterVoice::characterVoiceId, row->unlock_voice_id);
        gained.count = 1;
        _gained.push_back(gained);
        if (count > 1) Gain(type, id, count - 1);
        return;
    } else if (type == "title") {
        FindOrAdd(titles, &Title::titleId, id);
    } else if (type == "characterVoice") {
        FindOrAdd(characterVoices, &CharacterVoice::characterVoiceId, id);
    } else if (type == "story") {
        auto* row = world.stories.Find(id);
        if (!row) throw std::runtime_error("no story " + id);
        FindOrAdd(FindOrAdd(scenarios, &Scenario::id, row->scenario_id).stories, &Story::storyId, id);
    } else if (type == "characterExp") {
        AddCharacterExp(id, count);
    } else {
        throw std::runtime_error("no reward of the kind " + std::string(type));
    }
    // Five rewards with gold are one sum. Pieces stand for the cards of a draw, each in its place.
    const auto same = std::ranges::find_if(
        _gained, [&](const GainedObject& other) { return type != "piece" && other.type == type && other.id == id; });
    if (same == _gained.end()) _gained.push_back(gained);
    else same->count += gained.count;
}

void Account::PayItem(std::string_view id, uint64_t count) {
    if (ItemCount(id) < count) throw Refusal{"NOT_ENOUGH"};
    if (count) FindBy(items, &Item::itemId, id)->count -= uint32_t(count);
}

void Account::PayOrbs(uint64_t count, bool onlyPaid) {
    uint64_t free = onlyPaid ? 0 : std::min(properties.freeOrb, count);
    if (properties.paidOrb < count - free) throw Refusal{"NOT_ENOUGH"};
    properties.freeOrb -= free;
    properties.paidOrb -= count - free;
}

void Account::PayPieces(std::string_view cardId, int count) {
    auto* piece = FindBy(pieces, &Piece::cardId, cardId);
    if (count > 0 && (!piece || piece->count < count)) throw Refusal{"NOT_ENOUGH"};
    if (piece) piece->count -= count;
}

uint32_t Account::ItemCount(std::string_view id) const {
    auto* item = FindBy(items, &Item::itemId, id);
    return item ? item->count : 0;
}

Card& Account::OwnCard(std::string_view id) {
    auto* card = FindBy(cards, &Card::cardId, id);
    if (!card) throw Refusal{"NOT_FOUND"};
    return *card;
}

const Deck* Account::FindDeck(int no) const { return FindBy(decks, &Deck::no, no); }

Music& Account::MusicRecord(const std::string& levelId) { return FindOrAdd(music, &Music::musicLevelId, levelId); }

bool Account::IsLocked(const MusicLevelRow& level) const {
    if (!level.locked) return false;
    for (auto& below : world.musicLevels)
        if (below.music_id == level.music_id && world.NextLevel(below.level) == level.level) {
            auto* record = FindBy(music, &Music::musicLevelId, below.id);
            return !record || record->clearedCount < 1 || record->highScore < level.unlock_score;
        }
    return false;
}

bool Account::HasStory(std::string_view id) const {
    auto* row = world.stories.Find(id);
    auto* scenario = row ? FindBy(scenarios, &Scenario::id, row->scenario_id) : nullptr;
    return scenario && FindBy(scenario->stories, &Story::storyId, id);
}

bool Account::HasForGood(std::string_view type, const std::string& id) const {
    if (type == "title") return FindBy(titles, &Title::titleId, id);
    if (type == "characterVoice") return FindBy(characterVoices, &CharacterVoice::characterVoiceId, id);
    return type == "story" && HasStory(id);
}

void Account::AddCardExp(Card& card, int exp) {
    auto& row = *world.cards.Find(card.cardId);
    int cap = world.MaxCardLevel(row.rarity, card.rank);
    card.exp = std::min(card.exp + exp, std::max(card.exp, ExpFor(world.cardLevels, row.level_id, cap)));
    card.level = std::min(cap, StepFor(world.cardLevels, row.level_id, card.exp));
}

void Account::AddCharacterExp(const std::string& characterId, int exp) {
    auto& row = *world.characters.Find(characterId);
    auto& character = FindOrAdd(characters, &Character::characterId, characterId);
    character.exp += uint32_t(exp);
    character.rank = StepFor(world.characterRanks, row.rank_id, int(character.exp));
}

void Account::WriteChanges(Answer& answer) {
    answer.Add("gainedObjects", TakeGained())
        .Add("properties", properties)
        .Add("characters", Changed(characters, _before.characters))
        .Add("characterVoices", Changed(characterVoices, _before.characterVoices))
        .Add("cards", Changed(cards, _before.cards))
        .Add("pieces", Changed(pieces, _before.pieces))
        .Add("items", Changed(items, _before.items))
        .Add("titles", Changed(titles, _before.titles))
        .Add("stories", Changed(AllStories(scenarios), AllStories(_before.scenarios)));
}

}  // namespace demo
