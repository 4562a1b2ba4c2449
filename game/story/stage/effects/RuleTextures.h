// The grey masks that pictures come and go by; what is dark goes first. Writers name them in rule fades:
//
//   clouds   in soft flecks, like a memory          sweep    from left to right
//   iris     from the edges to the middle           blinds   in slats, from top to bottom
//   curtain  from the middle to both sides          rain     in streaks, from above
//   page     from the lower right corner
#pragma once

#include "engine/render/Texture.h"
#include "game/Game.h"

namespace game {

bool IsRuleTexture(std::string_view name);
// The first of them, and one error in the log, when there is no such mask.
TexturePtr FindRuleTexture(const std::string& name);

}  // namespace game
