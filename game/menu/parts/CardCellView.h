// The player's cards as small pictures beside each other:
//
//   EnhScrollerController<CardCellView> _cards;        // <List field="_cards" cell="CardCell"/>
//   cells = CardIconCellData::Build(cards, labels);
//   void OnClickCard(const CardIconCellData& card);    // also OnHoldCard
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/player/PlayerRecords.h"

namespace game {

struct CardIconCellData {
    std::string cardId;
    int level = 0, rank = 0, skillLevel = 0;
    std::string sortLabel;
    bool isAtLimit = false;  // the label tells of something that has come to its end
    bool isInDeck = false;
    bool isDisabled = false;  // can't be taken now
    bool isNotObtained = false;
    bool isLimitBreakReady = false;

    // Cards beyond the last label have none.
    static std::vector<CardIconCellData> Build(const Records<Card>& cards, const std::vector<std::string>& labels);
};

class CardCellView : public EnhCellView<CardIconCellData> {
    Ref<CardIcon> _card;
    Ref<Text> _atLimit;  // takes the place of the label
    Ref<Object> _inDeck, _disabled, _notObtained, _limitBreak;
    FIELDS(CardCellView, (ListCell), _card, _atLimit, _inDeck, _disabled, _notObtained, _limitBreak)

    void UpdateCellView() override;
};

}  // namespace game
