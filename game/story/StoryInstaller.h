// What lives as long as one episode is played. Each service is made known by its own source file:
//
//   static const StoryInstaller installer([](Container& episode) { episode.Bind<AdvPage>(); });
//
// Services get each other by Inject fields, also in circles; so no destructor may use another service.
//
// An episode also plays silent, in milliseconds and without a display: in tests, the importer and the writers' tool. What
// shows pictures does nothing without a stage (AdvGraphicManager.h). What is heard or loaded has two services: a silent one
// under the plain name, which lets nobody wait, and the real one derived from it:
//
//   static const StoryInstaller installer(StoryStaging::Full,
//                                         [](Container& episode) { episode.Bind<AssetFileLoader, AssetFileManager>(); });
//
// The folders of game/story, from below; each uses only those above it in this list:
//   (here)      this installer, the clock, and what the page tells the stage
//   sheets      tables of text, parameters, expressions, languages
//   files       where files lie, loading them     saves     what is written, and how
//   settings    what the setting sheets say       text      tags, characters, line breaks
//   sound, stage, actors                          what is heard and seen; they know no engine
//   script      the run: engine, player, threads, pages, and the base of all commands
//   commands, windows                             what rows do; what is read and tapped
//   workshop    sheets become an episode, an episode is rehearsed: for the build, tests and writers
#pragma once

#include <functional>

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

enum class StoryStaging { Silent, Full };

class StoryInstaller {
  public:
    using Bind = std::function<void(Container& episode)>;
    explicit StoryInstaller(Bind bind) : StoryInstaller(StoryStaging::Silent, std::move(bind)) {}
    // Full: takes the place of a silent service where the episode is seen and heard.
    StoryInstaller(StoryStaging from, Bind bind);

    static void InstallAll(Container& episode, StoryStaging staging);
};

}  // namespace game
