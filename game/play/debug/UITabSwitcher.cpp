#include "game/play/debug/UITabSwitcher.h"

#include "engine/core/Log.h"
#include "engine/ui/Text.h"

namespace game {

void UITabSwitcher::Wake() {
    const auto buttons = _pnlTabButtons->GetInChildren<Toggle>(true);
    const auto& pages = _pnlTabPages->Children();
    if (buttons.size() != pages.size())
        throw std::runtime_error(Join(GetObject().name, ": ", buttons.size(), " tabs for ", pages.size(), " pages"));
    for (size_t i = 0; i < buttons.size(); ++i) {
        _tabs.push_back({buttons[i], *pages[i]});
        buttons[i]->value.Subscribe(this, [page = _tabs[i].page](bool isOn) {
            if (page) page->SetActive(isOn);
        });
    }
}

void UITabSwitcher::SelectTab(int index) {
    if (index >= 0 && index < int(_tabs.size())) _tabs[size_t(index)].button->SetOn(true);
}

void UITabSwitcher::RemoveTabPage(int index) {
    if (index < 0 || index >= int(_tabs.size())) return;
    const Tab removed = _tabs[size_t(index)];
    _tabs.erase(_tabs.begin() + index);
    if (removed.button->IsOn() && !_tabs.empty()) SelectTab(index % int(_tabs.size()));
    removed.button->GetObject().SetActive(false);
    removed.page->Destroy();
}

void UITabSwitcher::RemoveTabPage(std::string_view label) {
    const auto found = std::ranges::find_if(_tabs, [label](const Tab& tab) {
        const auto texts = tab.button->GetObject().GetInChildren<Text>(true);
        return !texts.empty() && texts.front()->GetText() == label;
    });
    if (found != _tabs.end()) RemoveTabPage(int(found - _tabs.begin()));
}

}  // namespace game
