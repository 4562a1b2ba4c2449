#include "game/menu/live/M03_02View.h"

#include "engine/core/Log.h"
#include "engine/data/Format.h"
#include "game/sound/SoundController.h"

namespace game {

void RewardRow::Show(const GainedObject& reward) {
    _icon->Show(reward.type, reward.id);
    _name->SetText(_model->GetMasterUtility().GetRewardName(reward.type, reward.id, true));
    _count->SetText(*Format("x{0:#,0}", reward.count));
}

Task<> M03_02View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    const LiveSessionRecord& record = _model->Record();
    if (const auto music = _model->GetClientMaster().AssetMusic.Get(record.musicId)) _jacket->SetAddress(music->icon_s);
    _song->SetText(record.musicName);
    _level->SetText(Join(_model->GetMasterUtility().GetMusicLevelName(int(record.gameLevel)), "  ", record.musicLevel));
    _score->SetText(*Format("{0:#,0}", record.score));
    _rank->SetText(GameUtility::GetGameRankName(record.rank));
    _combo->SetText(std::to_string(record.playMaxCombo));
    _newRecord->SetActive(record.score > record.highScore);
    const int counts[] = {record.perfectCount, record.greatCount, record.goodCount, record.badCount, record.missCount};
    for (size_t i = 0; i < _counts.size(); ++i) _counts[i]->SetText(std::to_string(counts[i]));
    _rewards->SetActive(false);
    return {};
}

void M03_02View::PlatformOnAnimInCompleted() {
    _model->GetSoundController()->PlayBgm("mu_qex_resultbgm", "mu_outgame", 1);
    ShowRewards();
}

Task<> M03_02View::ShowRewards() {
    const std::vector<GainedObject> rewards = co_await _model->FinishAsync();
    if (rewards.empty()) co_return;
    for (const GainedObject& reward : rewards) _rewardTemplate->GetObject().Clone().Get<RewardRow>()->Show(reward);
    _rewards->SetActive(true);
    _model->GetSoundController()->PlaySe("se_assets_acquired", "se_outgame");
}

}  // namespace game
