#include "game/menu/news/NotificationTag.h"

#include "engine/scene/Theme.h"

namespace game {

void NotificationTag::Show(std::string_view tag) {
    static constexpr struct {
        std::string_view tag, text, color;
    } looks[] = {{"gacha", "UI_TEXT_GACHA", "light-Gacha"},          {"event", "UI_TEXT_EVENT", "light-Live"},
                 {"problem", "UI_TEXT_TAG_DEFECT", "coral-pale"},    {"update", "UI_TEXT_UPDATE", "light-Common"},
                 {"maintenance", "UI_TEXT_MAINTENANCE", "ink-soft"}, {"important", "UI_TEXT_IMPORTANT", "gold"},
                 {"campaign", "UI_TEXT_CAMPAIGN", "light-Shop"},     {"etc", "UI_TEXT_TAG_OTHERS", "cyan-pale"}};
    const auto look = std::ranges::find(looks, tag, [](const auto& each) { return each.tag; });
    GetObject().SetActive(look != std::end(looks));
    if (look == std::end(looks)) return;
    Get<Panel>()->SetColor(Theme::Get().FindColor(look->color));
    _text->SetText(_texts->GetText(look->text));
}

}  // namespace game
