#include "game/menu/live/LiveStartModel.h"

#include "game/app/Installer.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveStartModel>(); });

Task<bool> LiveStartModel::PrepareLiveAsync(std::string musicId, GameLevel level) {
    if (_player->IsMusicLevelLocked(musicId, level)) {
        _music->ShowLevelLockedDialog(level);
        co_return false;
    }
    *_context->LiveSession = {};
    if (!_music->SetLiveMusic(SceneId::M03_01, musicId, level)) {
        co_await ShowCommonDialogAsync("D03_01_31");
        co_return false;
    }
    if (!co_await _supporters->GetFirstSupportersAsync()) co_return false;

    const auto lastPlayed = _player->PlayerState.Get()->lastPlayed;
    const int deckNo = lastPlayed ? lastPlayed->deckNo : 1;
    const int tickets = std::min<int>(1, int(_player->GetLiveTicketCount()));
    const auto row = GetMasterSubSystem().musicLevels.GetByLevel(musicId, GameUtility::GetGameLevelName(level));
    if (!co_await _live->StartLiveAsync(row->id, tickets, deckNo)) co_return false;

    _context->LiveSession->deckNo = deckNo;
    _context->LiveSession->ticketCount = tickets;
    WriteDeck();
    _analytics->SendEvent(LiveAnalyticsEvent(musicId, level, tickets));
    co_return true;
}

Task<bool> LiveStartModel::StartLiveAsync(SceneId returnScene, std::string musicId, GameLevel level) {
    if (!co_await PrepareLiveAsync(musicId, level)) co_return false;
    _context->LiveSession->returnScene = returnScene;
    GetSoundController()->PlaySe("se_determination", "se_system");
    co_await _play->EnterPlay();
    co_return true;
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
