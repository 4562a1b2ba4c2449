#include "game/story/stage/AdvEffectColor.h"

#include "game/story/sheets/RecordVersion.h"

namespace game {

void AdvEffectColor::SetLayer(AdvEffectColor& layer) {
    const auto take = [this](const AdvEffectColor& color) { Set(_layerColor, color.MulColor()); };
    take(layer);
    _layerChanges.End();
    _layerChanges = layer.OnValueChanged.Subscribe(this, take);
}

Color AdvEffectColor::MulColor() const {
    const Color color = _animationColor * _tweenColor * _scriptColor * _customColor * _layerColor;
    return color.WithAlpha(color.a * _fadeAlpha);
}

void AdvEffectColor::CopyFrom(const AdvEffectColor& other) {
    _animationColor = other._animationColor, _tweenColor = other._tweenColor;
    _scriptColor = other._scriptColor, _customColor = other._customColor, _fadeAlpha = other._fadeAlpha;
    OnValueChanged(*this);
}

void AdvEffectColor::Write(BinaryWriter& writer) const {
    writer.WriteInt(0);
    for (const Color& color : {_animationColor, _tweenColor, _scriptColor, _customColor}) writer.WriteColor(color);
    writer.WriteFloat(1);  // fades are over when it is read
}

void AdvEffectColor::Read(BinaryReader& reader) {
    ReadVersion(reader);
    for (Color* color : {&_animationColor, &_tweenColor, &_scriptColor, &_customColor}) *color = reader.ReadColor();
    reader.ReadFloat();
    _fadeAlpha = 1;
    OnValueChanged(*this);
}

}  // namespace game
