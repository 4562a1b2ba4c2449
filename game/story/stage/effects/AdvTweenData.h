// What a row says about a tween: "MoveTo", "x=100 time=0.5", "easeOutBack", "pingPong=2".
#pragma once

#include "engine/core/Math.h"
#include "engine/data/Binary.h"
#include "engine/motion/Ease.h"
#include "game/Game.h"

namespace game {

// By: angles in whole turns, sizes as factors, otherwise as Add. Punch swings out and back, Shake trembles.
enum class AdvTweenType {
    ColorFrom, ColorTo, MoveAdd, MoveBy, MoveFrom, MoveTo, PunchPosition, PunchRotation, PunchScale, RotateAdd,
    RotateBy, RotateFrom, RotateTo, ScaleAdd, ScaleBy, ScaleFrom, ScaleTo, ShakePosition, ShakeRotation, ShakeScale,
    Stop
};
ENUM_NAMES(AdvTweenType, ColorFrom, ColorTo, MoveAdd, MoveBy, MoveFrom, MoveTo, PunchPosition, PunchRotation,
           PunchScale, RotateAdd, RotateBy, RotateFrom, RotateTo, ScaleAdd, ScaleBy, ScaleFrom, ScaleTo, ShakePosition,
           ShakeRotation, ShakeScale, Stop)

enum class AdvTweenLoopType { none, loop, pingPong };
ENUM_NAMES(AdvTweenLoopType, none, loop, pingPong)

class AdvTweenData {
  public:
    AdvTweenData(std::string type, std::string options, std::string easeType, std::string loopType);
    bool operator==(const AdvTweenData&) const = default;

    AdvTweenType Type() const { return _type; }
    std::optional<float> Number(std::string_view option) const;
    // Of x, y and z, or of red, green, blue and alpha.
    std::optional<float> Part(int part) const { return Number(PartName(part)); }
    void Drop(int part);
    bool IsColor() const { return _type == AdvTweenType::ColorFrom || _type == AdvTweenType::ColorTo; }
    bool IsLocal() const { return _isLocal; }
    const std::optional<Ease>& GetEase() const { return _ease; }  // none: what suits the movement
    bool IsPunch() const { return _isPunch; }

    AdvTweenLoopType LoopType() const { return _loopType; }
    int LoopCount() const { return _loopType == AdvTweenLoopType::none ? 1 : _loopCount; }
    bool IsEndlessLoop() const { return LoopCount() < 1; }

    const std::string& ErrorMessage() const { return _error; }  // empty: none

    void Write(BinaryWriter& writer) const;
    static AdvTweenData Read(BinaryReader& reader);

  private:
    void ParseOptions();
    void ParseOption(const std::string& name, std::string_view text);
    std::string_view PartName(int part) const {
        return std::string_view(IsColor() ? "rgba" : "xyz ").substr(size_t(part), 1);
    }
    void ParseEase();
    void ParseLoop();
    void AddError(const std::string& message);

    std::string _typeText, _optionText, _easeText, _loopText;
    AdvTweenType _type = AdvTweenType::Stop;
    std::map<std::string, float, std::less<>> _numbers;
    bool _isLocal = true, _isPunch = false;
    std::optional<Ease> _ease;
    AdvTweenLoopType _loopType = AdvTweenLoopType::none;
    int _loopCount = 1;
    std::string _error;
};

}  // namespace game
