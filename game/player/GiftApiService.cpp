/*
 * Fetches one page of presents at a time and receives presents by their ids. A fetched page
 * replaces the one kept; a successful receipt takes the received entries off it and hands the
 * gains to the player data. Receiving all works from the kept page, so one has to be fetched
 * first.
 */
#include "game/player/GiftApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct Gifts : GetRequest {
    using Response = GiftResponse;
    REQUEST(Gifts)
};

struct Gifts_Recv : PostRequest {
    struct Param {
        std::vector<uint64_t> ids;
        FIELDS(Param, (), ids)
    } Parameters;
    using Response = ResultSet;
    REQUEST(Gifts_Recv)
};

}  // namespace

Task<bool> GiftApiService::GetGiftsAsync(int page, bool history) {
    // Pages count from 1: for 0 or less the task ends as false and no request is sent.
    if (page < 1) return Done(false);
    auto path =
        *Format("api/gifts?page={0}&max={1}&isReceived={2}", page, ConstantList::GIFTS_NUMBER_PER_PAGE, int(history));
    return Send(New<Gifts>(path), [this](const GiftResponse& answer) { GiftPage = answer; });
}

Task<bool> GiftApiService::ReceiveGiftsAsync(std::vector<uint64_t> ids) {
    _player->SetGainedObjects({});  // screens show them after a failure too
    auto request = New<Gifts_Recv>();
    request->Parameters.ids = ids;
    return Send(
        request,
        [=, this](const ResultSet& answer) {
            // Receiving works without a fetched page. Only entries leave it here; total and
            // lastPage stay as the server gave them.
            if (GiftPage)
                std::erase_if(GiftPage->data, [&](auto& gift) { return std::ranges::count(ids, gift->logId) > 0; });
            _player->Apply(answer);
        },
        Explain({{"OUT_OF_TERM", "D05_01_01"}, {"BAD_REQUEST", "D05_01_01"}}));
}

Task<bool> GiftApiService::ReceiveAllGiftsAsync() {
    if (!GiftPage) return Done(false);
    std::vector<uint64_t> ids;
    for (auto& gift : GiftPage->data) ids.push_back(gift->logId);
    return ReceiveGiftsAsync(std::move(ids));
}

}  // namespace game
