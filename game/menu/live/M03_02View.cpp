#include "game/menu/live/M03_02View.h"

#include <numeric>

#include "engine/core/Log.h"
#include "engine/data/Format.h"
#include "game/play/screens/Celebration.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> M03_02View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    const LiveSessionRecord& record = _model->Record();
    ShowPictures();
    _song->SetText(record.musicName);
    _level->SetText(
        *Format("{0}  {1:00}", _model->GetMasterUtility().GetMusicLevelName(int(record.gameLevel)), record.musicLevel));
    _score->SetText(*Format("{0:#,0}", record.score));
    _best->SetText(record.highScore > 0 ? *Format("Best so far {0:#,0}", record.highScore) : "");
    _rank->Show(record.rank);
    _combo->SetText(std::to_string(record.playMaxCombo));
    _word->SetText(Celebration::WordFor(record));
    const bool isRecord = record.score > record.highScore;
    _newRecord->SetActive(isRecord);
    _confetti->SetActive(isRecord || record.IsFullCombo());
    ShowJudgements();
    return {};
}

void M03_02View::ShowPictures() {
    const LiveSessionRecord& record = _model->Record();
    const ClientMaster& assets = _model->GetClientMaster();
    const auto music = assets.AssetMusic.Get(record.musicId);
    if (music) _jacket->SetAddress(music->icon_s);
    const auto leader = record.skills.empty() ? nullptr : assets.AssetCard.Get(record.skills.front().CardId);
    if (leader) _leader->SetAddress(leader->icon_l);
    else if (music) _leader->SetAddress(music->icon_s);
}

void M03_02View::ShowJudgements() {
    const LiveSessionRecord& record = _model->Record();
    const int counts[] = {record.perfectCount, record.greatCount, record.goodCount, record.badCount, record.missCount};
    const int notes = std::max(std::accumulate(std::begin(counts), std::end(counts), 0), 1);
    for (size_t i = 0; i < _counts.size(); ++i) {
        _counts[i]->SetText(std::to_string(counts[i]));
        _shares[i]->SetValue(float(counts[i]) / float(notes), 0.6f);
    }
}

void M03_02View::PlatformOnAnimInCompleted() {
    _model->GetSoundController()->PlayBgm("mu_qex_resultbgm", "mu_outgame", 1);
    ShowRewards();
}

Task<> M03_02View::ShowRewards() {
    std::vector<GainedObject> rewards = co_await _model->FinishAsync();
    if (rewards.empty()) co_return;
    _rewards.SetCellData(std::move(rewards));
    TweenFade(_received->GetObject(), 1, 0.3f);
    _model->GetSoundController()->PlaySe("se_assets_acquired", "se_outgame");
}

}  // namespace game
