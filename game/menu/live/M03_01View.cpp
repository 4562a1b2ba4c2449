#include "game/menu/live/M03_01View.h"

#include "engine/data/Format.h"
#include "game/sound/SoundController.h"

namespace game {

void SongCard::Show(const MusicEntity& song) {
    if (const auto assets = _model->GetClientMaster().AssetMusic.Get(song.id)) _jacket->SetAddress(assets->icon_l);
    _name->SetText(_model->GetText(song.name));
    _unit->SetText(_model->GetMasterUtility().GetUnitName(song.unit_id));
    const auto best = _model->BestPlay(song.id);
    _best->SetText(best ? *Format("{0:#,0}", best->highScore) : "Not played yet");
    _rank->SetText(best ? best->bestRank : "");
    for (size_t i = 0; i < _levels.size(); ++i) {
        const GameLevel level = GameLevel(i);
        _levelNumbers[i]->SetText(std::to_string(_model->GetMasterUtility().GetMusicLevelNumber(song.id, int(level))));
        const bool isLocked = _model->IsLocked(song.id, level);
        _unlocked[i]->SetActive(!isLocked);
        _locks[i]->SetActive(isLocked);
        _levels[i]->Clicked.Subscribe(this, [this, id = song.id, level] { _model->StartLiveAsync(id, level); });
    }
}

Task<> M03_01View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    for (const Ref<SongCard>& card : std::exchange(_cards, {})) card->GetObject().Destroy();
    for (const auto& song : _model->Songs()) {
        SongCard& card = *_songTemplate->GetObject().Clone().Get<SongCard>();
        card.Show(*song);
        _cards.push_back(card);
    }
    return {};
}

void M03_01View::PlatformOnAnimInCompleted() { _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1); }

}  // namespace game
