// A film in a story, beside the MoviePlayer that shows it. Its sound is as loud as the story's music.
//
//   _film = StoryFilm::Over(*camera, _address, _isLoop);  // over all that this camera sees, also another film
//   _film->Close();
#pragma once

#include "engine/core/Container.h"
#include "engine/video/MoviePlayer.h"
#include "game/story/sound/SoundManager.h"

namespace game {

class CameraRoot;
class LetterBoxCamera;

class StoryFilm : public Component {
  public:
    static StoryFilm& Over(CameraRoot& camera, const std::string& address, bool isLoop);
    void Close();

    // A file of the game.
    void Play(const std::string& address, bool isLoop);
    MoviePlayer& Player() const { return *Get<MoviePlayer>(); }
    float Seconds() const { return _seconds; }  // since its start, however often it has gone round

  private:
    void LateUpdate() override;
    void FillScreen();
    FIELDS(StoryFilm, ())
    Inject<SoundManager> _sound;
    Ref<Object> _screen;        // that was made for it,
    Ref<LetterBoxCamera> _eye;  // before this camera
    float _seconds = 0;
};

}  // namespace game
