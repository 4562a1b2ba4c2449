#include "game/player/GachaApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct Gachas : GetRequest {
    struct Response : BaseResponse {
        std::vector<Gacha> gachas;
        FIELDS(Response, (BaseResponse), gachas)
    };
    REQUEST(Gachas)
};

struct Gachas_Rate : GetRequest {
    struct Response : BaseResponse {
        std::vector<GachaRate> rarities;
        FIELDS(Response, (BaseResponse), rarities)
    };
    REQUEST(Gachas_Rate)
};

struct Gachas_Play : PostRequest {
    struct Param {
        int playCount = 0;
        Spending useObjects;
        FIELDS(Param, (), playCount, useObjects)
    } Parameters;
    struct Response : ResultSet {
        Gacha::Detail gachaDetail;
        FIELDS(Response, (ResultSet), gachaDetail)
    };
    REQUEST(Gachas_Play)
};

}  // namespace

Task<bool> GachaApiService::GetGachasAsync() {
    return Send(New<Gachas>(), [this](const Gachas::Response& answer) { GachaList = answer.gachas; });
}

Task<bool> GachaApiService::GetGachaRatesAsync(std::string gachaId) {
    return Send(
        New<Gachas_Rate>("api/gachas/" + gachaId + "/rate"),
        [this](const Gachas_Rate::Response& answer) { RateList = answer.rarities; }, ExplainEnd());
}

Task<bool> GachaApiService::PlayGachaAsync(std::string detailId, int playCount, Spending spending) {
    auto request = New<Gachas_Play>("api/gachas/" + detailId + "/play");
    request->Parameters = {playCount, spending};
    return Send(
        request,
        [=, this](const Gachas_Play::Response& answer) {
            ReplaceGachaDetail(answer.gachaDetail);
            _player->Apply(answer);
            SendAnalytics(detailId, playCount, spending);
        },
        ExplainEnd());
}

void GachaApiService::ReplaceGachaDetail(const Gacha::Detail& detail) {
    for (auto& gacha : GachaList)
        for (auto& known : gacha.details)
            if (known.detailId == detail.detailId) {
                known = detail;
                return;
            }
}

void GachaApiService::SendAnalytics(const std::string& detailId, int playCount, const Spending& spending) {
    auto way = _master->gachaDetails.GetById(detailId);
    std::string gachaId = way ? way->gacha_id : "";
    if (int tickets = Spent(spending, ConstantList::OBJECT_ITEM))
        _analytics->SendEvent(UseGachaTicketAnalyticsEvent(gachaId, tickets, playCount));
    else
        _analytics->SendEvent(GachaAnalyticsEvent(gachaId, Spent(spending, ConstantList::OBJECT_FREE_ORB),
                                                  Spent(spending, ConstantList::OBJECT_PAID_ORB), playCount));
}

}  // namespace game
