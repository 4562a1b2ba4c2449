// Shows a screen of a fixed size in any window: it grows between its two sizes, and beyond them bars remain. It can come
// closer to a point of the picture.
#pragma once

#include "engine/core/Event.h"
#include "engine/data/Binary.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Camera.h"
#include "game/Game.h"
#include "game/story/AdvTime.h"

namespace game {

// Where the screen stands between the bars.
enum class LetterBoxAnchor {
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight
};
ENUM_NAMES(LetterBoxAnchor, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)

class LetterBoxCamera : public Component {
  public:
    using AnchorType = LetterBoxAnchor;

    Camera& CachedCamera() const;
    int PixelsToUnits() const { return pixelsToUnits; }
    Vec2 CurrentSize();  // of the screen that it shows, in the story's pixels
    // The box around what it shows, in an object's coordinates, wherever both have been moved.
    Box SeenIn(const Object& object) const;
    Event<LetterBoxCamera&> OnGameScreenSizeChange;

    // Centre: pixels from the middle; that point stays where it is.
    float Zoom2D() const { return _zoom.factor; }
    Vec2 Zoom2DCenter() const { return _zoom.center; }
    void SetZoom2D(float zoom, Vec2 center);
    // What is left out stays as it is. A new one takes over from the present place and ends the one before.
    void ZoomTo(std::optional<float> zoom, std::optional<Vec2> center, float seconds, std::function<void()> end);
    void SkipZoom() { _zooming.Complete(); }

    void Refresh();
    void Clear();
    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    void OnEnable() override { _isDirty = true; }
    void LateUpdate() override;
    bool UpdateSize();

    int pixelsToUnits = 100;
    int width = 800, height = 600;
    bool isFlexible = false;
    int maxWidth = 800, maxHeight = 600;  // the other end, when it is flexible
    AnchorType anchor = AnchorType::MiddleCenter;
    FIELDS(LetterBoxCamera, (), pixelsToUnits, width, height, isFlexible, maxWidth, maxHeight, anchor)

    struct Zoom {
        float factor = 1;
        Vec2 center{0};
    };
    void Show(const Zoom& zoom);

    Inject<AdvTime> _time;
    Vec2 _margin{0};  // bars on each side, as shares of the window
    Vec2 _currentSize{0};
    float _screenAspect = 0;
    Zoom _zoom, _zoomGoal;
    Tween _zooming;
    bool _isDirty = true;
};
}  // namespace game
