#include "game/menu/artists/M08_09View.h"

#include "engine/data/Format.h"
#include "game/master/MasterUtility.h"

namespace game {

Task<> M08_09View::PlatformOnFocus(bool) {
    const auto &before = _artists->CharacterBefore, &after = _artists->CharacterAfter;
    if (!before || !after) return {};
    const auto artist = _model->GetMasterSubSystem().characters.GetById(after->characterId);
    _figure->Show(after->characterId);
    _textName->SetText(artist ? _model->GetText(artist->name) : "");
    _textRankBefore->SetText(std::to_string(before->lastRewardRank));
    _textRankAfter->SetText(std::to_string(after->rank));
    ShowBonus(after->characterId, before->lastRewardRank, after->rank);
    _buttonOK->SetInteractable(false);
    return {};
}

void M08_09View::ShowBonus(const std::string& artistId, int before, int after) {
    const MasterUtility& numbers = _model->GetMasterUtility();
    const float bonus = numbers.GetCharacterTotalBonus(artistId, after);
    std::string percent = *Format("{0:0.#}", bonus * 100);
    if (numbers.GetCharacterTotalBonus(artistId, before) < bonus)
        percent = _model->GetText("UI_COLOR_POSITIVE", TextArguments{percent});
    _textBonus->SetText(_model->GetText("UI_TEXT_DECKPOWER_BONUS_VALUE", TextArguments{percent}));
    _max->SetActive(bonus >= _model->GetMasterSubSystem().constants.CHARACTER_TOTAL_BONUS_MAX);
}

void M08_09View::OnEndAnimation() {
    EndClips();
    _buttonOK->SetInteractable(true);
}

}  // namespace game
