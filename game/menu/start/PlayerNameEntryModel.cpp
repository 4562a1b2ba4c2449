#include "game/menu/start/PlayerNameEntryModel.h"

#include "game/app/Installer.h"

namespace game {

namespace {

const Installer installer([](Container& services) { services.Bind<PlayerNameEntryModel>(); });

// Nobody's name writes tags into the game's texts.
std::string AsPlainText(std::string_view name) {
    std::string text;
    for (const char letter : name) {
        if (letter == '<') text += "＜";
        else if (letter == '>') text += "＞";
        else text += letter;
    }
    return text;
}

}  // namespace

std::string PlayerNameEntryModel::GetPlayerName() const {
    const auto player = _player->PlayerState.Get()->player;
    constexpr int namedStep = 300;
    return player && player->tutorialStep >= namedStep ? player->name : "";
}

Task<bool> PlayerNameEntryModel::EnterNameAsync(std::string name) {
    if (!co_await _api->InitNameAsync(std::move(name))) co_return false;
    co_return co_await ShowCommonDialogAsync("D17_03_03", {AsPlainText(GetPlayerName())}) == 1;
}

}  // namespace game
