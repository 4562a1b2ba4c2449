#include "game/menu/cards/M08_08View.h"

#include "game/menu/parts/ChosenCard.h"

namespace game {

Task<> M08_08View::PlatformOnFocus(bool) {
    _model->Load();
    const DeckCardStatus& card = _model->Shown();
    _picture->SetAddress(_model->GetPicture());
    _title->ShowNames(card.cardId, card.rank);

    const bool isLibrary = _model->Origin() == CardDetailOrigin::Library;
    _owned->SetActive(isLibrary && _model->IsOwned());
    for (const auto& sign : _notOwned) sign->SetActive(isLibrary && !_model->IsOwned());
    _otherUser->SetActive(_model->Origin() == CardDetailOrigin::OtherUser);

    ShowStrengths();
    ShowGrowth();
    const CardSkill skill = _model->GetSkill();
    _skillName->SetText(skill.name);
    _skillDetail->SetText(skill.detail);
    return {};
}

void M08_08View::ShowStrengths() {
    _power->SetText(*Format("{0:#,0}", _model->GetPower()));
    const CardStatuseEntity status = _model->GetStrengths();
    const int strengths[] = {status.performance, status.stamina, status.technique};
    for (size_t i = 0; i < _strengths.size(); ++i) {
        _strengths[i]->SetText(*Format("{0:#,0}", strengths[i]));
        _strengthGauges[i]->SetValue(float(strengths[i]) / float(_model->GetGreatestStrength()));
    }
}

void M08_08View::ShowGrowth() {
    const struct {
        Growth growth;
        GrowthRow& row;
        Button& button;
    } ways[] = {{_model->GetLevel(), *_level, *_buttonLevelUp},
                {_model->GetSkillLevel(), *_skillLevel, *_buttonSkillLevelUp},
                {_model->GetRank(), *_rank, *_buttonRankUp}};
    for (const auto& way : ways) {
        way.row.Show(way.growth);
        way.button.SetInteractable(!way.growth.IsAtMost());
    }
    _growth->SetActive(_model->CanGrow());
}

}  // namespace game
