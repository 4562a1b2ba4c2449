// The missions of one category. Three screens show them.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/missions/MissionItem.h"
#include "game/menu/missions/MissionListModel.h"

namespace game {

class M10_02View : public ScreenView<MissionListModel> {
    std::string _category;
    EnhScrollerController<MissionItem> _missions;
    Ref<Object> _empty;
    Ref<Object> _waiting, _done;  // what the number above the list counts
    Ref<Text> _count;
    Ref<Button> _buttonGetAll;
    FIELDS(M10_02View, (SceneView), _category, _missions, _empty, _waiting, _done, _count, _buttonGetAll)
    METHODS(M10_02View, SceneView, OnClickMission, OnClickGetAll, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnEnable() override { _missions->SlideIn(); }
    void RefreshList();

    Task<> OnClickMission(const MissionCellData& mission);
    Task<> OnClickGetAll();
    void OnClickReturn();
};

}  // namespace game
