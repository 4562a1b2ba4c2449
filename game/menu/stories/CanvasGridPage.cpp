#include "game/menu/stories/CanvasGridPage.h"

namespace game {

void CanvasGridPage::Wake() {
    _pages->Turned.Subscribe(this, [this](int page) { CreateItems(page - 1); });
}

void CanvasGridPage::Init(int count, CreateItem onCreate) {
    _maxItemNum = count;
    _onCreate = std::move(onCreate);
}

void CanvasGridPage::CreateItems(int page) {
    ClearItems();
    _currentPage = std::clamp(page, 0, MaxPage());
    _pages->Show(_currentPage + 1, MaxPage() + 1);
    _pages->GetObject().SetActive(MaxPage() > 0);
    const int perPage = _grid->Capacity(), first = _currentPage * perPage;
    for (int index = first; index < std::min(first + perPage, _maxItemNum); ++index)
        _onCreate(*_items.emplace_back(&_itemPrefab->Clone()), index);
}

void CanvasGridPage::ClearItems() {
    for (const Ref<Object>& item : _items)
        if (item) item->Destroy();
    _items.clear();
}

}  // namespace game
