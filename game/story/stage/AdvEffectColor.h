// The colour of a graphic object: what a clip, a tween, a script and the game's own code say, multiplied. Layers have one,
// too, that all of their pictures take.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

class AdvEffectColor : public Component {
  public:
    const Color& AnimationColor() const { return _animationColor; }
    const Color& TweenColor() const { return _tweenColor; }
    const Color& ScriptColor() const { return _scriptColor; }
    const Color& CustomColor() const { return _customColor; }
    float FadeAlpha() const { return _fadeAlpha; }
    void SetAnimationColor(Color color) { Set(_animationColor, color); }
    void SetTweenColor(Color color) { Set(_tweenColor, color); }
    void SetScriptColor(Color color) { Set(_scriptColor, color); }
    void SetCustomColor(Color color) { Set(_customColor, color); }
    void SetFadeAlpha(float alpha) { Set(_fadeAlpha, alpha); }

    void SetLayer(AdvEffectColor& layer);
    void LeaveLayer() { _layerChanges.End(); }  // in the colour that it has there now

    Color MulColor() const;
    void CopyFrom(const AdvEffectColor& other);
    Event<const AdvEffectColor&> OnValueChanged;

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);  // who was on their way in or out is there

  private:
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = value;
        OnValueChanged(*this);
    }

    Color _animationColor, _tweenColor, _scriptColor, _customColor, _layerColor;
    float _fadeAlpha = 1;
    Subscription _layerChanges;
};

}  // namespace game
