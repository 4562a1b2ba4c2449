#include "game/menu/live/M03_06View.h"

#include "engine/data/Format.h"

namespace game {

Task<> M03_06View::PlatformOnFocus(bool) {
    const LiveSessionRecord& record = _model->Record();
    _textTitle->SetText(record.musicName);
    const int level = GameUtility::GetGameLevelIndex(record.gameLevel);
    _textLevel->SetText(_model->GetMasterUtility().GetMusicLevelName(level));
    _levelGround->SetColor(_colors->GetMusicLevelColor(level));
    const int maxCombo = _model->GetMaxCombo();
    _textMaxCombo->SetText(maxCombo > 0 ? *Format("{0:#,0}", maxCombo) : "-");
    const GameRank best = _model->GetBestRank();
    _rank->GetObject().SetActive(best != GameRank::D);
    _noRank->SetActive(best == GameRank::D);
    _rank->Show(best);

    _new.clear();
    Show(_rankRewards, _model->BuildRankRewards());
    Show(_comboRewards, _model->BuildComboRewards());
    _buttonOK->SetInteractable(!_model->IsFromLiveResult());
    _skip->GetObject().SetActive(_model->IsFromLiveResult());
    return {};
}

void M03_06View::Show(const std::vector<Ref<M03_06Reward>>& cells, const std::vector<MusicRewardData>& rewards) {
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetObject().SetActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        cells[i]->SetData(rewards[i]);
        if (rewards[i].isNew) _new.push_back(cells[i]);
    }
}

void M03_06View::PlatformOnEnable() {
    if (_model->IsFromLiveResult()) RevealAndClose();
}

Task<> M03_06View::RevealAndClose() {
    _model->ForgetLiveResult();
    constexpr float opening = 0.4f, pause = 0.15f;
    for (size_t i = 0; i < _new.size(); ++i) _new[i]->Reveal(opening + pause * float(i), i == 0);
    const auto isOver = [this] {
        return std::ranges::none_of(_new, [](auto& reward) { return reward->IsRevealing(); });
    };
    co_await Until(isOver, DestroyToken());
    co_await _model->WaitUntilInputUnblockedAsync();
    co_await _model->BackAsync();
}

void M03_06View::OnScreenTapped() {
    for (const auto& reward : _new) reward->Skip();
}

}  // namespace game
