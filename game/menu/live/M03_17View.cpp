#include "game/menu/live/M03_17View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M03_17View::PlatformOnFocus(bool isLoad) {
    _model->GetSoundController()->PlaySe("se_dialog", "se_system");
    if (!isLoad) return {};
    std::vector<EventBonusRow> rows = _model->BuildRows();
    _empty->SetActive(rows.empty());
    _rows.SetCellData(std::move(rows));
    return {};
}

}  // namespace game
