// How many friends the player has, and how many there can be. Always as it is now.
//
//   <Row add="FriendCount"><Text field="_count" tags="true"/><Text field="_most"/></Row>
#pragma once

#include "engine/ui/Text.h"
#include "game/player/FriendApiService.h"

namespace game {

class FriendCount : public Component {
    Ref<Text> _count, _most;
    FIELDS(FriendCount, (), _count, _most)

    void Wake() override;

    Inject<FriendApiService> _friends;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
};

}  // namespace game
