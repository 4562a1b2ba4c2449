#include "game/menu/rewards/GainedObjectPopupModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<GainedObjectPopupModel>(); });

std::string GainedObjectPopupModel::TitleText() const {
    static const std::map<SceneId, const char*> titles{
        {"M03_02", "UI_TEXT_D60_REWARD"},      {"M03_06", "UI_TEXT_D60_REWARD"},
        {"M03_11", "UI_TEXT_D60_EVENT"},       {"M03_21", "UI_TEXT_D60_EVENT"},
        {"M05_01", "UI_TEXT_D60_PRESENTBOX"},  {"M08_02", "UI_TEXT_D60_ARTIST_RANK"},
        {"M08_18", "UI_TEXT_D60_ARTIST_RANK"}, {"M10_02", "UI_TEXT_D60_MISSION"},
        {"M10_03", "UI_TEXT_D60_MISSION"},     {"M10_06", "UI_TEXT_D60_MISSION"},
        {"M17_10", "UI_TEXT_D60_TUTORIAL"}};
    const auto title = titles.find(GetLayerSceneId(GetLayerBelowTop()));
    return GetText(title == titles.end() ? "UI_TEXT_D60_RECEIVED" : title->second);
}

}  // namespace game
