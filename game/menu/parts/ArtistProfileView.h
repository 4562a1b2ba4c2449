// Base of the pages on which an artist stands and tells about themselves: the one that the player has chosen.
#pragma once

#include "engine/ui/Picture.h"
#include "game/app/SceneView.h"
#include "game/menu/parts/ArtistFigure.h"
#include "game/menu/parts/ProfileCell.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/menu/parts/UnitIcon.h"

namespace game {

class ArtistProfileView : public ScreenView<> {
  protected:
    METHODS(ArtistProfileView, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    virtual void ShowArtist();
    virtual void OnClickReturn() { _model->BackAsync(); }

    Inject<SelectedArtist> _artist;

  private:
    Ref<ArtistFigure> _figure;
    std::vector<Ref<UnitIcon>> _unitIcons;
    Ref<Text> _textName, _textBackground;
    EnhScrollerController<ProfileCell> _profile;
    FIELDS(ArtistProfileView, (SceneView), _figure, _unitIcons, _textName, _textBackground, _profile)
};

}  // namespace game
