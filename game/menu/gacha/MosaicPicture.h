// Covers a picture with the same one in coarse squares, through which it can only be guessed.
#pragma once

#include "engine/ui/Picture.h"
#include "game/Game.h"

namespace game {

class MosaicPicture : public Component {
  public:
    void SetAddress(const std::string& address) { _picture->SetAddress(address); }
    // So many side by side; 0: it is gone.
    void SetSquares(int count);

  private:
    void Author() override { _picture = Get<Picture>(); }

    Ref<Picture> _picture;
    FIELDS(MosaicPicture, (), _picture)
};

}  // namespace game
