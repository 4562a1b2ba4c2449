#include "game/story/sound/CueSoundForPavek.h"

#include "game/story/StoryInstaller.h"

namespace game {

namespace {
class AudibleCueSound : public CueSoundForPavek {
  public:
    std::unique_ptr<SoundSource> CreateSource() override { return std::make_unique<SoundSource>(*_audio); }

  private:
    Inject<Audio> _audio;
};
}  // namespace

static const StoryInstaller silent([](Container& episode) { episode.Bind<CueSoundForPavek>(); });
static const StoryInstaller audible(StoryStaging::Full,
                                    [](Container& episode) { episode.Bind<AudibleCueSound, CueSoundForPavek>(); });

}  // namespace game
