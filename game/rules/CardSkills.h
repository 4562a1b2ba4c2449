// What a card's skill does at its level, in words.
#pragma once

#include "game/master/MasterSubSystem.h"
#include "game/master/MasterUtility.h"
#include "game/rules/DeckCardStatus.h"

namespace game {

struct CardSkill {
    std::string name, summary, detail;  // empty for a card without one
};

class CardSkills {
  public:
    // What is better than at `levelBefore` is highlighted.
    CardSkill Describe(const DeckCardStatus& card, int levelBefore = 0) const;

  private:
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
};

}  // namespace game
