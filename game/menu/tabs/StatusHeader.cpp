#include "game/menu/tabs/StatusHeader.h"

namespace game {

void StatusHeader::Wake() {
    _player->PlayerState.Subscribe(this, [this](auto&) { ShowCounts(); });
}

void StatusHeader::ShowAfterFirstRun() { GetObject().SetActive(!_player->IsInTutorial()); }

void StatusHeader::ShowCounts() {
    constexpr uint32_t mostTickets = 999, mostOrbs = 999'999, mostGold = 9'999'999;
    const PlayerDataService::Orbs orbs = _player->GetOrbCounts();
    _textTicket->SetText(
        _texts->GetText("UI_TEXT_M02_01_02_01", TextArguments{CountText(_player->GetLiveTicketCount(), mostTickets),
                                                              _master->constants.LIVE_TICKET_DAILY_RECOVERY_MAX}));
    _textOrb->SetText(CountText(orbs.paid + orbs.free, mostOrbs));
    if (_textPaidOrb) _textPaidOrb->SetText(CountText(orbs.paid, mostOrbs));
    _textGold->SetText(CountText(_player->GetGoldCount(), mostGold));
}

std::string StatusHeader::CountText(uint64_t count, uint32_t cap) const {
    return _texts->FormatCount(uint32_t(std::min<uint64_t>(count, cap + 1)), cap);
}

}  // namespace game
