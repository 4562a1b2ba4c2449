#include "game/menu/artists/CharacterVoicesModel.h"

#include <set>

#include "game/Installer.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CharacterVoicesModel>(); });

std::vector<VoiceCellData> CharacterVoicesModel::BuildRows() const {
    const auto owned = _player->GetOwnedCharacterVoices(_artist->Id());
    std::vector<VoiceCellData> rows;
    for (const auto& voice : _master->characterVoices.GetByCharacterId(_artist->Id())) {
        const auto record =
            std::ranges::find(owned, voice->id, [](const auto& each) { return each->characterVoiceId; });
        const bool isOwned = record != owned.end();
        rows.push_back({.voiceId = voice->id,
                        .title = _masterUtility->GetRewardName(ConstantList::OBJECT_CHARACTER_VOICE, voice->id, true),
                        .isNew = isOwned && (*record)->isNew,
                        .isLocked = !isOwned});
    }
    return rows;
}

ScopeGuard CharacterVoicesModel::SilenceMusic() {
    GetSoundController()->SetBgmSourceVolume(0);
    _sounds->ApplyCategoryVolume(SoundCategory::LIVE_VOICE, _sounds->GetCategoryVolume(SoundCategory::SYSTEM_VOICE));
    return ScopeGuard([this] {
        GetSoundController()->SetBgmSourceVolume(1);
        GetSoundController()->StopAllVoice(true);
        _sounds->ApplyCategoryVolume(SoundCategory::LIVE_VOICE, _sounds->GetCategoryVolume(SoundCategory::LIVE_VOICE));
    });
}

bool CharacterVoicesModel::IsOnlyCovered() const { return IsCurrentScene("M16_01") || IsCurrentScene("M61_01"); }

Task<std::vector<CueSheetHandle>> CharacterVoicesModel::LoadCueSheetsAsync(std::vector<VoiceCellData> voices) const {
    std::set<std::string> names;
    for (const VoiceCellData& voice : voices)
        if (const auto asset = _clientMaster->AssetVoice.Get(voice.voiceId)) names.insert(asset->cuesheet);
    std::vector<CueSheetHandle> sheets;
    for (const std::string& name : names) sheets.push_back(co_await _sounds->LoadCueSheetAsync(name, true));
    co_return sheets;
}

std::string CharacterVoicesModel::UnlockText(const CharacterVoiceEntity& voice) const {
    const auto card = _master->cards.GetById(voice.card_id);
    const auto artist = _artist->Row();
    return GetText(voice.unlock, TextArguments{card ? GetText(card->name) : "", artist ? GetText(artist->name) : ""});
}

void CharacterVoicesModel::SelectVoice(VoiceCellData& voice) {
    if (voice.isLocked) {
        const auto row = _master->characterVoices.GetById(voice.voiceId);
        if (row) ShowCommonDialogAsync("D08_05_01", {UnlockText(*row)});
        return;
    }
    GetSoundController()->PlayVoiceSingle(voice.voiceId);
    if (std::exchange(voice.isNew, false)) _api->PlayCharacterVoiceAsync(voice.voiceId);
}

bool CharacterVoicesModel::IsPlaying(const VoiceCellData& voice) const {
    return GetSoundController()->IsVoicePlayingSingle(voice.voiceId);
}

}  // namespace game
