#include "game/play/screens/RankStamp.h"

#include "engine/scene/Theme.h"

namespace game {

void RankStamp::Show(GameRank rank) {
    const std::string name = GameUtility::GetGameRankName(rank);
    const Color color = Theme::Get().FindColor("rank-" + name);
    _letter->SetText(name);
    _letter->SetLower(color);
    for (const auto& glow : _glows) glow->SetColor(color.WithAlpha(0.7f));
}

}  // namespace game
