// How the show of a draw tells what is coming: by the colours of its lights, and by an omen before them.
#pragma once

#include "game/menu/gacha/DrawPresenter.h"

namespace game {

class DrawPerformanceModel : public DrawPresenter {
  public:
    // None, and four that only come when a card is rare.
    enum Omen { NoOmen, Star, Crowd, Lamps, Gold };
    struct Lights {
        bool hidesRare = false;  // they look as if nothing special came: the surprise waits behind the card
        int omen = NoOmen;
    };
    struct Draw {
        bool hasRare = false, isRarePromised = false, hasFeatured = false;
    };
    static Lights ChooseLights(const Draw& draw);

    // Of the cards that were drawn last.
    void Prepare();
    int CardCount() const { return int(_isRare.size()); }
    int GetOmen() const { return _omen; }
    // In the order of the cards.
    bool IsRainbow(int spotlight) const;
    std::string Banner() const;

    // Behind the stage. None: other screens have their own, and a play would draw it for nothing.
    void SetBackground(std::optional<Color> color);

  private:
    bool HasFeatured() const;

    Inject<PlayerDataService> _player;
    std::vector<bool> _isRare;
    int _omen = NoOmen;
};

}  // namespace game
