#include "game/menu/parts/CardMenuModel.h"

#include "game/Installer.h"
#include "game/app/ScreenContext.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardMenuModel>(); });

Observable<bool>& CardMenuModel::IsOpen() const { return _context->CardMenuOpen; }

bool CardMenuModel::IsAnimated() const { return _context->CardMenuAnimate; }

void CardMenuModel::Return(const std::vector<SceneId>& returnable) {
    if (CanInput()) _context->CardMenuOpen = !ReturnOrNavigate("M02_01", returnable);
}

void CardMenuModel::Change(bool open) {
    _context->CardMenuAnimate = true;
    _context->CardMenuOpen = open;
    _context->CardMenuAnimate = false;
}

}  // namespace game
