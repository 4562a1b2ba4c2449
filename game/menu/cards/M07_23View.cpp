#include "game/menu/cards/M07_23View.h"

namespace game {

Task<> M07_23View::PlatformOnFocus(bool isLoad) {
    const SceneId list = _model->GetSceneBelow();
    const bool isOfSupporters = list == "M03_07";
    _title->SetText(_model->GetText(isOfSupporters ? "UI_TEXT_SORT_SUPPORTERS" : "UI_TEXT_SORT_CARDS"));
    for (const Ref<Toggle>& option : _options) {
        CardSortKey key{};
        engine::ReadText(key, option->Option());
        option->SetInteractable(_lists->IsOffered(key, list));
        // Nobody knows since when a supporter has a card; but when they were here last.
        if (key == CardSortKey::ObtainOrder) option->GetObject().SetActive(!isOfSupporters);
        if (key == CardSortKey::Login) option->GetObject().SetActive(isOfSupporters);
    }
    return SortDialogView::PlatformOnFocus(isLoad);
}

}  // namespace game
