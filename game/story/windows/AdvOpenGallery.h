// Opens everything that the gallery lists, for who wants to look at it all: <Button click="OpenAll"/> beside it.
#pragma once

#include "game/story/script/AdvEngine.h"

namespace game {

class AdvOpenGallery : public Component {
    FIELDS(AdvOpenGallery, ())
    METHODS(AdvOpenGallery, Component, OpenAllSceneGallery, OpenAllCgGallery, OpenAll)

  public:
    // Both last from the next time on that the reader's marks are saved.
    void OpenAllSceneGallery();
    void OpenAllCgGallery();  // event pictures with a thumbnail
    void OpenAll();

  private:
    Inject<AdvEngine> _engine;
};

}  // namespace game
