// A button of home: how many things wait behind it, and now and then a word about them.
//
//   <AreaButton add="M02_01BadgeButton"><CountBadge field="_badge"/></AreaButton>
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/menu/parts/CountBadge.h"
#include "game/menu/parts/WebPicture.h"

namespace game {

class M02_01BadgeButton : public Component, public ButtonSubject {
  public:
    void SetBadgeCount(int count) { _badge->Show(count); }
    // Fades over to another text; without one the balloon goes.
    void SetBalloonText(const std::string& text, bool animate);
    // One that the server gives, with its own picture. Its method takes the address.
    void SetLink(const std::string& address, const std::string& imageUrl);

    std::any Subject() const override { return _link; }

  private:
    Ref<CountBadge> _badge;
    Ref<CanvasGroup> _balloon;
    Ref<Text> _balloonText;
    Ref<WebPicture> _iconImage;
    FIELDS(M02_01BadgeButton, (), _badge, _balloon, _balloonText, _iconImage)

    std::string _link;
    Tween _change;
};

}  // namespace game
