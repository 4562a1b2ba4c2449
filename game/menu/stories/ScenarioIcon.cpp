#include "game/menu/stories/ScenarioIcon.h"

namespace game {

void ScenarioIcon::Show(const std::vector<std::string>& addresses) {
    size_t shown = 0;
    for (const std::string& address : addresses) {
        if (address.empty()) continue;
        if (shown == _pictures.size()) _pictures.push_back(_picture->GetObject().Clone().Get<Picture>());
        _pictures[shown]->SetAddress(address);
        _pictures[shown++]->GetObject().SetActive(true);
    }
    for (size_t i = shown; i < _pictures.size(); ++i) _pictures[i]->GetObject().SetActive(false);
}

}  // namespace game
