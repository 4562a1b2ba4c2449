#include "game/menu/rewards/M60_03View.h"

namespace game {

Task<> M60_03View::PlatformOnFocus(bool) {
    const std::vector<GainedObject>& objects = _model->GainedObjects();
    _textTitle->SetText(_model->TitleText());
    _reward->GetObject().SetActive(!objects.empty());
    if (!objects.empty()) _reward->SetData(objects.front());
    return {};
}

}  // namespace game
