// The cover of a song:
//
//   <MusicJacket field="_jacket"/>     _jacket->Show(_live->musicId);
#pragma once

#include "engine/ui/Picture.h"
#include "game/master/ClientMaster.h"

namespace game {

class MusicJacket : public Component {
  public:
    void Show(std::string_view musicId);  // an unknown one leaves the place empty

  private:
    bool _isLarge = false;
    FIELDS(MusicJacket, (), _isLarge)

    Inject<ClientMaster> _tables;
};

}  // namespace game
