// Which model shows the artist of a card, in the dress of that card.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

struct Outfit {
    std::string model;  // "koharu"
    std::string dress;  // "school"
    std::string place;  // where the card was photographed: "bus/sunset"
    FIELDS(Outfit, (), model, dress, place)

    bool IsKnown() const { return !model.empty(); }
    // As ModelView takes them.
    std::vector<std::string> Files() const { return FilesOf(model, dress); }
    static std::vector<std::string> FilesOf(const std::string& model, const std::string& dress) {
        return {"models/" + model + ".glb", "models/" + model + "_" + dress + ".glb"};
    }
};

struct Wardrobe {
    // Nothing is known of cards without a model.
    static Outfit OfCard(const std::string& cardId);
    // "koharu_school" for a story: her body, that dress, and what she holds there, such as a microphone.
    static std::vector<std::string> ForStory(const std::string& costume);
};

}  // namespace game
