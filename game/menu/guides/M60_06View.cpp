#include "game/menu/guides/M60_06View.h"

#include "game/menu/guides/MoviePageCell.h"

namespace game {

void M60_06View::ShowPage() {
    M60_05View::ShowPage();
    _movies->Open();
    for (GuidePageCell* cell : _pages.GetCurrentCellViews()) {
        auto& page = dynamic_cast<MoviePageCell&>(*cell);
        if (cell->DataIndex() == _pages.page) page.Play();
        else page.Stop();
    }
}

}  // namespace game
