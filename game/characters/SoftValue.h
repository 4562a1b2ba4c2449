// A value on its way to a goal that may move meanwhile: it sets out gently and arrives without swinging over.
#pragma once

#include <algorithm>

namespace game {

template <class T>
struct SoftValue {
    T now{};

    // The quicker, the sooner it is there: about 5 / quick seconds.
    void Follow(T goal, float seconds, float quick) {
        constexpr float longest = 0.05f;  // a late frame is no leap
        seconds = std::min(seconds, longest);
        _speed += ((goal - now) * quick * quick - _speed * 2.0f * quick) * seconds;
        now += _speed * seconds;
    }
    void Arrive(T goal) { now = goal, _speed = T{}; }

  private:
    T _speed{};
};

}  // namespace game
