#include "game/menu/parts/RewardDetails.h"

#include "game/Installer.h"
#include "game/master/ConstantList.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<RewardDetails>(); });

void RewardDetails::Open(const std::string& kind, const std::string& id) {
    if (kind == ConstantList::OBJECT_CARD) return OpenCard(id, "M08_08", CardDetailOrigin::Library);
    static const std::map<std::string_view, SceneId> screens = {
        {"item", "M14_02"},  {"freeOrb", "M14_02"},        {"orb", "M14_02"},      {"paidOrb", "M14_02"},
        {"piece", "M14_02"}, {"characterVoice", "M14_02"}, {"skillExp", "M14_02"}, {"title", "M15_05"}};
    const auto screen = screens.find(kind);
    const bool isEmptyPlace = kind == "title" && id.empty();
    if (screen == screens.end() || isEmptyPlace) return;
    _shared->Of<ChosenReward>() = {id, kind};
    NavigateAsync(screen->second);
}

}  // namespace game
