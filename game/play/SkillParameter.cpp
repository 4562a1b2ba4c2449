#include "game/play/SkillParameter.h"

namespace game {

std::string SkillParameter::NextCutInKey() {
    static unsigned next = 0;
    return "SKILL" + std::to_string(next++);
}

}  // namespace game
