// The rewards of a song. After a live it shows which of them are new, and closes by itself.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Panel.h"
#include "game/app/SceneView.h"
#include "game/master/ColorTable.h"
#include "game/menu/live/M03_06Reward.h"
#include "game/play/screens/RankStamp.h"

namespace game {

class M03_06View : public ScreenView<MusicRewardsModel> {
    Ref<RankStamp> _rank;
    Ref<Object> _noRank;  // in its place
    Ref<Text> _textTitle, _textMaxCombo, _textLevel;
    Ref<Panel> _levelGround;
    std::vector<Ref<M03_06Reward>> _rankRewards, _comboRewards;
    Ref<Button> _buttonOK, _skip;
    FIELDS(M03_06View, (SceneView), _rank, _noRank, _textTitle, _textMaxCombo, _textLevel, _levelGround, _rankRewards,
           _comboRewards, _buttonOK, _skip)
    METHODS(M03_06View, SceneView, OnClickOK, OnScreenTapped)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override;
    void Show(const std::vector<Ref<M03_06Reward>>& cells, const std::vector<MusicRewardData>& rewards);
    Task<> RevealAndClose();

    void OnClickOK() { _model->BackAsync(); }
    void OnScreenTapped();

    std::vector<Ref<M03_06Reward>> _new;
    Inject<ColorTable> _colors;
};

}  // namespace game
