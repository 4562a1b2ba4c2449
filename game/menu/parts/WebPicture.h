// Pictures that the server names by their web address: banners, news, links.
//
//   <Picture field="_image" fit="Cover" add="WebPicture"/>
//   Ref<WebPicture> _image;
//   _image->Show(banner.imageUrl);
#pragma once

#include "engine/ui/Picture.h"
#include "game/menu/parts/WebPictures.h"

namespace game {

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
