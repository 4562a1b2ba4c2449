// Video adverts that give a reward. A desktop has none; something else can stand in for them.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Task.h"

namespace engine {

// One advert that is ready to be shown. Raises one of its events when it has left the screen.
class Advert {
  public:
    virtual ~Advert() = default;
    virtual bool CanShow() = 0;
    virtual void Show(std::function<void()> onReward) = 0;

    Event<> Closed;
    Event<const std::string&> Failed;
};

class Adverts {
  public:
    struct Answer {
        std::shared_ptr<Advert> advert;  // none when it could not be loaded
        std::string error;
    };
    enum class Script { None, Rewarded, ClosedEarly, FailsToShow };

    virtual ~Adverts() = default;
    virtual void Initialize();
    virtual Task<Answer> Load(std::string unitId);

    Script script = Script::None;                      // for tests
    std::function<std::shared_ptr<Advert>()> standIn;  // of every unit
};

}  // namespace engine
