#include "game/menu/live/M03_02View.h"

#include <numeric>

#include "engine/data/Format.h"
#include "game/play/screens/Celebration.h"

namespace game {

namespace {
constexpr int digitsOfScore = 7, digitsOfCombo = 4;
}

Task<> M03_02View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    ShowPlay();
    _isFinished = _model->FinishLiveAsync();
    return {};
}

void M03_02View::ShowPlay() {
    const LiveSessionRecord& record = _model->Record();
    const ClientMaster& assets = _model->GetClientMaster();
    if (const auto card = record.skills.empty() ? nullptr : assets.AssetCard.Get(record.skills.front().CardId))
        _leader->SetAddress(card->icon_l);
    else if (const auto music = assets.AssetMusic.Get(record.musicId)) _leader->SetAddress(music->icon_l);
    _rank->Show(record.rank);
    _word->SetText(Celebration::WordFor(record));
    _continued->SetText(_model->GetText("UI_TEXT_M03_02_20", TextArguments{record.continueCount}));
    _continued->GetObject().SetActive(record.continueCount > 0);
}

Task<> M03_02View::ShowResult() {
    _model->GetSoundController()->PlayBgm("mu_qex_resultbgm", "mu_outgame", 1);
    if (!co_await _isFinished) co_return;
    _newRecord->SetActive(_model->IsNewRecord());
    ShowScore(0);
    _combo->SetText(WithZeros(0, digitsOfCombo));
    PlayClips();
}

void M03_02View::ShowScore(int score) {
    _score->SetText(WithZeros(score, digitsOfScore));
    // The best one rises with a score that has passed it.
    const int best =
        score == _model->Record().score ? _model->GetHighScore() : std::max(score, _model->GetPreviousHighScore());
    _highScore->SetText(*Format("{0:#,0}", best));
}

void M03_02View::StartCountUp(int number) {
    const LiveSessionRecord& record = _model->Record();
    const int counts[] = {record.perfectCount, record.greatCount, record.goodCount, record.badCount, record.missCount};
    const auto judgements = int(std::size(counts));
    if (number < judgements) {
        const int notes = std::max(std::accumulate(std::begin(counts), std::end(counts), 0), 1);
        _shares[size_t(number)]->SetValue(float(counts[number]) / float(notes), countUpSeconds);
        CountUp(0, counts[number], [text = _counts[size_t(number)]](int now) { text->SetText(std::to_string(now)); });
    } else if (number == judgements) {
        CountUp(0, record.playMaxCombo, [this](int now) { _combo->SetText(WithZeros(now, digitsOfCombo)); });
    } else {
        CountUp(0, record.score, [this](int now) { ShowScore(now); });
    }
}

void M03_02View::PlayResultRankSE() {
    PlaySe("se_rank");
    _confetti->SetActive(_model->IsNewRecord() || _model->Record().IsFullCombo());
}

void M03_02View::PlayComboResultRankUpdateSE() {
    if (_model->Record().IsFullCombo()) PlaySe("se_score");
}

void M03_02View::PlayScoreResultRankUpdateSE() {
    if (!_model->IsNewRecord()) return;
    PlaySe("se_score");
    ShowGold(*_score);
}

Task<> M03_02View::OnEndAnimation() {
    EndClips();
    for (int number = 0; number <= int(_counts.size()) + 1; ++number) StartCountUp(number);
    if (_model->IsNewRecord()) ShowGold(*_score);
    if (const SceneId gained = _model->GetGainedObjectsPopupScene(); !gained.IsNone()) {
        _model->MarkRewardsFromLiveResult();
        co_await OpenByItself("M03_06");
        co_await OpenByItself(gained);
    }
    co_await WaitUntilSeen();
    if (const std::string key = _model->GetUnlockedLevelDialogKey(); !key.empty())
        co_await _model->ShowCommonDialogAsync(key);
    _buttons->SetActive(true);
}

}  // namespace game
