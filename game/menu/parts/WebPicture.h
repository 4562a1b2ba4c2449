// Pictures that the server names by their web address: banners, news, links.
//
//   <Picture field="_banner" fit="Cover" add="WebPicture"/>
//   Ref<WebPicture> _banner;
//   _banner->Show(banner.imageUrl);
#pragma once

#include <map>

#include "engine/core/Container.h"
#include "engine/render/Texture.h"
#include "engine/ui/Picture.h"
#include "game/Game.h"

namespace engine {
class Http;
}

namespace game {

// Each is fetched once as long as it is among those that were shown last.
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

class WebPicture : public Component {
  public:
    // Fades in when it has come. Nothing is there meanwhile, nor when it can't be had.
    Task<> Show(std::string url);

  private:
    FIELDS(WebPicture, ())

    Inject<WebPictures> _pictures;
    std::string _url;
    bool _isShown = false;
};

}  // namespace game
