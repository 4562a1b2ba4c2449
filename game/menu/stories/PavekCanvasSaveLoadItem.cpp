#include "game/menu/stories/PavekCanvasSaveLoadItem.h"

#include "engine/data/Format.h"

namespace game {

void PavekCanvasSaveLoadItem::Init(AdvSaveData& data, int index, bool isSave,
                                   std::function<void(PavekCanvasSaveLoadItem&)> onTap) {
    _data = &data;
    _index = index;
    _button->Clicked.Subscribe(this, [this, onTap = std::move(onTap)] { onTap(*this); });
    Refresh(isSave);
}

void PavekCanvasSaveLoadItem::Refresh(bool isSave) {
    const bool isAuto = _data->Type() == AdvSaveData::SaveDataType::Auto, isSaved = _data->IsSaved();
    _no->SetText(isAuto ? "Auto" : *Format("No.{0,3}", _index));
    _text->SetText(isSaved ? _data->Title() : "Empty");
    _date->SetText(isSaved ? _data->DateText() : "");
    _autoSaveIcon->SetActive(isAuto);
    _captureImage->SetTexture(isSaved && _data->Texture() ? std::make_shared<Texture>(*_data->Texture()) : nullptr);
    _button->SetInteractable(isSave ? !isAuto : isSaved);
}

}  // namespace game
