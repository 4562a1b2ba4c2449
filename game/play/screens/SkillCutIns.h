// Shows the card whose skill is used: its picture slides in, its artist calls, and a line says what the skill does.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/play/InGameController.h"
#include "game/sound/SoundController.h"

namespace game {

class SkillCutIns : public SkillEffectPlayer {
  public:
    Task<> Initialize(const std::vector<SkillParameter>& skills, const InGameParameter& parameter) override;
    void PlayEffect(SkillEffect& skill, int slot) override;
    void Pause() override { _motion->Play("Hidden"); }  // the count-down wants its place

  private:
    void Wake() override { _play = GetInParent<InGameController>(); }
    void LateUpdate() override { _chips->SetAlpha(1 - _group->Alpha()); }

    struct CutIn {
        SpritePtr picture;
        CueSheetHandle voices;
    };

    Ref<Animator> _motion;
    Ref<Picture> _picture;
    Ref<Text> _name, _description;
    Ref<CanvasGroup> _group;
    Ref<CanvasGroup> _chips;  // of the running skills: they say the same in less room, once this has gone
    FIELDS(SkillCutIns, (), _motion, _picture, _name, _description, _group, _chips)

    Ref<InGameController> _play;
    Inject<SoundController> _sound;
    Inject<SoundAssetManager> _soundAssets;
    const InGameParameter* _tuning = nullptr;
    std::map<std::string, CutIn> _cutIns;  // by the key of the skill's parameter
};

}  // namespace game
