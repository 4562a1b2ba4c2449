// Ends the song at once as cleared, as it stands or with another outcome.
#pragma once

#include "engine/ui/InputField.h"
#include "game/play/debug/PlayPanel.h"

namespace game {

class UIGameClearMenu : public PlayPanel {
    void Wake() override;
    void LimitCombo();
    void ClearAllPerfect() { _play->CallGameClearAllPerfect(); }
    void Clear() { _play->CallGameClear(); }
    void ClearWithCounts();

    Ref<InputField> _inputScore, _inputCurrentCombo, _inputMaxCombo;
    Ref<InputField> _inputPerfectNum, _inputGreatNum, _inputGoodNum, _inputBadNum, _inputMissNum;
    FIELDS(UIGameClearMenu, (), _inputScore, _inputCurrentCombo, _inputMaxCombo, _inputPerfectNum, _inputGreatNum,
           _inputGoodNum, _inputBadNum, _inputMissNum)
    METHODS(UIGameClearMenu, PlayPanel, ClearAllPerfect, Clear, ClearWithCounts)
};

}  // namespace game
