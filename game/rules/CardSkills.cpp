/*
 * Puts a card's skill into words by following the master rows from card to skill to the skill's
 * status at the card's level. If a row is missing on the way, all three texts stay empty.
 */
#include "game/rules/CardSkills.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardSkills>(); });

CardSkill CardSkills::Describe(const DeckCardStatus& card, int levelBefore) const {
    const auto row = _master->cards.GetById(card.cardId);
    const auto skill = row ? _master->skills.GetById(row->skill_id) : nullptr;
    const auto status = skill ? _master->skillStatuses.GetByGroupId(skill->status_id, card.skillLevel) : nullptr;
    if (!status) return {};
    // The skill can't be null here, as a status is only found through it.
    const auto before = _master->skillStatuses.GetByGroupId(skill->status_id, levelBefore);
    return {_texts->GetText(skill->name), _texts->GetText(status->status_text_s),
            _texts->GetText(status->status_text_l, _texts->BuildSkillDescriptionArgs(status.get(), before.get()))};
}

}  // namespace game
