// A bar of tabs that stays while the screens below it change. The option of a tab is its screen:
//
//   <Companion view="ScreenTabsView">
//     <TabBar field="_tabs"><Tab text="All songs" option="M03_01"/> <Tab text="Events" option="M03_19"/></TabBar>
//   </Companion>
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"

namespace game {

class ScreenTabsView : public ScreenView<> {
    Ref<ToggleGroup> _tabs;
    FIELDS(ScreenTabsView, (SceneView), _tabs)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
};

}  // namespace game
