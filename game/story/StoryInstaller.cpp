#include "game/story/StoryInstaller.h"

namespace game {

namespace {
std::vector<StoryInstaller::Bind>& Installers(StoryStaging staging) {
    static std::vector<StoryInstaller::Bind> silent, full;
    return staging == StoryStaging::Silent ? silent : full;
}
}  // namespace

StoryInstaller::StoryInstaller(StoryStaging from, Bind bind) { Installers(from).push_back(std::move(bind)); }

void StoryInstaller::InstallAll(Container& episode, StoryStaging staging) {
    for (const Bind& bind : Installers(StoryStaging::Silent)) bind(episode);
    if (staging == StoryStaging::Full)
        for (const Bind& bind : Installers(StoryStaging::Full)) bind(episode);
}

}  // namespace game
