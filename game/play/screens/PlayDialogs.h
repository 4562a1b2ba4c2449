// The dialogs in front of the play.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/play/screens/G91_02Model.h"
#include "game/play/screens/GameOverPresenter.h"
#include "game/play/screens/RankStamp.h"

namespace game {

// Pause.
class G03_03View : public ScreenView<G91_02Model> {
    Ref<Text> _song;
    FIELDS(G03_03View, (SceneView), _song)
    METHODS(G03_03View, SceneView, OnClickResume, OnClickRetry, OnClickRetire)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickResume() { _model->Resume(); }
    void OnClickRetry() { _model->RetryWhenSure(); }
    void OnClickRetire() { _model->GiveUpWhenSure(); }
};

// Cleared: the leader is happy. The first live has no other result, so its numbers are here.
class G03_04View : public ScreenView<G91_02Model> {
    Ref<Text> _title, _score, _combo, _highScore;
    Ref<RankStamp> _rank;
    std::vector<Ref<Text>> _counts;  // Perfect to Miss
    Ref<Object> _newRecord;
    Ref<Object> _confetti;  // for a full combo
    Ref<Object> _numbers;
    Ref<Picture> _leader;
    FIELDS(G03_04View, (SceneView), _title, _score, _rank, _combo, _highScore, _counts, _newRecord, _confetti, _numbers,
           _leader)
    METHODS(G03_04View, SceneView, OnClickNext, SoundStamp)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Update() override;
    void OnClickNext();
    void SoundStamp();

    float _seconds = 0;  // since it is seen
};

// The end of a play that was given up or has failed: once more, or back to the songs?
class G03_05View : public ScreenView<G91_02Model> {
    Ref<Picture> _card;
    FIELDS(G03_05View, (SceneView), _card)
    METHODS(G03_05View, SceneView, OnClickRetry, OnClickClose)

    Inject<GameOverPresenter> _gameOver;

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickRetry() { _model->Retry(); }
    void OnClickClose() { _model->Retire(); }
};

// No life left: go on for some orbs?
class G03_06View : public ScreenView<G91_02Model> {
    Ref<Object> _price;  // none where going on is free
    Ref<Text> _cost, _owned;
    Ref<Button> _continue;
    FIELDS(G03_06View, (SceneView), _price, _cost, _owned, _continue)
    METHODS(G03_06View, SceneView, OnClickContinue, OnClickGiveUp)

    Task<> PlatformOnFocus(bool isLoad) override;
    Task<> OnClickContinue();
    void OnClickGiveUp() { _model->OpenDialog(SceneId::G03_05); }
};

// The play could not begin.
class G03_07View : public ScreenView<G91_02Model> {
    FIELDS(G03_07View, (SceneView))
    METHODS(G03_07View, SceneView, OnClickRetry, OnClickRetire)

    void OnClickRetry() { _model->Retry(); }
    void OnClickRetire() { _model->Retire(); }
};

// Introduces the song.
class G03_08View : public ScreenView<G91_02Model> {
    Ref<Picture> _jacket;
    Ref<Text> _title, _unit, _credits, _level, _help;
    FIELDS(G03_08View, (SceneView), _jacket, _title, _unit, _credits, _level, _help)

    Task<> PlatformOnFocus(bool isLoad) override;
};

}  // namespace game
