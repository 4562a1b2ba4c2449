// A web page inside the game. The browser component of the platform derives from this; where there is
// none, a ScriptedWebPage stands in.
#pragma once

#include <map>
#include <set>

#include "engine/core/Event.h"
#include "engine/core/Math.h"

namespace engine {

// An address with a scheme of the game's own, by which a page talks to it: "vantrel://done?code=12".
struct WebMessage {
    std::string scheme, path;
    std::map<std::string, std::string> arguments;

    static WebMessage Parse(std::string_view address);
};

// Destroying it closes the page.
class WebPage : public Tracked {
  public:
    // Set by the browser component.
    static inline std::function<std::unique_ptr<WebPage>()> create;
    static std::unique_ptr<WebPage> Create();
    virtual ~WebPage() = default;

    virtual void Load(std::string address) = 0;
    virtual void StopLoading() = 0;
    virtual void SetPlace(Box pixels) = 0;  // in the window, from the bottom left
    virtual void SetAlpha(float alpha) = 0;

    bool opensLinksOutside = false;    // links that are followed go to the system's browser
    std::set<std::string> ownSchemes;  // addresses with these become messages
    std::function<bool(const std::string& address)> shouldLoad;  // asked before every request, if set

    Event<const std::string&> Started;
    Event<int, const std::string&> Finished;  // HTTP status, address
    Event<int, const std::string&> Failed;    // error code, what happened
    Event<const WebMessage&> Message;

  protected:
    // For components: what becomes of a page that is about to be opened. True: open it here.
    bool Admit(const std::string& address, bool isFollowedLink);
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
    void Load(std::string address) override;
    void StopLoading() override { ++load; }
    void SetPlace(Box pixels) override { place = pixels; }
    void SetAlpha(float newAlpha) override { alpha = newAlpha; }

    void FollowLink(const std::string& address);

    std::string address;
    Box place;
    float alpha = 1;

  private:
    void Open(std::string newAddress);

    static inline Ref<ScriptedWebPage> current;
    int load = 0;  // numbers them; answers to older ones are dropped
};

}  // namespace engine
