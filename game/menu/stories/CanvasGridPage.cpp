#include "game/menu/stories/CanvasGridPage.h"

#include "engine/ui/Ui.h"

namespace game {

void CanvasGridPage::Wake() {
    _pages->Turned.Subscribe(this, [this](int page) { CreateItems(page - 1); });
    Ui::Current().Resized.Subscribe(this, [this] {
        if (!_items.empty()) ShowPage();
    });
}

void CanvasGridPage::Init(int count, CreateItem onCreate) {
    _maxItemNum = count;
    _onCreate = std::move(onCreate);
}

void CanvasGridPage::CreateItems(int page) {
    _first = std::clamp(page, 0, MaxPage()) * _grid->Capacity();
    ShowPage();
}

void CanvasGridPage::ShowPage() {
    ClearItems();
    _pages->Show(CurrentPage() + 1, MaxPage() + 1);
    _pages->GetObject().SetActive(MaxPage() > 0);
    const int perPage = _grid->Capacity(), first = CurrentPage() * perPage;
    for (int index = first; index < std::min(first + perPage, _maxItemNum); ++index)
        _onCreate(*_items.emplace_back(&_itemPrefab->Clone()), index);
}

void CanvasGridPage::ClearItems() {
    for (const Ref<Object>& item : _items)
        if (item) item->Destroy();
    _items.clear();
}

}  // namespace game
