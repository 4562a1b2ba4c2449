#include "main/SponsorClip.h"

#include "engine/core/World.h"

using namespace engine;

namespace {

class ClipAdvert : public Advert, public std::enable_shared_from_this<ClipAdvert> {
    static constexpr const char* scene = "SponsorClip";

    bool CanShow() override { return true; }
    void Show(std::function<void()> onReward) override { Play(std::move(onReward)); }

    Task<> Play(std::function<void()> onReward) {
        try {
            co_await World::Current().LoadScene(scene);
        } catch (const Cancelled&) {
            throw;
        } catch (const std::exception& error) {
            Failed(error.what());
            co_return;
        }
        const Ref<SponsorClip> clip = World::Current().FindFirst<SponsorClip>();
        const auto hasEnded = [&clip] { return !clip || clip->IsClosed(); };
        co_await Until(hasEnded);
        if (clip && clip->IsSeen()) onReward();
        co_await World::Current().UnloadScene(scene);
        Closed();
    }
};

}  // namespace

std::shared_ptr<Advert> SponsorClip::Make() { return std::make_shared<ClipAdvert>(); }

void SponsorClip::OnEnd() {
    _isSeen = true;
    _waiting->SetActive(false);
}
