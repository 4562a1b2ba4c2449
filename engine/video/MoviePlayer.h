// A picture that moves and sounds: guide pages, films of a story.
//
//   <MoviePlayer field="_movie" fit="Cover" repeats="true"/>
//   _movie->Play(address);
#pragma once

#include "engine/audio/SoundSource.h"
#include "engine/core/Event.h"
#include "engine/ui/Picture.h"

namespace engine {

class Film;

class MoviePlayer : public Picture {
  public:
    // From its beginning: a file's path, an address of the web, or one in the content. MP4 or WebM.
    void Play(const std::string& address);
    // Shows nothing any more.
    void Stop();
    bool IsPlaying() const { return _film && !_isOver; }
    double Seconds() const { return _seconds; }
    void SetRepeats(bool repeats) { _repeats = repeats; }
    void SetVolume(float volume);

    // It has come to its end, where the last picture stays, or can't be played.
    Event<> Ended;

  private:
    bool _repeats = false;
    float _volume = 1;
    std::string _category = "MOVIE";  // whose volume its sound follows
    FIELDS(MoviePlayer, (Picture), _repeats, _volume, _category)

    void Update() override;
    void OnDisable() override { Stop(); }
    void Begin();
    void End();

    std::shared_ptr<Film> _film;
    std::shared_ptr<FrameTexture> _texture;
    std::unique_ptr<SoundSource> _source;
    double _seconds = 0;
    bool _isOver = false;
};

}  // namespace engine
