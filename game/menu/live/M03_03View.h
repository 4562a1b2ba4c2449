// What a live has paid, multiplied by tickets, and the growth of the cards that played.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/live/M03_03Card.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/ItemIcon.h"
#include "game/menu/parts/ResultView.h"
#include "game/play/screens/RankStamp.h"

namespace game {

class M03_03View : public ResultView {
    Ref<CardArt> _leader;
    Ref<RankStamp> _rank;
    Ref<Text> _leaderExp, _memberExp;
    Ref<Object> _ticket;
    Ref<Text> _useTickets, _magnification;
    std::vector<Ref<ItemIcon>> _itemIcons;
    std::vector<Ref<Text>> _itemCounts;
    std::vector<Ref<M03_03Card>> _cards;  // the supporter's comes last
    Ref<Object> _friendTag, _guestTag, _buttonRequestFriend;
    Ref<Object> _buttons, _buttonsOfEvent;
    FIELDS(M03_03View, (ResultView), _leader, _rank, _leaderExp, _memberExp, _ticket, _useTickets, _magnification,
           _itemIcons, _itemCounts, _cards, _friendTag, _guestTag, _buttonRequestFriend, _buttons, _buttonsOfEvent)
    METHODS(M03_03View, ResultView, PlaySeResultRank, CheckRewardCount, StartCountUp, CheckLiveTicketBonus,
            StartCardExpEffect, OnEndAnimation, OnClickHome, OnClickSelectMusic, OnClickNext, OnClickRequestFriend)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void ShowSupporter();
    // From so many times what a live pays without tickets to so many times.
    void CountUpExp(int from, int to);
    void CountUpItems(int from, int to);
    void ShowGoldNumbers();  // what tickets have multiplied

    // ---- Moments of the clips
    void PlaySeResultRank() { PlaySe("se_rank"); }
    void CheckRewardCount(int item);
    void StartCountUp();
    void CheckLiveTicketBonus();
    void StartCardExpEffect();
    void OnEndAnimation();

    // Nothing leads back to a result.
    void OnClickHome() { _model->NavigateAsync("M02_01", false); }
    void OnClickSelectMusic() { _model->NavigateAsync(_model->GetMusicSelectScene(), false); }
    void OnClickNext() { _model->NavigateAsync(_model->GetEventResultScene(), false); }
    Task<> OnClickRequestFriend();

    Inject<LiveResultGrowthModel> _model;
    Inject<SpotTutorialService> _guides;
};

}  // namespace game
