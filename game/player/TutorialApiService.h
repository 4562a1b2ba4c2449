// The first run as the server sees it: its steps, the player's name, a favourite artist's card, the first
// draw.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct TutorialResponse : ResultSet {
    std::vector<GainedObject> gachaResult;  // drawn, but not yet the player's
    int gachaPlayCount = 0;
    RecordPtr<Player> player;
    FIELDS(TutorialResponse, (ResultSet), gachaResult, gachaPlayCount, player)
};

class TutorialApiService : public FeatureService {
  public:
    int TutorialGachaPlayCount = 0;  // times that the first draw was drawn

    Task<bool> AdvanceStepAsync(int step);
    Task<bool> InitNameAsync(std::string playerName);
    Task<bool> ReceiveTutorialCardAsync(std::string cardId);  // of the favourite artist
    // The draw may be repeated. The cards are the player's when it ends.
    Task<bool> PlayTutorialGachaAsync();
    Task<bool> GetTutorialGachaResultAsync();  // again, after a restart
    Task<bool> EndTutorialGachaAsync();

    // Reports a step that the player hasn't reached before. So it goes before the new step is stored.
    void SendTutorialAnalytics(int step, int gachaCount = 0, std::string favoriteCharacterId = "");

  private:
    void Apply(const TutorialResponse& answer);
    void ApplyGacha(const TutorialResponse& answer);

    Inject<PlayerDataService> _player;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
