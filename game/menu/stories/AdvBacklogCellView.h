// What somebody said on a page, in the log. A tap on the speaker plays the voice again.
#pragma once

#include "engine/ui/Picture.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/story/script/AdvBacklogManager.h"
#include "game/story/text/TextMeshNovelText.h"

namespace game {

struct AdvBacklogCellData {
    std::shared_ptr<const AdvBacklogData> backlog;
    std::string artistId;                 // whose face it has; empty: a quotation mark
    std::vector<std::string> voicePaths;  // all that sound together
    float cellSize = 0;
    bool isPlaying = false;  // its voice sounds
};

class AdvBacklogCellView : public EnhCellView<AdvBacklogCellData> {
    Ref<TextMeshNovelText> _logText, _nameText;
    Ref<Object> _characterRoot, _anonymousIcon;
    Ref<Picture> _characterIcon;
    Ref<Icon> _sign;  // without a face
    Ref<Object> _voiceButton, _playOn, _playOff;
    FIELDS(AdvBacklogCellView, (ListCell), _logText, _nameText, _characterRoot, _anonymousIcon, _characterIcon, _sign,
           _voiceButton, _playOn, _playOff)

    void UpdateCellView() override;
};

}  // namespace game
