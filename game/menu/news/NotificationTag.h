// What a piece of news is about, as a coloured word:
//
//   <NotificationTag field="_tag"/>     _tag->Show(news.tag);
#pragma once

#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/master/MasterUtility.h"

namespace game {

class NotificationTag : public Component {
  public:
    void Show(std::string_view tag);  // none for an unknown one

  private:
    Ref<Text> _text;
    FIELDS(NotificationTag, (), _text)

    Inject<MasterUtility> _texts;
};

}  // namespace game
