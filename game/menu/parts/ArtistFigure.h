// An artist who stands in the light of the unit, and lives. Another one fades over.
//
//   <ArtistFigure field="_figure"/>
//   _figure->Show(artist->id);
#pragma once

#include "engine/ui/Panel.h"
#include "game/master/ClientMaster.h"
#include "game/master/MasterSubSystem.h"
#include "game/menu/parts/CardPortrait.h"

namespace game {

class ArtistFigure : public Component {
  public:
    void Show(const std::string& artistId);
    void FollowVoice() { _portrait->FollowVoice(); }

  private:
    Ref<CardPortrait> _portrait;
    std::vector<Ref<Panel>> _lights;  // not all have them
    FIELDS(ArtistFigure, (), _portrait, _lights)

    Inject<MasterSubSystem> _master;
    Inject<ClientMaster> _tables;
};

}  // namespace game
