// Artists' wishes: each is paid in steps as the player fulfils it.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct CharacterOrder {
    int progress = 0;
    std::string progressedAt;
    int receivedProgress = 0;  // up to here it has been paid
    uint64_t playerId = 0;
    std::string characterOrderId;
    std::string date;  // the period that it belongs to: the same order comes again
    std::string createdAt, updatedAt;
    bool isOldUnreceived = false;  // of a past period, and not all paid
    std::string deadline;
    std::pair<std::string, std::string> Key() const { return {characterOrderId, date}; }
    FIELDS(CharacterOrder, (), progress, progressedAt, receivedProgress, playerId, characterOrderId, date, createdAt,
           updatedAt, isOldUnreceived, deadline)
};

class CharacterOrderApiService : public FeatureService {
  public:
    Records<CharacterOrder> Orders;          // of the category and artist asked for last
    Records<CharacterOrder> ReceivedOrders;  // paid last
    RecordPtr<Character> CharacterBefore;    // that artist, before the payment

    // Categories: see ConstantList::CHARACTER_ORDER_NORMAL. An empty one asks for every order of every
    // artist.
    Task<bool> GetOrdersAsync(std::string category, std::string characterId);
    Task<bool> ReceiveOrderAsync(std::string characterOrderId, std::string date, std::string characterId);
    Task<bool> ReceiveAllOrdersAsync(std::string category, std::string characterId);

  private:
    template <class Request>
    Task<bool> Receive(std::shared_ptr<Request> request, std::string characterId);
    void MergeOrders(const Records<CharacterOrder>& orders);

    Inject<PlayerDataService> _player;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
