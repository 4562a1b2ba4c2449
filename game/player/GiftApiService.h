// The present box: a page of it at a time, of what waits or of what was received.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

struct Gift {
    uint64_t logId = 0;
    uint64_t playerId = 0;
    std::string type, objectId;  // what it is, as with GainedObject
    uint32_t count = 0;
    std::string message, deadline, receivedAt, createdAt;
    FIELDS(Gift, (), logId, playerId, type, objectId, count, message, deadline, receivedAt, createdAt)
};

struct GiftResponse : BaseResponse {
    int perPage = 0, total = 0;
    int currentPage = 0, lastPage = 0;  // from 1
    int from = 0, to = 0;               // places of the first and last entry
    Records<Gift> data;
    FIELDS(GiftResponse, (BaseResponse), perPage, total, currentPage, lastPage, from, to, data)
};

class GiftApiService : public FeatureService {
  public:
    std::optional<GiftResponse> GiftPage;  // fetched last, without what has been received since

    Task<bool> GetGiftsAsync(int page, bool history);
    Task<bool> ReceiveGiftAsync(uint64_t id) { return ReceiveGiftsAsync({id}); }
    Task<bool> ReceiveGiftsAsync(std::vector<uint64_t> ids);
    Task<bool> ReceiveAllGiftsAsync();  // of the page

  private:
    Inject<PlayerDataService> _player;
};

}  // namespace game
