// A row of dots, one for each page, with the present one lit. A single page needs none.
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class PageDots : public Component {
  public:
    void Show(int page, int count);

  private:
    Ref<Object> _dot;  // copied for each page; its first child is what lights up
    FIELDS(PageDots, (), _dot)

    std::vector<Ref<Object>> _dots;
};

}  // namespace game
