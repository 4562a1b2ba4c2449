#include "game/menu/growth/GrowthResultModel.h"

#include "game/Installer.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GrowthResultModel>(); });

void GrowthResultModel::PlayVoice(std::string AssetCharacterParam::*voice) const {
    const auto card = GetMasterSubSystem().cards.GetById(After().cardId);
    const auto character = card ? GetClientMaster().AssetCharacter.Get(card->character_id) : nullptr;
    if (character) GetSoundController()->PlayVoice((*character).*voice);
}

}  // namespace game
