#include "game/player/CharacterOrderApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct Characterorders : GetRequest {
    struct Response : BaseResponse {
        Records<CharacterOrder> characterOrders;
        FIELDS(Response, (BaseResponse), characterOrders)
    };
    REQUEST(Characterorders)
};

struct CharacterOrderRecvResponse : ResultSet {
    Records<CharacterOrder> characterOrders;
    FIELDS(CharacterOrderRecvResponse, (ResultSet), characterOrders)
};

struct Characterorders_Recv : PostRequest {
    using Response = CharacterOrderRecvResponse;
    REQUEST(Characterorders_Recv)
};

struct Characterorders_All_Recv : PostRequest {
    struct Param {
        std::string category;
        FIELDS(Param, (), category)
    } Parameters;
    using Response = CharacterOrderRecvResponse;
    REQUEST(Characterorders_All_Recv)
};

}  // namespace

Task<bool> CharacterOrderApiService::GetOrdersAsync(std::string category, std::string characterId) {
    std::string path = "api/characterorders";
    if (!category.empty()) path += "?category=" + category;
    if (!category.empty() && !characterId.empty()) path += "&characterId=" + characterId;
    return Send(New<Characterorders>(path),
                [this](const Characterorders::Response& answer) { Orders = answer.characterOrders; });
}

Task<bool> CharacterOrderApiService::ReceiveOrderAsync(std::string characterOrderId, std::string date,
                                                       std::string characterId) {
    return Receive(New<Characterorders_Recv>("api/characterorders/" + characterOrderId + "/" + date + "/recv"),
                   std::move(characterId));
}

Task<bool> CharacterOrderApiService::ReceiveAllOrdersAsync(std::string category, std::string characterId) {
    auto request = New<Characterorders_All_Recv>("api/characters/" + characterId + "/orders/all/recv");
    request->Parameters.category = std::move(category);
    return Receive(request, std::move(characterId));
}

template <class Request>
Task<bool> CharacterOrderApiService::Receive(std::shared_ptr<Request> request, std::string characterId) {
    return Send(request, [=, this](const CharacterOrderRecvResponse& answer) {
        MergeOrders(answer.characterOrders);
        CharacterBefore = _player->FindCharacter(characterId);
        _player->Apply(answer);
    });
}

void CharacterOrderApiService::MergeOrders(const Records<CharacterOrder>& orders) {
    ReceivedOrders = orders;
    for (auto& order : orders) {
        auto known = Find(Orders, order->Key());
        if (known && known->receivedProgress < order->receivedProgress)
            _analytics->SendEvent(MissionAnalyticsEvent(order->characterOrderId));
        Put(Orders, order);
    }
}

}  // namespace game
