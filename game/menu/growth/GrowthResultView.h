// A card has grown: it stands in the light while its numbers climb.
#pragma once

#include "game/menu/growth/GrowthResultModel.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/ResultView.h"

namespace game {

class GrowthResultView : public ResultView {
  protected:
    struct Change {
        int before, after;
    };
    // The first one is what it is about.
    virtual std::vector<Change> Changes() const = 0;
    virtual std::string AssetCharacterParam::*Voice() const = 0;
    virtual void ShowMore() = 0;

    Inject<GrowthResultModel> _model;

  private:
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { PlayClips({{"Grown", HasGrown()}}); }
    void OnDisable() override;
    bool HasGrown() const { return _changes.front().before < _changes.front().after; }
    void ShowNumber(size_t place, int number);

    // ---- Moments of the clip
    void PlayLevelUpEffectSE() { PlaySe("se_skilllevel"); }
    void PlayLevelUpSE();
    void SetCard() { _card->Show(_model->After().cardId, _model->After().rank); }
    void StartCountUp(int place);
    void OnEndAnimation();

    void OnClickOK() { _model->BackAsync(); }
    // Trains the card on, up to its new highest level.
    Task<> OnClickPowerUp();

    Ref<CardIcon> _card;
    std::vector<Ref<Text>> _before, _numbers;
    Ref<Object> _grown;
    Ref<Text> _onTheWay;  // what was gained when that isn't a step yet
    std::vector<Ref<Button>> _buttons;
    FIELDS(GrowthResultView, (ResultView), _card, _before, _numbers, _grown, _onTheWay, _buttons)
    METHODS(GrowthResultView, ResultView, PlayLevelUpEffectSE, PlayLevelUpSE, SetCard, StartCountUp, OnEndAnimation,
            OnClickOK, OnClickPowerUp)

    std::vector<Change> _changes;
    bool _isCheered = false;
};

}  // namespace game
