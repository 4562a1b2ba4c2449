// An artist who keeps a short list company, in the room that its rows leave. A long one leaves none.
//
//   <ListHost artist="c009" fill="264 0 0"/>       after the list, in the same place
#pragma once

#include "engine/ui/ListView.h"
#include "game/Game.h"

namespace game {

class ListHost : public Component {
    Ref<ListView> _beside;
    Ref<Object> _artist;  // stands on the lower edge
    FIELDS(ListHost, (), _beside, _artist)

    void LateUpdate() override;
};

}  // namespace game
