// A place outside the game, with its picture.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/WebPicture.h"
#include "game/player/ExternalLinkApiService.h"

namespace game {

class M09_06Item : public EnhCellView<RecordPtr<ExternalLink>> {
    Ref<WebPicture> _image;
    Ref<Text> _title;
    FIELDS(M09_06Item, (ListCell), _image, _title)

    void UpdateCellView() override;
};

}  // namespace game
