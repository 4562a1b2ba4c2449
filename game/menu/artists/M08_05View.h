// The voices of an artist, who stands there and says them.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/artists/VoiceCell.h"
#include "game/menu/parts/ArtistFigure.h"

namespace game {

class M08_05View : public ScreenView<CharacterVoicesModel> {
    Ref<ArtistFigure> _figure;
    EnhScrollerController<VoiceCell> _voices;
    FIELDS(M08_05View, (SceneView), _figure, _voices)
    METHODS(M08_05View, SceneView, OnClickVoice, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnUnfocus() override;
    void Update() override;

    void OnClickVoice(const VoiceCellData& voice);
    void OnClickReturn() { _model->BackAsync(); }

    Inject<SelectedArtist> _artist;
    ScopeGuard _silence;  // ends with the screen, however that is left
    bool _isSilent = false;
    std::vector<CueSheetHandle> _sheets;
};

}  // namespace game
