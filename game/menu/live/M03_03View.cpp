#include "game/menu/live/M03_03View.h"

#include "engine/core/Log.h"

namespace game {

Task<> M03_03View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) {
        if (!_model->CanAskSupporter()) _buttonRequestFriend->SetActive(false);
        return {};
    }
    const auto cards = _model->BuildResultCards();
    _leader->Show(cards.front().cardId);
    for (size_t i = 0; i < std::min(cards.size(), _cards.size()); ++i) _cards[i]->SetCard(cards[i]);
    _rank->Show(_model->Record().rank);
    _ticket->SetActive(_model->GetConsumedTickets() > 0);
    _useTickets->SetText(_model->GetText("UI_TEXT_M03_05_28", TextArguments{_model->GetConsumedTickets()}));
    _magnification->SetText(Join("x", _model->GetRewardMultiplier()));
    ShowSupporter();
    CountUpExp(0, 0);
    const size_t items = _model->GetGainedObjects().size();
    for (size_t i = 0; i < _itemIcons.size(); ++i) _itemIcons[i]->GetObject().SetActive(i < items);
    CountUpItems(1, 1);
    return {};
}

void M03_03View::ShowSupporter() {
    const bool isFriend = _model->IsSupporterFriend();
    _friendTag->SetActive(isFriend);
    _guestTag->SetActive(!isFriend);
}

void M03_03View::PlatformOnAnimInCompleted() {
    const auto cards = _model->BuildResultCards();
    PlayClips({{"Tickets", _model->GetConsumedTickets() > 0},
               {"Growth", std::ranges::any_of(cards, &ResultCardGrowth::CanGrow)}});
}

void M03_03View::CountUpExp(int from, int to) {
    const int times = _model->GetRewardMultiplier();
    for (const auto& [text, exp] :
         {std::pair(_leaderExp, _model->GetLeaderExp()), {_memberExp, _model->GetMemberExp()}})
        CountUp(exp * from / times, exp * to / times, [text](int now) { text->SetText(Join("+", now)); });
}

void M03_03View::CountUpItems(int from, int to) {
    const auto times = uint32_t(_model->GetRewardMultiplier());
    const auto& objects = _model->GetGainedObjects();
    for (size_t i = 0; i < std::min(objects.size(), _itemIcons.size()); ++i)
        CountUp(int(objects[i].count * uint32_t(from) / times), int(objects[i].count * uint32_t(to) / times),
                [icon = _itemIcons[i], object = objects[i]](int now) {
                    icon->Show(object.type, object.id, uint32_t(now));
                });
}

void M03_03View::ShowGoldNumbers() {
    if (_model->GetConsumedTickets() == 0) return;
    for (const auto& text : {_leaderExp, _memberExp}) ShowGold(*text);
    for (const auto& count : _itemCounts) ShowGold(*count);
}

// ---- Moments of the clips

void M03_03View::CheckRewardCount(int item) {
    if (item < int(_model->GetGainedObjects().size())) PlaySe("se_assets_acquired");
}

void M03_03View::StartCountUp() { CountUpExp(0, 1); }

void M03_03View::CheckLiveTicketBonus() {
    PlaySe("se_liveticketsadd");
    CountUpExp(1, _model->GetRewardMultiplier());
    CountUpItems(1, _model->GetRewardMultiplier());
    ShowGoldNumbers();
}

void M03_03View::StartCardExpEffect() {
    PlaySe("se_exp_get");
    constexpr float seconds = 1.2f;
    for (const auto& card : _cards) card->Grow(seconds);
}

void M03_03View::OnEndAnimation() {
    EndClips();
    CountUpExp(0, _model->GetRewardMultiplier());
    CountUpItems(1, _model->GetRewardMultiplier());
    ShowGoldNumbers();
    for (const auto& card : _cards) card->Complete();
    const bool hasEventResult = !_model->GetEventResultScene().IsNone();
    _buttons->SetActive(!hasEventResult);
    _buttonsOfEvent->SetActive(hasEventResult);
    _buttonRequestFriend->SetActive(_model->CanAskSupporter());
    _guides->ShowSpotTutorialIfNeeded("T03_03_01");
}

Task<> M03_03View::OnClickRequestFriend() {
    if (co_await _model->FetchSupporterProfileAsync()) _model->NavigateAsync("M06_05");
}

}  // namespace game
