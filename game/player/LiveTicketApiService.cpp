/*
 * Buys live tickets for orbs. The cost comes from the master data and BuildOrbSpend turns it into
 * the objects to pay with, which the request names. Nothing changes until the server agrees; then
 * the gains, properties and items are stored, and analytics gets the free and paid shares of that
 * same spending.
 */
#include "game/player/LiveTicketApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {
struct ExchangeLiveTickets : PostRequest {
    struct Param {
        int count = 0;
        Spending useObjects;
        FIELDS(Param, (), count, useObjects)
    } Parameters;
    struct Response : BaseResponse {
        std::vector<GainedObject> gainedObjects;
        RecordPtr<Properties> properties;
        Records<Item> items;
        FIELDS(Response, (BaseResponse), gainedObjects, properties, items)
    };
    REQUEST(ExchangeLiveTickets)
};
}  // namespace

Task<bool> LiveTicketApiService::ExchangeLiveTicketsAsync(int ticketCount) {
    auto request = New<ExchangeLiveTickets>();
    // Both factors are widened first, so the product can't overflow an int. ticketCount must not
    // be negative, as the cast would make it huge.
    auto spending =
        _player->BuildOrbSpend(uint64_t(ticketCount) * uint64_t(_master->constants.LIVE_TICKET_EXCHANGE_ORB_COST));
    request->Parameters = {ticketCount, spending};
    return Send(request, [=, this](const ExchangeLiveTickets::Response& answer) {
        _player->SetGainedObjects(answer.gainedObjects);
        _player->SetProperties(answer.properties);
        _player->MergeRecords(&PlayerResponse::items, answer.items);
        // One notice after all the changes, so listeners don't see new tickets beside old orbs.
        _player->NotifyChanged();
        _analytics->SendEvent(BuyTicketAnalyticsEvent(ticketCount, Spent(spending, ConstantList::OBJECT_FREE_ORB),
                                                      Spent(spending, ConstantList::OBJECT_PAID_ORB)));
    });
}

}  // namespace game
