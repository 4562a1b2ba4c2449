#include "game/menu/gacha/M12_07View.h"

namespace game {

void M12_07View::Wake() {
    _tabs->choice.Subscribe(this, [this](const std::string& tab) {
        _odds->SetActive(tab == "odds");
        _explanation->SetActive(tab != "odds");
    });
}

Task<> M12_07View::PlatformOnFocus(bool isLoad) {
    if (isLoad) {
        co_await _model->LoadAsync();
        _tabs->Choose("odds");
        _offerRates.SetCellData(_model->BuildRows());
        _detail->SetText(_model->DetailText());
        _cautions->SetText(_model->CautionsText());
    }
}

}  // namespace game
