#include "game/menu/parts/CharacterUnitCell.h"

#include "game/master/MasterUtility.h"

namespace game {

void CharacterUnitCell::UpdateCellView() {
    _emblem->Show(Data().unitId);
    _name->SetText(_model->GetMasterUtility().GetUnitName(Data().unitId));
    while (_artists.size() < Data().cells.size()) _artists.push_back(_artist->GetObject().Clone().Get<CharacterIcon>());
    for (size_t i = 0; i < _artists.size(); ++i) {
        const bool isThere = i < Data().cells.size();
        _artists[i]->GetObject().SetActive(isThere);
        if (isThere) _artists[i]->Show(Data().cells[i], Data().unitId);
    }
}

}  // namespace game
