#include "game/menu/growth/M07_04View.h"

namespace game {

Task<> M07_04View::PlatformOnFocus(bool) {
    _model->Load();
    ShowCard(_model->CardId(), _model->Rank());
    _rank->Show(_model->Rank(), _model->NextRank(), _model->TopRank());
    _maxLevel->Show(_model->MaxLevel(), _model->NextMaxLevel());
    _atTop->SetActive(_model->IsAtTop());
    _buttonDecide->SetInteractable(_model->CanRankUp());
    ShowCost();
    return {};
}

void M07_04View::ShowCost() {
    const bool isEnough = _model->HasPieces();
    const std::string pieces = std::to_string(_model->IsAtTop() ? 0 : _model->Pieces());
    _pieceIcon->Show("piece", _model->CardId(), uint32_t(_model->Pieces()));
    _pieces->SetText(
        _texts->GetText("UI_TEXT_FRACTION",
                        TextArguments{isEnough ? pieces : _texts->GetText("UI_COLOR_NEGATIVE", TextArguments{pieces}),
                                      _model->NeededPieces()}));
    _piecesShort->SetActive(!isEnough);
    _gauge->SetValue(_model->ShareOfPieces());
    _price->Show(_model->Price(), _model->Gold());
}

}  // namespace game
