// A small animation from a sheet: a name, a row of times, and below it a row for each thing that changes.
//
//   *Hop      Loop   Linear            the name, what happens at its end, how it goes from value to value
//   Time      0      0.1     0.3       seconds
//   Y         0      40      0         pixels; an empty cell is no key
//   Pattern          smile
//
// A property may also be a field of a component: "CanvasGroup._alpha".
#pragma once

#include "game/story/sheets/StringGrid.h"

namespace game {

enum class AdvAnimationProperty {
    Custom,
    X,
    Y,
    Z,
    Scale,
    ScaleX,
    ScaleY,
    ScaleZ,
    Angle,
    AngleX,
    AngleY,
    AngleZ,
    Alpha,
    R,
    G,
    B,
    Texture,
    Pattern
};
ENUM_NAMES(AdvAnimationProperty, Custom, X, Y, Z, Scale, ScaleX, ScaleY, ScaleZ, Angle, AngleX, AngleY, AngleZ, Alpha,
           R, G, B, Texture, Pattern)

enum class AdvAnimationCurveType {
    Default,  // rests at each key
    Linear
};
ENUM_NAMES(AdvAnimationCurveType, Default, Linear)

enum class AdvAnimationWrapMode { Default, Once, Clamp, Loop, PingPong, ClampForever };
ENUM_NAMES(AdvAnimationWrapMode, Default, Once, Clamp, Loop, PingPong, ClampForever)

struct AdvAnimationCurve {
    struct Key {
        float time, value;
        float inTangent = 0, outTangent = 0;
    };
    AdvAnimationProperty property;
    std::string component, field;  // of Custom
    std::vector<Key> keys;

    float At(float time) const;
};

// The object takes another pattern.
struct AdvAnimationEvent {
    float time;
    bool isAnimation;  // a row Pattern, not Texture
    std::string pattern;
};

class AdvAnimationData {
  public:
    // Reads the one that begins at this row, and leaves `row` behind it.
    AdvAnimationData(const StringGrid& sheet, size_t& row);

    const std::string& Name() const { return _name; }
    const std::vector<AdvAnimationCurve>& Curves() const { return _curves; }
    const std::vector<AdvAnimationEvent>& Events() const { return _events; }  // in the order of their times

    float Length() const { return _length; }
    bool IsLoop() const {
        return _wrapMode == AdvAnimationWrapMode::Loop || _wrapMode == AdvAnimationWrapMode::PingPong;
    }
    // Where it stands so many seconds after its start. What doesn't loop ends at its length and keeps the last values.
    float TimeAt(float elapsed) const;

  private:
    std::vector<float> ReadTimes(const StringGridRow& row) const;
    void ReadProperty(const StringGridRow& row, const std::vector<float>& times);
    std::vector<AdvAnimationCurve::Key> ReadKeys(const StringGridRow& row, const std::vector<float>& times) const;

    std::string _name;
    AdvAnimationWrapMode _wrapMode;
    AdvAnimationCurveType _curveType;
    std::vector<AdvAnimationCurve> _curves;
    std::vector<AdvAnimationEvent> _events;
    float _length = 0;
};

}  // namespace game
