#include "game/Installer.h"

namespace game {

namespace {
std::vector<std::function<void(Container&)>>& All() {
    static std::vector<std::function<void(Container&)>> all;
    return all;
}
}  // namespace

Installer::Installer(std::function<void(Container&)> bind) { All().push_back(std::move(bind)); }

void Installer::InstallAll(Container& services) {
    for (const auto& bind : All()) bind(services);
    services.Initialize();
}

}  // namespace game
