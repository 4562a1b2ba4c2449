// Cleared: the leader is happy. A live without a result of its own has its numbers here.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"
#include "game/play/screens/RankStamp.h"

namespace game {

class G03_04View : public ScreenView<G91_02Model> {
    Ref<Text> _title, _score, _combo;
    Ref<RankStamp> _rank;
    std::vector<Ref<Text>> _counts;  // Perfect to Miss
    Ref<Object> _confetti;           // for a full combo
    Ref<Object> _numbers;
    Ref<Picture> _leader;
    FIELDS(G03_04View, (SceneView), _title, _score, _rank, _combo, _counts, _confetti, _numbers, _leader)
    METHODS(G03_04View, SceneView, OnClickNext, SoundStamp)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Update() override;
    void OnClickNext() { _model->LeaveToResult(); }
    void SoundStamp();

    float _seconds = 0;  // since it is seen
};

}  // namespace game
