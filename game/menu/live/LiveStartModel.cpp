#include "game/menu/live/LiveStartModel.h"

#include "game/app/Installer.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveStartModel>(); });

RecordPtr<Music> LiveStartModel::BestPlay(const std::string& musicId) const {
    RecordPtr<Music> best;
    for (const auto& row : GetMasterSubSystem().musicLevels.GetByMusicId(musicId)) {
        const auto record = _player->FindMusicRecordByLevelId(row->id);
        if (record && record->highScore > (best ? best->highScore : 0)) best = record;
    }
    return best;
}

Task<bool> LiveStartModel::PrepareLiveAsync(std::string musicId, GameLevel level) {
    if (IsLocked(musicId, level)) {
        co_await ShowCommonDialogAsync(level == GameLevel::Level_4 ? "D03_01_02" : "D03_01_01");
        co_return false;
    }
    const auto song = GetMasterSubSystem().musics.GetById(musicId);
    const auto row = GetMasterSubSystem().musicLevels.GetByLevel(musicId, GameUtility::GetGameLevelName(level));
    if (!song || !row) {
        co_await ShowCommonDialogAsync("D03_01_31");
        co_return false;
    }
    if (!co_await _supporters->GetFirstSupportersAsync()) co_return false;

    const auto lastPlayed = _player->PlayerState.Get()->lastPlayed;
    const int deckNo = lastPlayed ? lastPlayed->deckNo : 1;
    const int tickets = std::min<int>(1, int(_player->GetLiveTicketCount()));
    if (!co_await _live->StartLiveAsync(row->id, tickets, deckNo)) co_return false;

    *_context->LiveSession = {.returnScene = SceneId::M03_01, .deckNo = deckNo, .ticketCount = tickets};
    WriteSong(*song, *row, level);
    WriteDeck();
    _analytics->SendEvent(LiveAnalyticsEvent(musicId, level, tickets));
    co_return true;
}

Task<bool> LiveStartModel::StartLiveAsync(std::string musicId, GameLevel level) {
    if (!co_await PrepareLiveAsync(musicId, level)) co_return false;
    GetSoundController()->PlaySe("se_determination", "se_system");
    co_await _play->EnterPlay();
    co_return true;
}

void LiveStartModel::WriteSong(const MusicEntity& song, const MusicLevelEntity& row, GameLevel level) {
    LiveSessionRecord& record = *_context->LiveSession;
    record.musicId = song.id;
    record.gameLevel = level;
    record.musicName = GetText(song.name);
    record.unitName = GetMasterUtility().GetUnitName(song.unit_id);
    record.lyrics = GetText(song.lyrics);
    record.composition = GetText(song.composition);
    record.arrangement = GetText(song.arrangement);
    record.musicLevel = row.music_level;
    record.maxCombo = row.max_combo;
    record.FindStage(GetClientMaster());
    if (const auto best = _player->FindMusicRecordByLevelId(row.id)) record.highScore = best->highScore;
}

void LiveStartModel::WriteDeck() {
    LiveSessionRecord& record = *_context->LiveSession;
    const auto add = [&](const std::string& cardId, int level, int skillLevel, int rank) {
        record.deckBasePower += _player->GetCardPower(cardId, level);
        record.deckBonusPower += _player->GetCardPowerWithBonus(cardId, level);
        record.AddCardSkill(GetMasterSubSystem(), GetClientMaster(), GetMasterUtility(), cardId, skillLevel, rank);
    };
    for (const std::string& cardId : _player->GetDeckCardIds(record.deckNo))
        if (const auto card = _player->FindCard(cardId)) add(cardId, card->level, card->skillLevel, card->rank);
    if (const auto friendly = _player->PlayerState.Get()->currentSupporter)
        add(friendly->supportCardId, friendly->supportCardLevel, friendly->supportCardSkillLevel,
            friendly->supportCardRank);
    record.deckPower = record.deckBonusPower;
}

}  // namespace game
