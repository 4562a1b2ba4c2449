// The artist of a card, large and alive: as a model in the card's dress, before the place and in the light in which the card
// was photographed. With low quality, and for cards whose model is missing, it is the card's picture; beside it wide windows
// show that place.
#pragma once

#include "engine/ui/Picture.h"
#include "game/app/GraphicsOption.h"
#include "game/characters/Artist.h"
#include "game/menu/parts/CardPortrait.h"

namespace game {

class LivingCard : public Component {
  public:
    // Another card, or the same one after the quality has changed.
    void Show(const std::string& cardId, const std::string& picture);
    void Speak(std::string_view words);
    // Somebody has touched her.
    void React();

  private:
    void Wake() override;

    Ref<CardPortrait> _portrait;
    Ref<Picture> _behind, _before;  // what there is of the place
    Ref<Artist> _artist;
    FIELDS(LivingCard, (), _portrait, _behind, _before, _artist)

    Task<> ShowModel(std::string cardId, std::string picture);
    void ShowPicture(const std::string& picture);
    void SetIsModel(bool isModel);
    void ShowPlace();

    Inject<GraphicsOption> _graphics;
    std::string _cardId;
    std::string _place;  // of whom is shown; the card's own may still be loading
    std::string _words;  // what she says, perhaps while she is still loading
    bool _wantsModel = false, _isModel = false;
};

}  // namespace game
