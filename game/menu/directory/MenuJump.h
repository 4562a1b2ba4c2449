// A button of the menu of everything that leads to a page; off as long as nobody may go there:
//
//   <AreaButton text="Artists" jumpsTo="M08_01"/>
#pragma once

#include "game/menu/directory/OtherMenuModel.h"

namespace game {

class MenuJump : public Component {
    std::string _screen;
    bool _keepsMusic = false;  // the page has its own
    FIELDS(MenuJump, (), _screen, _keepsMusic)

    void Wake() override;

    Inject<OtherMenuModel> _menu;
};

}  // namespace game
