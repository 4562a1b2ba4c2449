// What training items do to a card, for its level and for the level of its skill: how far they lead, what they cost,
// and which of them are the best choice.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace game {

struct TrainingItem {
    std::string id;
    int exp = 0;  // that one of them gives
    uint32_t owned = 0, chosen = 0;
};

class GrowthCalculator {
  public:
    // ---- What is trained, and with what
    int level = 1, exp = 0;           // as it is now
    std::vector<int> steps;           // the experience at which each level is reached, up to the highest one allowed
    std::vector<TrainingItem> items;  // the least valuable first
    int goldPerExp = 0;
    uint32_t gold = 0;  // owned

    // ---- What the chosen items bring
    int LevelAfter() const;
    int MaxLevel() const { return std::max(int(steps.size()), 1); }
    bool IsAtCap() const { return LevelAfter() >= MaxLevel(); }
    int64_t ExpToNextLevel() const;  // 0 at the cap
    float ShareOfLevel() const;      // of the way to the next level; 1 at the cap

    // ---- What they cost. Experience beyond the cap costs as well.
    int64_t Price() const { return ChosenExp() * goldPerExp; }
    bool IsGoldShort() const { return Price() > gold; }
    bool CanTrain() const { return Price() > 0 && !IsGoldShort(); }

    // ---- Choosing
    // How many would be chosen after so many more: no more than are owned, and none that the cap makes useless.
    uint32_t CountAfter(const TrainingItem& item, uint32_t more) const;
    bool CanChoose() const;  // any at all
    void ChooseNone();
    // Up to the cap, the most valuable first, as far as the gold goes.
    void ChooseBest();

  private:
    int64_t ChosenExp() const;
    int64_t ExpAfter() const { return exp + ChosenExp(); }
    int64_t ExpToCap() const;
};

}  // namespace game
