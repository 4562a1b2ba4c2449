// M06_04: the card that stands for a player, as large as the page.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardTitle.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/profile/ProfileModel.h"

namespace game {

class ProfileCardView : public ScreenView<ProfileModel> {
    Ref<CardArt> _picture;
    Ref<CardTitle> _title;
    FIELDS(ProfileCardView, (SceneView), _picture, _title)

  protected:
    METHODS(ProfileCardView, SceneView, OnClickCard, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowCard(const ProfileCard& card);
    void OpenCard(CardDetailOrigin origin) { _model->OpenCard(_title->Id(), "M08_08", origin); }

  private:
    void OnClickCard() { OpenCard(CardDetailOrigin::OtherUser); }
    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
