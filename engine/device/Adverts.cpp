#include "engine/device/Adverts.h"

#include "engine/device/DeviceCalls.h"

namespace engine {

namespace {

class ScriptedAdvert : public Advert, public std::enable_shared_from_this<ScriptedAdvert> {
  public:
    explicit ScriptedAdvert(Adverts::Script script) : _script(script) {}
    bool CanShow() override { return true; }
    void Show(std::function<void()> onReward) override { Play(std::move(onReward)); }

  private:
    Task<> Play(std::function<void()> onReward) {
        DeviceCalls::Add("advert");
        co_await Delay(1000);
        if (_script == Adverts::Script::FailsToShow) {
            Failed("the scripted advert fails");
            co_return;
        }
        if (_script == Adverts::Script::Rewarded) onReward();
        Closed();
    }

    Adverts::Script _script;
};

}  // namespace

void Adverts::Initialize() { DeviceCalls::Add("adverts start"); }

Task<Adverts::Answer> Adverts::Load(std::string unitId) {
    DeviceCalls::Add("advert load", std::move(unitId));
    if (script != Script::None) co_return Answer{std::make_shared<ScriptedAdvert>(script), {}};
    if (standIn) co_return Answer{standIn(), {}};
    co_return Answer{nullptr, "this device has no adverts"};
}

}  // namespace engine
