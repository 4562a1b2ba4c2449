#include "game/sound/SoundAssetManager.h"

#include "game/PlayerPrefsKeys.h"

namespace game {

namespace {

// Empty where players can't set the volume.
PlayerPrefsKeys::Key PreferenceOf(SoundCategory category) {
    switch (category) {
        case SoundCategory::LIVE_SE: return PlayerPrefsKeys::INGAME_SE;
        case SoundCategory::LIVE_VOICE: return PlayerPrefsKeys::INGAME_VOICE;
        case SoundCategory::SYSTEM_SE: return PlayerPrefsKeys::OPTION_SYSTEM_SE;
        case SoundCategory::SYSTEM_VOICE: return PlayerPrefsKeys::OPTION_SYSTEM_SV;
        default: return {};
    }
}

}  // namespace

SoundAssetManager::~SoundAssetManager() {
    if (instance == this) instance = nullptr;
}

Task<CueSheetHandle> SoundAssetManager::LoadCueSheetAsync(std::string name, bool useDummyOnFail) {
    std::shared_ptr<const CueSheet> sheet = co_await audio->LoadCueSheet(std::move(name));
    if (!sheet && useDummyOnFail) sheet = co_await audio->LoadCueSheet("dummy");
    co_return CueSheetHandle(std::move(sheet));
}

float SoundAssetManager::GetCategoryVolume(SoundCategory category) const {
    const auto key = PreferenceOf(category);
    return key.empty() ? 1 : PlayerPrefsKeys::GetFloat(key, 1);
}

void SoundAssetManager::SetCategoryVolume(SoundCategory category, float volume) {
    const auto key = PreferenceOf(category);
    if (key.empty()) return;
    ApplyCategoryVolume(category, volume);
    PlayerPrefsKeys::SetFloat(key, volume, true);
}

void SoundAssetManager::ApplyCategoryVolume(SoundCategory category, float volume) {
    for (auto& [name, value] : EnumNames(&category))
        if (value == category) audio->SetCategoryVolume(name, volume);
}

}  // namespace game
