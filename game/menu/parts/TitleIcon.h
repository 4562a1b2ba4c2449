// A title that a player has earned, or the place for one.
//
//   <TitleIcon field="_title" click="OnClickTitle" hold="OnHoldTitle"/>
#pragma once

#include "engine/ui/Picture.h"
#include "game/master/MasterSubSystem.h"

namespace game {

class TitleIcon : public Component {
  public:
    // Without a title the empty place is shown, or nothing.
    void Show(const std::string& titleId, bool showsEmpty = true);
    const std::string& Id() const { return _id; }

  private:
    Ref<Picture> _picture;
    Ref<Object> _empty;
    FIELDS(TitleIcon, (), _picture, _empty)

    Inject<MasterSubSystem> _master;
    std::string _id;
};

}  // namespace game
