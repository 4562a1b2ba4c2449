// Tabs, each with a page that shows while it is on.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/Game.h"

namespace game {

class UITabSwitcher : public Component {
  public:
    void SelectTab(int index);
    // Its page ends with it. If that was shown, the next one is, after the last one the first.
    void RemoveTabPage(int index);
    void RemoveTabPage(std::string_view label);

  private:
    struct Tab {
        Ref<Toggle> button;
        Ref<Object> page;
    };

    void Wake() override;

    Ref<Object> _pnlTabButtons, _pnlTabPages;  // their children belong together, in their order
    FIELDS(UITabSwitcher, (), _pnlTabButtons, _pnlTabPages)
    std::vector<Tab> _tabs;
};

}  // namespace game
