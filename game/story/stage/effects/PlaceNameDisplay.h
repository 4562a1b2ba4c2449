// Where the story plays.
#pragma once

#include "engine/ui/Text.h"
#include "game/story/stage/effects/CaptionDisplay.h"

namespace game {

class PlaceNameDisplay : public CaptionDisplay {
  public:
    void StartAnimation(std::string_view placeName, float fadeTime, std::function<void()> onCompleted) {
        _textPlaceName->SetText(placeName);
        Show(fadeTime, std::move(onCompleted));
    }

  private:
    Ref<Text> _textPlaceName;
    FIELDS(PlaceNameDisplay, (CaptionDisplay), _textPlaceName)
};

}  // namespace game
