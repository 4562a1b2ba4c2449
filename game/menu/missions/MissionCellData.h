// A mission as its row shows it.
#pragma once

#include <optional>

#include "game/GameUtility.h"
#include "game/SceneId.h"
#include "game/player/PlayerDataService.h"

namespace game {

// What the player can do about it now.
enum class MissionItemState { None, Jump, Challenge, Get, Received };

struct MissionCellData {
    std::string id;
    SceneId sceneId;  // where it is played; none when no screen stands for it
    std::string summary;
    std::string period;               // until when; empty: it stays
    std::optional<DateTime> closeAt;  // of a survey
    int progress = 0, target = 0;
    int sort = 0;
    bool isReceived = false;
    bool isBeginner = false;
    std::vector<GainedObject> rewards;
    std::string type;
    std::string browserLink;           // of a survey
    std::string videoAdsRewardUnitId;  // of a clip to watch

    MissionItemState GetState() const;
};

}  // namespace game
