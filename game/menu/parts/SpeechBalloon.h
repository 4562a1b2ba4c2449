// What somebody says, on a note with the name.
//
//   <SpeechBalloon field="_speechBalloon" size="936 300"/>
//   _speechBalloon->Say(_model->ArtistName(), line);
#pragma once

#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class SpeechBalloon : public Component {
  public:
    // It pops up for new words. Without any it goes.
    void Say(const std::string& speaker, const std::string& line);

  private:
    Ref<Text> _speaker, _line;
    FIELDS(SpeechBalloon, (), _speaker, _line)
};

}  // namespace game
