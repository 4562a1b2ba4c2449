// The store's dialog in which players rate the game, prepared ahead so that it comes without delay.
#pragma once

#include <memory>

#include "engine/device/StoreReview.h"
#include "game/Game.h"

namespace game {

class InAppReviewController {
  public:
    virtual ~InAppReviewController() = default;
    virtual void Prepare(CancelToken token) = 0;  // once before each PerformAsync
    virtual Task<> PerformAsync(CancelToken token) = 0;
};

class AndroidInAppReviewController : public InAppReviewController,
                                     public std::enable_shared_from_this<AndroidInAppReviewController> {
  public:
    explicit AndroidInAppReviewController(StoreReview& store) : _store(store) {}
    void Prepare(CancelToken token) override;
    Task<> PerformAsync(CancelToken token) override;

  private:
    enum class State { Initial, Preparing, Ready, Unavailable };
    Task<> PrepareAsync(CancelToken token);

    StoreReview& _store;
    State _state = State::Initial;
    Task<> _preparation;
};

struct InAppReviewFactory {
    static std::shared_ptr<InAppReviewController> Create(StoreReview& store) {
        return std::make_shared<AndroidInAppReviewController>(store);
    }
};

}  // namespace game
