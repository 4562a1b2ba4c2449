#include "game/story/stage/effects/ImageEffectBase.h"

#include "engine/render/Screen.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

// As it will be when its fade is over. One that leaves is off.
void ImageEffectBase::Write(BinaryWriter& writer) {
    const float now = std::exchange(strength, _fade.IsActive() ? _goal : strength);
    writer.WriteInt(0);  // version
    writer.WriteBool(IsEnabled() && strength > 0 && !isLeaving);
    writer.WriteText(ValuesAsText());
    strength = now;
}

void ImageEffectBase::Read(BinaryReader& reader) {
    ReadVersion(reader);
    SetEnabled(reader.ReadBool());
    ReadValues(reader.ReadText());
}

void ImageEffectBase::FadeTo(float goal, float seconds, Clock clock, std::function<void()> end, Ease ease) {
    Fade(goal, seconds, clock, std::move(end), ease, false);
}

void ImageEffectBase::FadeAway(float seconds, Clock clock, std::function<void()> end, Ease ease) {
    Fade(0, seconds, clock, std::move(end), ease, true);
}

void ImageEffectBase::Fade(float goal, float seconds, Clock clock, std::function<void()> end, Ease ease, bool isLast) {
    StopFade();
    _goal = goal;
    _end = std::move(end);
    _fade = TweenTo<float>(this, strength, goal, seconds, [this](float now) { strength = now; })
                .SetEase(ease)
                .SetClock(clock)
                .OnComplete([this, isLast] {
                    if (isLast) GetObject().Remove(*this);
                    else EndFade();
                });
    if (seconds <= 0) SkipFade();
}

void ImageEffectBase::StopFade() {
    _fade.Kill();
    EndFade();
}

void ImageEffectBase::EndFade() {
    if (const auto end = std::exchange(_end, {})) end();
}

float ImageEffectBase::PixelsOf(const TexturePtr& picture, const View& view) {
    const Vec2 whole = view.target ? view.target->Size() : Screen::Current()->Size();
    return std::max(whole.x, whole.y) / 640 * picture->Size().x / std::max(view.PixelArea().Size().x, 1.0f);
}

}  // namespace game
