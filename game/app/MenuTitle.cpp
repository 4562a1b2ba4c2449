#include "game/app/MenuTitle.h"

#include "engine/core/Log.h"
#include "game/master/MasterUtility.h"

namespace game {

namespace {
constexpr int aboveScreen = 55;
constexpr int orderWhileHidden = -10;
}  // namespace

Task<> MenuTitle::Start() {
    if (_titleSlot != -1) return {};  // a screen was quicker
    _canvas->SetOrder(orderWhileHidden);
    for (const auto& tween : _tweenTitles) tween->PlayAnim("Out1", true);
    for (const auto& tween : _tweenSubTitles) tween->PlayAnim("Out1", true);
    _canvas->SetEnabled(false);
    return {};
}

void MenuTitle::Show(const std::string& title, const std::string& subTitle, TitleSpriteKind kind, int sortOrder,
                     bool raiseOnly) {
    _canvas->SetEnabled(true);
    _order = sortOrder + aboveScreen;
    if (!raiseOnly || _canvas->Order() < _order) _canvas->SetOrder(_order);
    Change(TitleLine(), title, kind);
    Change(SubTitleLine(), subTitle, kind);
    const std::string_view name = EnumNames(&kind)[size_t(kind)].name;
    if (_subTitleSlot != -1) _textSubTitles[size_t(_subTitleSlot)]->SetColor(Theme::Get().FindColor(Join("light-", name)));
    if (_canvas->Order() != _order) LowerLater();
}

void MenuTitle::Change(Line line, const std::string& key, TitleSpriteKind kind) {
    if (key == line.key) return;
    const int slot = line.slot == 0 ? 1 : 0;
    if (line.slot != -1) line.tweens[line.slot]->PlayAnim("Out1", true);
    line.texts[slot]->SetText(_texts->GetText(key));
    if (!line.sprites.empty()) {
        const auto fitting = std::ranges::find(line.sprites, kind, &SpriteType::type);
        line.images[slot]->SetAddress((fitting == line.sprites.end() ? line.sprites.front() : *fitting).sprite.address);
    }
    line.tweens[slot]->PlayAnim("In1", true);
    line.key = key;
    line.slot = slot;
}

Task<> MenuTitle::LowerLater() {
    co_await Delay(400, DestroyToken());
    _canvas->SetOrder(_order);
}

void MenuTitle::Hide() {
    if (_titleSlot == -1) return;
    Clear(TitleLine());
    Clear(SubTitleLine());
    StartRoutine(DisableLater());
}

void MenuTitle::Clear(Line line) {
    if (line.slot != -1) line.tweens[line.slot]->PlayAnim("Out1", true);
    line.key.clear();
    line.slot = -1;
}

Routine MenuTitle::DisableLater() {
    co_await Seconds(0.5);
    if (_titleKey.empty()) _canvas->SetEnabled(false);
}

}  // namespace game
