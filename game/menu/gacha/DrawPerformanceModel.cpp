#include "game/menu/gacha/DrawPerformanceModel.h"

#include "engine/core/Chance.h"
#include "engine/ui/Camera.h"
#include "game/Installer.h"
#include "game/menu/gacha/ChosenDraw.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DrawPerformanceModel>(); });

DrawPerformanceModel::Lights DrawPerformanceModel::ChooseLights(const Draw& draw) {
    constexpr double hiddenShare = 0.1;
    if (!draw.hasRare) return {};
    if (!draw.isRarePromised && std::bernoulli_distribution(hiddenShare)(Chance())) return {.hidesRare = true};
    std::discrete_distribution<int> plain{0, 50, 25, 25, 0}, featured{0, 20, 20, 0, 60};
    return {.omen = (draw.hasFeatured ? featured : plain)(Chance())};
}

void DrawPerformanceModel::Prepare() {
    _isRare.clear();
    for (const GainedObject& object : _player->GainedObjects)
        if (const auto card = _master->cards.GetById(object.id))
            _isRare.push_back(GameUtility::GetRarityAt(card->rarity) == Rarity::SR);
    const auto way = _shared->Of<ChosenDraw>().way;
    const Draw draw{std::ranges::find(_isRare, true) != _isRare.end(), way && way->is_sr_confirmed, HasFeatured()};
    const Lights lights = way ? ChooseLights(draw) : Lights();
    _omen = lights.omen;
    _shared->Of<ChosenDraw>().hidesRare = lights.hidesRare;
}

bool DrawPerformanceModel::HasFeatured() const {
    const auto way = _shared->Of<ChosenDraw>().way;
    if (!way) return false;
    for (const auto& rarity : _master->gachaRarities.GetByGachaId(way->gacha_id))
        for (const auto& reward : _master->gachaRewards.GetByGroupId(rarity->gacha_reward_id))
            if (reward->special_card_order > 0 && std::ranges::find(_player->GainedObjects, reward->object_id,
                                                                    &GainedObject::id) != _player->GainedObjects.end())
                return true;
    return false;
}

bool DrawPerformanceModel::IsRainbow(int spotlight) const {
    return !_shared->Of<ChosenDraw>().hidesRare && size_t(spotlight) < _isRare.size() && _isRare[size_t(spotlight)];
}

std::string DrawPerformanceModel::Banner() const {
    const auto way = _shared->Of<ChosenDraw>().way;
    const auto assets = way ? _clientMaster->AssetGacha.Get(way->gacha_id) : nullptr;
    return assets ? assets->banner : "";
}

void DrawPerformanceModel::SetBackground(std::optional<Color> color) {
    if (Camera* camera = GetMenuCamera()) camera->SetBackground(color);
}

}  // namespace game
