// A number to type, or to change in steps.
#pragma once

#include "engine/ui/InputField.h"
#include "game/Game.h"

namespace game {

class UIDebugParamAdjuster : public Component {
  public:
    float CurrentValue = 0;
    Event<float> OnChangedValueEvent;  // also when the same value is set again

    // Within the bounds.
    void UpdateValue(float value);
    // To what the field says; what is no number counts as 0.
    void AddValue(float delta);

  private:
    void Wake() override;
    void Add() { AddValue(_changingNum); }
    void Subtract() { AddValue(-_changingNum); }

    Ref<InputField> _inputField;
    int _minValue = 0, _maxValue = 1000;
    float _changingNum = 5;
    FIELDS(UIDebugParamAdjuster, (), _inputField, _minValue, _maxValue, _changingNum)
    METHODS(UIDebugParamAdjuster, Component, Add, Subtract)
};

}  // namespace game
