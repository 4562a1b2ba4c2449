// A slot on the page of saves: where the reader stood, when, and what was to be seen.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/story/saves/AdvSaveData.h"

namespace game {

class PavekCanvasSaveLoadItem : public Component {
  public:
    void Init(AdvSaveData& data, int index, bool isSave, std::function<void(AdvSaveData&)> onTap);

  private:
    Ref<Text> _text, _no, _date;
    Ref<Picture> _captureImage;
    Ref<Object> _autoSaveIcon;
    Ref<Button> _button;
    FIELDS(PavekCanvasSaveLoadItem, (), _text, _no, _date, _captureImage, _autoSaveIcon, _button)
};

}  // namespace game
