#include "game/menu/live/M03_03Card.h"

#include "engine/core/Log.h"

namespace game {

void M03_03Card::SetCard(const ResultCardGrowth& growth) {
    _growth = growth;
    _levelUp->SetActive(false);
    _exp->SetActive(growth.maxLevel > 0);
    _levelMax->SetActive(false);
    GetObject().SetActive(!growth.cardId.empty());
    ShowLevel(growth.levelBefore);
    if (growth.maxLevel > 0) ShowExp(growth.expBefore);
}

void M03_03Card::ShowLevel(int level) {
    _shownLevel = level;
    _card->Show(_growth.cardId, _growth.rank, _model->GetText("UI_TEXT_CARD_LEVEL", TextArguments{level}));
}

void M03_03Card::ShowExp(int exp) {
    const CardExpProgress progress = _model->GetExpProgress(_growth, exp);
    _gauge->SetValue(progress.rate);
    _textExp->SetText(progress.expToNext > 0 ? Join(progress.expToNext, " to go") : "");
    _levelMax->SetActive(progress.level >= _growth.maxLevel);
    if (progress.level <= _shownLevel) return;
    ShowLevel(progress.level);
    _levelUp->SetActive(true);
    _animator->Play("LevelUp");
    _sound->PlaySe("se_levelup", "se_outgame");
}

void M03_03Card::Grow(float seconds) {
    if (!_growth.CanGrow()) return;
    const std::string cue = "se_gaugeup", sheet = "se_outgame";
    _sound->PlayLoopSe(cue, sheet);
    _growing = TweenTo<float>(this, float(_growth.expBefore), float(_growth.expAfter), seconds, [this](float exp) {
                   ShowExp(int(exp));
               }).OnComplete([this, cue, sheet] { _sound->StopLoopSe(cue, sheet); });
}

void M03_03Card::Complete() {
    _growing.Complete();
    if (_growth.CanGrow()) ShowExp(_growth.expAfter);
}

}  // namespace game
