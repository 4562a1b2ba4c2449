// What is special about an artist or a unit now: something new, or more experience. Where it is both, the marks take
// turns, everywhere at once.
//
//   <Object field="_mark" add="ArtistMark"><Badge field="_unconfirmed" .../><Badge field="_boost" .../></Object>
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class ArtistMark : public Component {
  public:
    void Show(bool isUnconfirmed, bool hasBoost);

  private:
    void Update() override;

    Ref<Object> _unconfirmed, _boost;
    FIELDS(ArtistMark, (), _unconfirmed, _boost)

    bool _isUnconfirmed = false, _hasBoost = false;
};

}  // namespace game
