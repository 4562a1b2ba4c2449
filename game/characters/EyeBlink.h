// Blinks by itself, for models that nobody directs: a cycle runs all the time, and now and then it shows.
#pragma once

#include "game/characters/Face.h"

namespace game {

class EyeBlink : public Component {
  public:
    void Reset();

  private:
    enum class State { Close, HalfClose, Open };

    void Author() override { Reset(); }
    void OnEnable() override { StartRoutine(RandomChange(), "RandomChange"); }
    Task<> Start() override;
    void Update() override;
    void LateUpdate() override;
    Routine RandomChange();

    Ref<ShapedMesh> _SkinnedMeshRenderer;
    float ratio_Close = 100, ratio_HalfClose = 60, ratio_Open = 0;
    float timeBlink = 0.4f;  // seconds of a cycle
    float threshold = 0.3f;  // a draw above it asks for a blink
    float interval = 3;      // seconds between two draws, and up to two more
    int _BlendShapeIndex = 7;
    std::vector<int> _BlendIgnore;
    FIELDS(EyeBlink, (), _SkinnedMeshRenderer, ratio_Close, ratio_HalfClose, ratio_Open, timeBlink, threshold, interval,
           _BlendShapeIndex, _BlendIgnore)

    State _state = State::Close;
    bool _isStarted = false, _isRequested = false;
    float _left = 0;  // of the cycle
};

}  // namespace game
