// A title that a player has earned, as a medal, or the place for one.
//
//   <TitleIcon field="_titles" hold="OnHoldTitle"/>      void OnHoldTitle(const TitlePlace& place);
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/master/MasterSubSystem.h"
#include "game/master/MasterUtility.h"

namespace game {

struct TitlePlace {
    std::string titleId;  // empty while there is no title
    int slot = 0;         // of a profile, 1 to 3
};

class TitleIcon : public Component, public ButtonSubject {
  public:
    // Without a title the empty place is shown.
    void Show(const std::string& titleId);

  private:
    std::any Subject() const override { return TitlePlace{_id, _slot}; }

    int _slot = 0;
    Ref<Picture> _picture;
    Ref<Object> _empty;
    Ref<Text> _name;  // not on all of them
    FIELDS(TitleIcon, (), _slot, _picture, _empty, _name)

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    std::string _id;
};

}  // namespace game
