#include "game/menu/artists/M08_05View.h"

namespace game {

Task<> M08_05View::PlatformOnFocus(bool isLoad) {
    if (!isLoad && _isSilent) co_return;  // was only covered
    _silence.End();
    _silence = _model->SilenceMusic();
    _isSilent = true;
    if (isLoad) {
        _figure->Show(_artist->Id());
        _figure->FollowVoice();
    }
    _voices.SetCellData(_model->BuildRows(), false);  // the player may have got one meanwhile
    const std::span<VoiceCellData> rows = _voices.GetData();
    _sheets = co_await _model->LoadCueSheetsAsync({rows.begin(), rows.end()});
}

void M08_05View::PlatformOnUnfocus() {
    if (_model->IsOnlyCovered()) return;
    _silence.End();
    _isSilent = false;
    _sheets.clear();
}

void M08_05View::Update() {
    if (_isSilent && !_model->IsCurrentScene("M08_05")) PlatformOnUnfocus();  // the menu above may have led on
    bool hasChanged = false;
    for (VoiceCellData& voice : _voices.GetData()) {
        const bool isPlaying = _model->IsPlaying(voice);
        hasChanged |= std::exchange(voice.isPlaying, isPlaying) != isPlaying;
    }
    if (hasChanged) _voices.UpdateCellView();
}

void M08_05View::OnClickVoice(const VoiceCellData& voice) {
    const std::string id = voice.voiceId;
    for (VoiceCellData& row : _voices.GetData())
        if (row.voiceId == id) _model->SelectVoice(row);
    _voices.UpdateCellView();
}

}  // namespace game
