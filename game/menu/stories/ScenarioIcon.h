// The pictures of a story beside each other, as many as it has:
//
//   <ScenarioIcon field="_pictures"/>     _pictures->Show(Data().imageIds);
#pragma once

#include "engine/ui/Picture.h"
#include "game/Game.h"

namespace game {

class ScenarioIcon : public Component {
  public:
    void Show(const std::vector<std::string>& addresses);  // empty ones are left out

  private:
    Ref<Picture> _picture;  // copied for each
    FIELDS(ScenarioIcon, (), _picture)

    std::vector<Ref<Picture>> _pictures;
};

}  // namespace game
