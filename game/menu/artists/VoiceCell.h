// A voice of an artist: heard, new or still to come by.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/artists/CharacterVoicesModel.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class VoiceCell : public EnhCellView<VoiceCellData> {
    Ref<Text> _title;
    Ref<Object> _play, _playing, _new, _lock;
    FIELDS(VoiceCell, (ListCell), _title, _play, _playing, _new, _lock)

    void UpdateCellView() override;
};

}  // namespace game
