#include "game/menu/stories/PavekCanvasSaveLoadItem.h"

#include "engine/data/Format.h"

namespace game {

void PavekCanvasSaveLoadItem::Init(AdvSaveData& data, int index, bool isSave, std::function<void(AdvSaveData&)> onTap) {
    _button->Clicked.Subscribe(this, [&data, onTap = std::move(onTap)] { onTap(data); });
    const bool isAuto = data.Type() == AdvSaveData::SaveDataType::Auto, isSaved = data.IsSaved();
    _no->SetText(isAuto ? "Auto" : *Format("No.{0,3}", index));
    _text->SetText(isSaved ? data.Title() : "Empty");
    _date->SetText(isSaved ? data.DateText() : "");
    _autoSaveIcon->SetActive(isAuto);
    _captureImage->SetTexture(isSaved && data.Texture() ? std::make_shared<Texture>(*data.Texture()) : nullptr);
    _button->SetInteractable(isSave ? !isAuto : isSaved);
}

}  // namespace game
