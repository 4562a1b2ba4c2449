#include "game/menu/start/PlayerNameEntryModel.h"

#include "engine/text/Markup.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<PlayerNameEntryModel>(); });

std::string PlayerNameEntryModel::GetPlayerName() const {
    const auto player = _player->PlayerState.Get()->player;
    constexpr int namedStep = 300;
    return player && player->tutorialStep >= namedStep ? player->name : "";
}

Task<bool> PlayerNameEntryModel::EnterNameAsync(std::string name) {
    if (!co_await _tutorialApi->InitNameAsync(std::move(name))) co_return false;
    co_return co_await ShowCommonDialogAsync("D17_03_03", {AsPlainText(GetPlayerName())}) == 1;
}

}  // namespace game
