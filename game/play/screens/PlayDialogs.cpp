#include "game/play/screens/PlayDialogs.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "game/play/screens/Celebration.h"
#include "game/play/view/PlayFingers.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> G03_03View::PlatformOnFocus(bool) {
    _song->SetText(_model->Record().musicName);
    return {};
}

Task<> G03_04View::PlatformOnFocus(bool) {
    const LiveSessionRecord& record = _model->Record();
    _title->SetText(Celebration::WordFor(record));
    _rank->Show(record.rank);
    _combo->SetText(std::to_string(record.playMaxCombo));
    _highScore->SetText(*Format("{0:#,0}", std::max(record.score, record.highScore)));
    _newRecord->SetActive(record.score > record.highScore);
    _confetti->SetActive(record.IsFullCombo());
    const auto leader = record.skills.empty() || record.isTutorial
                            ? nullptr
                            : _model->GetClientMaster().AssetCard.Get(record.skills.front().CardId);
    if (leader) _leader->SetAddress(leader->icon_l);
    _leader->GetObject().SetActive(leader != nullptr);
    _numbers->SetActive(!leader);
    const int counts[] = {record.perfectCount, record.greatCount, record.goodCount, record.badCount, record.missCount};
    for (size_t i = 0; i < _counts.size(); ++i) _counts[i]->SetText(std::to_string(counts[i]));
    return {};
}

// The points count up while the word lands.
void G03_04View::Update() {
    constexpr float begin = 0.2f, end = 0.9f;
    if (_seconds >= end) return;
    _seconds += World::Current().time.delta;
    const float rest = std::clamp((end - _seconds) / (end - begin), 0.f, 1.f);
    _score->SetText(*Format("{0:#,0}", int(double(_model->Record().score) * (1 - rest * rest))));
}

// A newcomer's first live pays nothing; the first run goes on.
void G03_04View::OnClickNext() {
    const LiveSessionRecord& record = _model->Record();
    _model->LeaveTo(record.isTutorial ? record.returnScene : SceneId::M03_02);
}

void G03_04View::SoundStamp() {
    if (_numbers->IsActiveSelf()) _model->GetSoundController()->PlaySe("se_rank", "se_outgame");
}

Task<> G03_05View::PlatformOnFocus(bool) {
    if (const auto card = _model->GetClientMaster().AssetCard.Get(_gameOver->GetLeaderCardId()))
        _card->SetAddress(card->icon_l);
    _model->GetSoundController()->PlaySe("se_gameover", "se_ingame");
    _gameOver->LoadGameOverVoice();
    _gameOver->PlayGameOverVoice();
    return {};
}

Task<> G03_06View::PlatformOnFocus(bool) {
    const int cost = _model->ContinueCost(), owned = _model->OwnedOrbs();
    _price->SetActive(cost > 0);
    _cost->SetText(std::to_string(cost));
    _owned->SetText(*Format("You have {0:#,0}", owned));
    _continue->SetInteractable(owned >= cost);
    return {};
}

Task<> G03_06View::OnClickContinue() {
    _continue->SetBusy(true);
    co_await _model->Continue();
    _continue->SetBusy(false);
}

Task<> G03_08View::PlatformOnFocus(bool) {
    const LiveSessionRecord& record = _model->Record();
    if (const auto music = _model->GetClientMaster().AssetMusic.Get(record.musicId)) _jacket->SetAddress(music->icon_s);
    _title->SetText(record.musicName);
    _unit->SetText(record.unitName);
    std::string credits;
    for (const auto& [role, name] :
         {std::pair("Words", &record.lyrics), {"Music", &record.composition}, {"Arrangement", &record.arrangement}})
        if (!name->empty()) credits += Join(role, "  ", *name, "\n");
    _credits->SetText(credits);
    const std::string level = _model->GetMasterUtility().GetMusicLevelName(int(record.gameLevel));
    _level->SetText(record.musicLevel > 0 ? *Format("{0}  {1:00}", level, record.musicLevel) : level);

    // Newcomers begin with the easiest level.
    const bool hasKeys = Screen::Current()->HasKeys();
    const std::string keys = PlayFingers::GetKeyLetters();
    _help->GetObject().SetActive(record.gameLevel == GameLevel::Level_1);
    _help->SetText(hasKeys ? Join("Press ", keys[0], " ", keys[1], " ", keys[2], " ", keys[3],
                                  " as the notes reach the line.\nGold: hold the key. Red arrow: press Space too.")
                           : "Tap the line as the notes reach it.\nGold: keep your finger there. Red arrow: swipe up.");
    return {};
}

}  // namespace game
