// Fetches the pictures that the server names by their web address. Each is fetched once as long as it is among those
// that were shown last.
#pragma once

#include <map>

#include "engine/core/Container.h"
#include "engine/core/Ref.h"
#include "engine/core/Task.h"
#include "engine/render/Texture.h"
#include "game/Game.h"

namespace engine {
class Http;
}

namespace game {

class WebPictures : public Tracked {
  public:
    // None when it can't be had; the next call tries again.
    Task<TexturePtr> Load(std::string url);

  private:
    struct Entry {
        TexturePtr texture;
        bool isLoading = true;
        uint64_t lastUse = 0;
    };
    void ForgetOldest();

    Inject<Http> _http;
    std::map<std::string, std::shared_ptr<Entry>, std::less<>> _entries;
    uint64_t _uses = 0;
};

}  // namespace game
