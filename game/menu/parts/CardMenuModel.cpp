#include "game/menu/parts/CardMenuModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardMenuModel>(); });

void CardMenuModel::Return(const std::vector<SceneId>& returnable) {
    if (CanInput()) _context->CardMenuOpen = !ReturnOrNavigate(SceneId::M02_01, returnable);
}

void CardMenuModel::Change(bool open) {
    _context->CardMenuAnimate = true;
    _context->CardMenuOpen = open;
    _context->CardMenuAnimate = false;
}

}  // namespace game
