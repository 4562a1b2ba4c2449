// A bar of tabs that stays while the screens below it change. The option of a tab is its screen:
//
//   <ScreenTabs><Tab text="All songs" option="M03_01"/> <Tab text="Events" option="M03_19"/></ScreenTabs>
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"

namespace game {

class ScreenTabsView : public ScreenView<> {
    Ref<ToggleGroup> _tabs;
    bool _remembers = false;  // Back leads to the tab before
    FIELDS(ScreenTabsView, (SceneView), _tabs, _remembers)

  protected:
    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
};

}  // namespace game
