#include "game/player/CardGrowthApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct GrowthResponse : BaseResponse {
    RecordPtr<Card> card;
    Records<Piece> pieces;
    Records<Item> items;
    FIELDS(GrowthResponse, (BaseResponse), card, pieces, items)
};

struct GrowthRequest : PostRequest {
    struct Param {
        std::vector<ItemCosts> items;
        FIELDS(Param, (), items)
    } Parameters;
    using Response = GrowthResponse;
};

struct Cards_Enhance : GrowthRequest {
    REQUEST(Cards_Enhance)
    bool IsComplete() const override { return ResponseData->card != nullptr; }
};

struct Cards_EnhanceSkill : GrowthRequest {
    REQUEST(Cards_EnhanceSkill)
    bool IsComplete() const override { return ResponseData->card != nullptr; }
};

struct Cards_LimitBreak : PostRequest {
    struct Param {
        int rank = 0;  // to be reached
        PieceCosts pieces;
        std::vector<ItemCosts> items;
        FIELDS(Param, (), rank, pieces, items)
    } Parameters;
    using Response = GrowthResponse;
    REQUEST(Cards_LimitBreak)
    bool IsComplete() const override { return ResponseData->card != nullptr; }
};

}  // namespace

Task<bool> CardGrowthApiService::EnhanceAsync(std::string cardId, std::vector<ItemCosts> items) {
    auto request = New<Cards_Enhance>("api/cards/" + cardId + "/enhance");
    request->Parameters.items = std::move(items);
    return SendGrowth(request);
}

Task<bool> CardGrowthApiService::EnhanceSkillAsync(std::string cardId, std::vector<ItemCosts> items) {
    auto request = New<Cards_EnhanceSkill>("api/cards/" + cardId + "/enhanceskill");
    request->Parameters.items = std::move(items);
    return SendGrowth(request);
}

Task<bool> CardGrowthApiService::LimitBreakAsync(std::string cardId, PieceCosts pieces, std::vector<ItemCosts> items) {
    auto card = _player->FindCard(cardId);
    if (!card) return Done(false);
    auto request = New<Cards_LimitBreak>("api/cards/" + cardId + "/limitbreak");
    request->Parameters = {card->rank + 1, pieces, std::move(items)};
    return SendGrowth(request);
}

template <class Request>
Task<bool> CardGrowthApiService::SendGrowth(std::shared_ptr<Request> request) {
    return Send(request, [this](const GrowthResponse& answer) {
        CardBefore = _player->FindCard(answer.card->cardId);
        if (!CardBefore) CardBefore = std::make_shared<const Card>();  // one that the player didn't have
        CardAfter = answer.card;
        _player->PutRecord(&PlayerResponse::cards, answer.card);
        _player->MergeRecords(&PlayerResponse::pieces, answer.pieces);
        _player->MergeRecords(&PlayerResponse::items, answer.items);
        _player->NotifyChanged();
    });
}

}  // namespace game
