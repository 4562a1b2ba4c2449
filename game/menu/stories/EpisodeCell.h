// An episode in the list of its story.
#pragma once

#include "engine/ui/Text.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/stories/EpisodeListModel.h"

namespace game {

class EpisodeCell : public EnhCellView<StoryMenuCellData> {
    Ref<Text> _textLabel, _textTitle;
    Ref<Button> _button;
    Ref<Object> _new, _lock, _read;
    FIELDS(EpisodeCell, (ListCell), _textLabel, _textTitle, _button, _new, _lock, _read)

    void UpdateCellView() override;
};

}  // namespace game
