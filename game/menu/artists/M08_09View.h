// An artist has reached a new rank.
#pragma once

#include "game/menu/parts/ArtistFigure.h"
#include "game/menu/parts/ResultView.h"
#include "game/player/CharacterApiService.h"

namespace game {

class M08_09View : public ResultView {
    Ref<ArtistFigure> _figure;
    Ref<Text> _textName, _textRankBefore, _textRankAfter, _textBonus;
    Ref<Object> _max;
    Ref<Button> _buttonOK;
    FIELDS(M08_09View, (ResultView), _figure, _textName, _textRankBefore, _textRankAfter, _textBonus, _max, _buttonOK)
    METHODS(M08_09View, ResultView, OnClickOK, OnEndAnimation, PlayRankUpSE)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { PlayClips(); }
    void ShowBonus(const std::string& artistId, int before, int after);

    // ---- Moments of the clip
    void PlayRankUpSE() { PlaySe("se_artrankup"); }
    void OnEndAnimation();

    void OnClickOK() { _model->BackAsync(); }

    Inject<ScreenPresenter> _model;
    Inject<CharacterApiService> _artists;
};

}  // namespace game
