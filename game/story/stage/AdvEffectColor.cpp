#include "game/story/stage/AdvEffectColor.h"

#include "game/story/sheets/RecordVersion.h"

namespace game {

Color AdvEffectColor::MulColor() const {
    const Color color = animationColor * tweenColor * scriptColor * customColor;
    return color.WithAlpha(color.a * fadeAlpha);
}

void AdvEffectColor::CopyFrom(const AdvEffectColor& other) {
    animationColor = other.animationColor, tweenColor = other.tweenColor;
    scriptColor = other.scriptColor, customColor = other.customColor, fadeAlpha = other.fadeAlpha;
    OnValueChanged(*this);
}

void AdvEffectColor::Write(BinaryWriter& writer) const {
    writer.WriteInt(0);
    for (const Color& color : {animationColor, tweenColor, scriptColor, customColor}) writer.WriteColor(color);
    writer.WriteFloat(1);  // fades are over when it is read
}

void AdvEffectColor::Read(BinaryReader& reader) {
    ReadVersion(reader);
    for (Color* color : {&animationColor, &tweenColor, &scriptColor, &customColor}) *color = reader.ReadColor();
    reader.ReadFloat();
    fadeAlpha = 1;
    OnValueChanged(*this);
}

}  // namespace game
