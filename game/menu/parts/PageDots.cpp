#include "game/menu/parts/PageDots.h"

namespace game {

void PageDots::Show(int page, int count) {
    const size_t wanted = count > 1 ? size_t(count) : 0;
    while (_dots.size() < wanted) _dots.push_back(&_dot->Clone());
    for (size_t i = 0; i < _dots.size(); ++i) {
        _dots[i]->SetActive(i < wanted);
        _dots[i]->Children().front()->SetActive(int(i) == page);
    }
}

}  // namespace game
