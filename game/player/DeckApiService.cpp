#include "game/player/DeckApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct DeckResponse : BaseResponse {
    RecordPtr<Deck> deck;
    FIELDS(DeckResponse, (BaseResponse), deck)
};

struct Decks_Put : PutRequest {
    struct Param {
        std::string name, cardId1, cardId2, cardId3, cardId4;
        FIELDS(Param, (), name, cardId1, cardId2, cardId3, cardId4)
    } Parameters;
    using Response = DeckResponse;
    REQUEST(Decks_Put)
};

struct Decks_Auto : PostRequest {
    struct Param {
        std::optional<std::string> name;
        bool fixedLeader = false, eventBonus = false;
        std::string unitId, cardTypeId;
        FIELDS(Param, (), name, fixedLeader, eventBonus, unitId, cardTypeId)
    } Parameters;
    using Response = DeckResponse;
    REQUEST(Decks_Auto)
};

struct Decks_Delete : DeleteRequest {
    REQUEST(Decks_Delete)
};

std::string PathOf(int deckNo) { return "api/decks/" + std::to_string(deckNo); }

}  // namespace

bool DeckApiService::IsValidDeckNo(int deckNo) const { return 1 <= deckNo && deckNo <= _master->constants.DECK_COUNT; }

Task<bool> DeckApiService::SaveDeckAsync(int deckNo, std::optional<std::string> name,
                                         std::vector<std::string> cardIds) {
    if (!IsValidDeckNo(deckNo) || cardIds.size() < 4) return Done(false);
    if (!name || name->empty()) name = _utility->GetText("UI_TEXT_M03_05_14", TextArguments{*Format("{0:d2}", deckNo)});
    auto request = New<Decks_Put>(PathOf(deckNo));
    request->Parameters = {*name, cardIds[0], cardIds[1], cardIds[2], cardIds[3]};
    return SendDeck(request);
}

Task<bool> DeckApiService::AutoFormDeckAsync(int deckNo, bool fixedLeader, bool eventBonus, std::string unitId,
                                             std::string cardTypeId) {
    if (!IsValidDeckNo(deckNo)) return Done(false);
    auto request = New<Decks_Auto>(PathOf(deckNo) + "/auto");
    request->Parameters = {_player->GetDeckName(deckNo), fixedLeader, eventBonus, std::move(unitId),
                           std::move(cardTypeId)};
    return SendDeck(request);
}

template <class Request>
Task<bool> DeckApiService::SendDeck(std::shared_ptr<Request> request) {
    return Send(request, [this](const DeckResponse& answer) {
        _player->PutRecord(&PlayerResponse::decks, answer.deck);
        if (answer.deck && answer.deck->no == 1) _player->SetSupportCardId(answer.deck->cardId1);
        _player->NotifyChanged();
    });
}

Task<bool> DeckApiService::DeleteDeckAsync(int deckNo) {
    if (!IsValidDeckNo(deckNo)) return Done(false);
    return Send(New<Decks_Delete>(PathOf(deckNo)), [=, this](const BaseResponse&) {
        _player->RemoveDeck(deckNo);
        _player->NotifyChanged();
    });
}

}  // namespace game
