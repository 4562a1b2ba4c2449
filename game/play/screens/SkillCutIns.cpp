#include "game/play/screens/SkillCutIns.h"

#include "engine/core/Log.h"

namespace game {

Task<> SkillCutIns::Initialize(const std::vector<SkillParameter>& skills, const InGameParameter& parameter) {
    tuning = &parameter;
    for (const SkillParameter& skill : skills) {
        if (skill.CutIn.Key.empty()) continue;
        CutIn cutIn;
        cutIn.picture = Pictures::Load(skill.CutIn.ImageId);
        if (!skill.CutIn.VoiceCueSheet.empty()) {
            const Task<CueSheetHandle> load = soundAssets->LoadCueSheetAsync(skill.CutIn.VoiceCueSheet);
            cutIn.voices = co_await load;
        }
        cutIns[skill.CutIn.Key] = std::move(cutIn);
    }
}

void SkillCutIns::PlayEffect(SkillEffect& skill, int) {
    sound->PlaySe("se_skill", "se_ingame");
    if (!tuning->GetSkillCutInEnabled()) return;
    const SkillParameter& parameter = skill.Parameter();
    const auto cutIn = cutIns.find(parameter.CutIn.Key);
    if (cutIn == cutIns.end()) {
        LogDebug("the skill ", parameter.Name, " has no cut-in '", parameter.CutIn.Key, "'; it works unseen");
        return;
    }
    _picture->SetSprite(cutIn->second.picture);
    _name->SetText(parameter.Name);
    _description->SetText(parameter.Description);
    _motion->Play("Show");
    sound->PlayVoice(parameter.CutIn.VoiceId);
}

}  // namespace game
