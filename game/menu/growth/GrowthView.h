// A screen that makes a card grow. The card is there, large and with its names.
#pragma once

#include "game/app/SceneView.h"
#include "game/master/MasterUtility.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardTitle.h"

namespace game {

class GrowthView : public SceneView {
  protected:
    void ShowCard(const std::string& cardId, int rank);

    Inject<MasterUtility> _texts;

  private:
    Ref<CardArt> _picture;
    Ref<CardTitle> _title;
    FIELDS(GrowthView, (SceneView), _picture, _title)
};

}  // namespace game
