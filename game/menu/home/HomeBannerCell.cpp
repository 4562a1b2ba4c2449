#include "game/menu/home/HomeBannerCell.h"

#include "game/menu/parts/MenuUiUtility.h"

namespace game {

void HomeBannerCell::UpdateCellView() {
    const Banner& banner = *Data();
    _button->SetInteractable(MenuUiUtility::HasTarget(banner));
    _image->Show(banner.imageUrl);
    _textPanel->SetActive(!banner.bottomText.empty());
    _text->SetText(banner.bottomText);
    constexpr std::string_view tags[] = {"gacha", "event"};
    for (size_t i = 0; i < _tags.size(); ++i) _tags[i]->SetActive(banner.tag == tags[i]);
}

}  // namespace game
