// Runs frames until a flow has ended, while other threads do their part.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/core/World.h"

inline bool StepUntil(const std::function<bool()>& condition) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(2);  // a busy machine may be slow
    while (!condition()) {
        if (std::chrono::steady_clock::now() > limit) return false;
        engine::World::Current().Step(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    return true;
}

template <class T>
T Await(engine::Task<T> task) {
    if (!StepUntil([&] { return task.IsDone(); })) throw std::runtime_error("the flow has not ended in two minutes");
    return task.Result();
}
