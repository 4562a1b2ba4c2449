#include "game/menu/friends/M06_03View.h"

#include "game/rules/InputTextFilter.h"

namespace game {

void M06_03View::Wake() { _inputPlayerId->check = FilterDigit; }

Task<> M06_03View::PlatformOnFocus(bool) {
    _inputPlayerId->SetText(_model->GetSearchText());
    return {};
}

}  // namespace game
