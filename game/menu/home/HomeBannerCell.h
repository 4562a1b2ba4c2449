// A banner of home: a picture that leads to what it is about.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/WebPicture.h"
#include "game/player/HomeApiService.h"

namespace game {

class HomeBannerCell : public EnhCellView<RecordPtr<Banner>> {
    Ref<Button> _button;
    Ref<WebPicture> _image;
    Ref<Text> _text;
    Ref<Object> _textPanel;
    std::vector<Ref<Object>> _tags;  // of draws and events
    FIELDS(HomeBannerCell, (ListCell), _button, _image, _text, _textPanel, _tags)

    void UpdateCellView() override;
};

}  // namespace game
