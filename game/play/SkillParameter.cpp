/*
 * Gathers what a play needs of one card's skill from the master and asset tables. The required
 * rows are looked up before the first field is written, so a failed Setup leaves the parameter as
 * it was.
 */
#include "game/play/SkillParameter.h"

#include "game/master/MasterUtility.h"

namespace game {

bool SkillParameter::Setup(const MasterSubSystem& master, const ClientMaster& assets, const MasterUtility& texts,
                           const std::string& cardId, int skillLevel, int rank, bool cardOnly) {
    const auto card = master.cards.GetById(cardId);
    if (!card) return false;
    const auto skill = master.skills.GetById(card->skill_id);
    const auto cardAsset = assets.AssetCard.Get(cardId);
    const auto artistAsset = assets.AssetCharacter.Get(card->character_id);
    if (!skill || !cardAsset || !artistAsset) return false;
    CardId = cardId;
    // Status is not set here; a SkillEffect made from a parameter without one changes nothing.
    if (cardOnly) return true;

    static unsigned nextKey = 0;
    CutIn = {.Key = "SKILL" + std::to_string(nextKey++),
             .VoiceId = artistAsset->skill_voice_id,
             .VoiceCueSheet = {},
             .ImageId = cardAsset->cutin};
    // A missing voice is no failure: the cue sheet stays empty and the cut-in still has its image.
    if (const auto voice = assets.AssetVoice.Get(artistAsset->skill_voice_id)) CutIn.VoiceCueSheet = voice->cuesheet;
    SkillLv = skillLevel;
    Rank = rank;
    Name = texts.GetText(skill->name);
    Status = master.skillStatuses.GetByGroupId(skill->status_id, skillLevel);
    // A level without a status row still succeeds, just without a description or an effect.
    if (Status) Description = texts.GetText(Status->status_text_s);
    return true;
}

}  // namespace game
