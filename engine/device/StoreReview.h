// The store's own dialog in which players rate the game. On a desktop it is over at once.
#pragma once

#include "engine/core/Task.h"
#include "engine/device/DeviceCalls.h"

namespace engine {

class StoreReview {
  public:
    static constexpr int NoError = 0;
    virtual ~StoreReview() = default;

    // Prepares the dialog, then shows it. Both answer with the store's error code.
    virtual Task<int> Prepare() { co_return errorCode; }
    virtual Task<int> Launch() {
        DeviceCalls::Add("review");
        co_return errorCode;
    }

    int errorCode = NoError;
};

}  // namespace engine
