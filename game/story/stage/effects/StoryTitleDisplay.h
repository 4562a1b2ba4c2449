// An episode's number and title. A tap takes them away.
#pragma once

#include "engine/ui/Text.h"
#include "game/story/stage/effects/CaptionDisplay.h"

namespace game {

class StoryTitleDisplay : public CaptionDisplay {
  public:
    void StartAnimation(std::string_view title, std::string_view number, float fadeTime,
                        std::function<void()> onCompleted) {
        _title->SetText(title);
        _storyNumber->SetText(number);
        Show(fadeTime, std::move(onCompleted));
    }

  private:
    Ref<Text> _title, _storyNumber;
    FIELDS(StoryTitleDisplay, (CaptionDisplay), _title, _storyNumber)
};

}  // namespace game
