#include "game/play/debug/InGameDebugView.h"

#include "engine/core/Assets.h"
#include "engine/scene/SceneBuilder.h"

namespace game {

InGameDebugView& InGameDebugView::Open(InGameController& play) {
    constexpr const char* address = "objects/InGameDebugView.xml";
    const auto text = ReadAsset(address);
    if (!text) throw std::runtime_error(std::string(address) + " is missing: there are no panels to rehearse with");
    return *engine::BuildObject(*text, play.GetObject()).GetInChildren<InGameDebugView>(true).front();
}

void InGameDebugView::Wake() {
    PlayPanel::Wake();
    _play->AddDebugUIs(&GetObject());
}

void InGameDebugView::SetVisible(bool visible) {
    for (const Ref<Object>& view : _debugViews) view->SetActive(visible);
}

}  // namespace game
