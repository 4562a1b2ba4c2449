// The model of the screen that shows one web page: news, rules, terms.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/app/WebView.h"

namespace game {

class WebPageModel : public ScreenPresenter {
  public:
    // Loads the page that the screen before has chosen, out of sight. False when there is none.
    bool LoadPage(WebView& page) const;
};

}  // namespace game
