#include "game/menu/rewards/M60_03View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M60_03View::PlatformOnFocus(bool) {
    const std::vector<GainedObject>& objects = _model->GainedObjects();
    _textTitle->SetText(_model->TitleText());
    _reward->GetObject().SetActive(!objects.empty());
    if (!objects.empty()) _reward->SetData(objects.front());
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    return {};
}

}  // namespace game
