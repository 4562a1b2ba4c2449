// A web page inside the game. The browser component (engine/web) derives from this; in tests without it a
// ScriptedWebPage stands in.
#pragma once

#include <map>
#include <memory>
#include <set>

#include "engine/core/Event.h"
#include "engine/core/Math.h"

namespace engine {

struct InputEvent;
class Texture;

// An address with a scheme of the game's own, by which a page talks to it: "vantrel://done?code=12".
struct WebMessage {
    std::string scheme, path;
    std::map<std::string, std::string> arguments;

    static WebMessage Parse(std::string_view address);
};

// Destroying it closes the page; not from within one of its events.
class WebPage : public Tracked {
  public:
    // Set by the browser component.
    static inline std::function<std::unique_ptr<WebPage>()> create;
    static std::unique_ptr<WebPage> Create();
    virtual ~WebPage() = default;

    // What is no address of a web page fails at once.
    void Load(std::string address);
    virtual void StopLoading() = 0;
    // In pixels of the window. `scale`: how many of them make one CSS pixel.
    virtual void Resize(int width, int height, float scale) = 0;
    // How the page looks now; the same texture until its size changes. None before the page has drawn itself.
    virtual std::shared_ptr<Texture> Picture() const { return nullptr; }
    // Fingers, wheel, keys and text. Positions are pixels of the page from its lower left corner.
    virtual void Handle(const InputEvent&) {}

    bool opensLinksOutside = false;    // links that are followed go to the system's browser
    std::set<std::string> ownSchemes;  // addresses with these become messages
    // Asked before every link and form that the player follows. What a page does by itself (going on to
    // another address, frames) belongs to the page.
    std::function<bool(const std::string& address)> shouldLoad;

    Event<const std::string&> Started;
    Event<int, const std::string&> Finished;  // HTTP status, address
    Event<int, const std::string&> Failed;    // error code, what happened
    Event<const WebMessage&> Message;
    Event<bool> Typing;  // a text field of the page has got the attention, or lost it

    // Why an address is about to be opened.
    enum class Way { Link, Form, PageItself };

  protected:
    virtual void Open(std::string address) = 0;
    // For components: what becomes of it. True: open it here.
    bool Admit(const std::string& address, Way way);
};

// Opens every page at once, as answered by the script, and follows links when told to.
class ScriptedWebPage : public WebPage {
  public:
    struct Answer {
        int status = 200;
        std::string error = {};  // not empty: the page fails to load
        bool isEndless = false;  // nothing ever comes
        std::string next = {};   // the page goes on to this address by itself
    };
    static inline std::function<Answer(const std::string& address)> script;
    // The newest one that is open, for tours and tests.
    static ScriptedWebPage* Current() { return current.Get(); }

    ScriptedWebPage() { current = this; }
    void StopLoading() override { ++_load; }
    void Resize(int width, int height, float) override { size = {width, height}; }

    void FollowLink(const std::string& address);

    std::string address;
    Vec2 size{0};

  private:
    void Open(std::string newAddress) override;

    static inline Ref<ScriptedWebPage> current;
    int _load = 0;  // numbers them; answers to older ones are dropped
};

}  // namespace engine
