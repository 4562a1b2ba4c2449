// Things of one kind on pages: on each as many as its grid has room for.
//
//   _gridPage->Init(int(slots.size()), [this, slots](Object& item, int index) { ... });
//   _gridPage->CreateItems(_gridPage->CurrentPage());
#pragma once

#include "engine/ui/GridLayoutGroupEx.h"
#include "game/menu/parts/PageTurner.h"

namespace game {

class CanvasGridPage : public Component {
  public:
    using CreateItem = std::function<void(Object& item, int index)>;
    void Init(int count, CreateItem onCreate);
    void CreateItems(int page);  // the last one, when there are fewer
    void ClearItems();

    int CurrentPage() const { return _first / _grid->Capacity(); }
    int MaxPage() const { return (std::max(_maxItemNum, 1) - 1) / _grid->Capacity(); }

  private:
    Ref<GridLayoutGroupEx> _grid;
    Ref<Object> _itemPrefab;
    Ref<PageTurner> _pages;
    FIELDS(CanvasGridPage, (), _grid, _itemPrefab, _pages)

    void Wake() override;
    void ShowPage();

    std::vector<Ref<Object>> _items;
    CreateItem _onCreate;
    int _maxItemNum = 0;
    int _first = 0;  // of the page that was turned to; where fewer fit, it is on another one
};

}  // namespace game
