// The web page inside the game: WebKit in a process of its own, which hands over each picture of the page in
// shared memory. The game starts without it, and nothing that a page does can end the game.
#pragma once

#include "engine/core/Task.h"
#include "engine/device/WebPage.h"
#include "engine/web/BrowserLink.h"

namespace engine {

class FrameTexture;

class BrowserPage : public WebPage {
  public:
    // Makes WebPage::Create open real pages: here, or in the system's browser if the game was built without
    // WebKit.
    static void Install();

    BrowserPage();
    ~BrowserPage() override;

    void StopLoading() override;
    void Resize(int width, int height, float scale) override;
    std::shared_ptr<Texture> Picture() const override;
    void Handle(const InputEvent& event) override;

  private:
    void Open(std::string address) override;
    static Task<> Listen(Ref<BrowserPage> page);
    void Read();
    void Take(const Packet& packet);
    void Say(const Packet& packet);

    int _socket = -1;  // to the browser; none when it has stopped
    bool _isLoading = false;
    int _width = 0, _height = 0;
    float _scale = 0;

    // Where the browser draws. Its number tells frames of an earlier size apart.
    std::shared_ptr<const uint8_t> _memory;
    int _memoryNumber = 0;
    std::shared_ptr<FrameTexture> _picture;
};

}  // namespace engine
