// What keeps one failing piece of game code from taking the rest down.
#pragma once

#include <exception>
#include <functional>
#include <string_view>
#include <utility>

namespace engine {

// Says in one line what failed. Used handles of destroyed objects and cancelled waits are everyday
// ends of a flow and go to the debug log.
void ReportFailure(std::string_view where, std::exception_ptr error);
// The same for what is tried again in every frame: it is said once.
void ReportFailingStep(std::string_view where, std::exception_ptr error);

template <class Call>
void Guarded(std::string_view where, Call&& call) {
    try {
        call();
    } catch (...) {
        ReportFailure(where, std::current_exception());
    }
}

// Runs something when the scope is left, however it is left: an input block, a wake lock.
class [[nodiscard]] ScopeGuard {
  public:
    ScopeGuard() = default;
    explicit ScopeGuard(std::function<void()> atEnd) : _atEnd(std::move(atEnd)) {}
    ScopeGuard(ScopeGuard&& other) noexcept : _atEnd(std::exchange(other._atEnd, nullptr)) {}
    ScopeGuard& operator=(ScopeGuard&& other) noexcept {
        End();
        _atEnd = std::exchange(other._atEnd, nullptr);
        return *this;
    }
    ~ScopeGuard() { End(); }

    void End() {
        if (auto atEnd = std::exchange(_atEnd, nullptr)) atEnd();
    }

  private:
    std::function<void()> _atEnd;
};

}  // namespace engine
