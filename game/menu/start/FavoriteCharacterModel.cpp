#include "game/menu/start/FavoriteCharacterModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/sound/SoundController.h"

namespace game {

namespace {
const Installer installer([](Container& services) { services.Bind<FavoriteCharacterModel>(); });
constexpr int cardStep = 800;
}  // namespace

std::vector<CharacterUnitGroupData> FavoriteCharacterModel::BuildUnitGroups() const {
    return _artists->BuildUnitGroups([](const std::string& id) { return CharacterCellData{.id = id}; });
}

std::vector<CharacterUnitTabData> FavoriteCharacterModel::BuildUnitTabs() const {
    return _artists->BuildUnitTabs([](int index, const CharacterListBuilder::UnitRows& unit) {
        return CharacterUnitTabData{.id = unit.front()->unit_id, .index = index};
    });
}

std::string FavoriteCharacterModel::TutorialCardId() const {
    const auto artist = _artist->Row();
    return artist ? artist->tutorial_card_id : "";
}

void FavoriteCharacterModel::PlayUnitBgm() const {
    const auto units = _artist->UnitIds();
    const auto unit = units.empty() ? nullptr : GetClientMaster().AssetUnit.Get(units.front());
    if (unit)
        GetSoundController()->PlayBgm(unit->bgm_cuename, unit->bgm_cuesheet, 1);  // without a name nothing changes
}

void FavoriteCharacterModel::PrepareForCard() {
    _shared->Of<ChosenCard>().id = TutorialCardId();
    _shared->Of<ChosenCard>().origin = CardDetailOrigin::Tutorial;
}

Task<bool> FavoriteCharacterModel::ChooseAsync() {
    const auto player = _player->PlayerState.Get()->player;
    if (player && player->tutorialStep >= cardStep) co_return true;  // has it already; home didn't open
    const auto artist = _artist->Row();
    const auto card = _master->cards.GetById(TutorialCardId());
    if (!artist || !card) co_return false;
    if (co_await ShowCommonDialogAsync("D17_10_01", {GetText(card->name), GetText(artist->name)}) != 1) co_return false;
    co_return co_await _tutorialApi->ReceiveTutorialCardAsync(card->id);
}

}  // namespace game
