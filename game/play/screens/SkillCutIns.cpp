#include "game/play/screens/SkillCutIns.h"

#include "engine/core/Log.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

Task<> SkillCutIns::Initialize(const std::vector<SkillParameter>& skills, const InGameParameter& parameter) {
    _tuning = &parameter;
    for (const SkillParameter& skill : skills) {
        if (skill.CutIn.Key.empty()) continue;
        CutIn cutIn;
        cutIn.picture = Pictures::Load(skill.CutIn.ImageId);
        if (!skill.CutIn.VoiceCueSheet.empty()) {
            cutIn.voices = co_await _soundAssets->LoadCueSheetAsync(skill.CutIn.VoiceCueSheet);
        }
        _cutIns[skill.CutIn.Key] = std::move(cutIn);
    }
}

void SkillCutIns::PlayEffect(SkillEffect& skill, int) {
    _sound->PlaySe("se_skill", "se_ingame", _play->EffectSpeed());
    if (!_tuning->GetSkillCutInEnabled()) return;
    const SkillParameter& parameter = skill.Parameter();
    const auto cutIn = _cutIns.find(parameter.CutIn.Key);
    if (cutIn == _cutIns.end()) {
        LogDebug("the skill ", parameter.Name, " has no cut-in '", parameter.CutIn.Key, "'; it works unseen");
        return;
    }
    _picture->SetSprite(cutIn->second.picture);
    _name->SetText(parameter.Name);
    _description->SetText(parameter.Description);
    _motion->Play("Show");
    _sound->PlayVoice(parameter.CutIn.VoiceId);
}

}  // namespace game
