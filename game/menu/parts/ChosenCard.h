// The card whose detail, or whose training, opens next.
#pragma once

#include <string>

namespace game {

// From where its detail is opened.
enum class CardDetailOrigin { Obtain, Library, GachaResult, Tutorial, OtherUser };

struct ChosenCard {
    std::string id;
    CardDetailOrigin origin = CardDetailOrigin::Obtain;
};

}  // namespace game
