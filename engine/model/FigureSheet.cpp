#include "engine/model/FigureSheet.h"

#include "engine/render/Gl.h"

namespace engine {

namespace {

// 0, 16, 8, 24, 4 ...: whenever the work is cut short, what is there lies evenly.
int PlaceOf(int number) {
    int place = 0;
    for (int half = FigureSheet::Count / 2; half > 0; half /= 2, number /= 2) place += number % 2 * half;
    return place;
}

}  // namespace

FigureSheet::FigureSheet(ModelPtr model, std::string_view animation, Vec2 size, float seen,
                         const FigurePicture::Light& light)
    : RenderTexture(int(size.x) * Columns, int(size.y) * (Count / Columns)),
      _animation(model->FindAnimation(animation)),
      _figure(std::make_shared<Figure>(model)),
      _picture(size, 2),
      _light(light),
      _cell(size) {
    constexpr float away = 12;  // metres
    const Vec3 middle{0, seen * 0.5f, 0};
    _eye = glm::perspectiveLH_NO(2 * std::atan(seen * 0.5f / away), size.x / size.y, 1.0f, 30.0f) *
           glm::lookAtLH(middle - Vec3(0, 0, away), middle, Vec3(0, 1, 0));
}

// A lost context takes them with it.
int FigureSheet::Made() const { return gl::HasContext() && _context == gl::Context() ? _made : 0; }

Box FigureSheet::At(float part) const {
    const float wanted = (part - std::floor(part)) * Count;
    int best = PlaceOf(0);
    float nearest = Count;
    for (int i = 0; i < Made(); ++i) {
        const float way = std::abs(float(PlaceOf(i)) - wanted), distance = std::min(way, Count - way);
        if (distance < nearest) nearest = distance, best = PlaceOf(i);
    }
    const Vec2 from = Vec2(best % Columns, best / Columns) * _cell;
    return {from / _size, (from + _cell) / _size};
}

unsigned FigureSheet::Handle() const {
    _made = Made();
    const unsigned handle = RenderTexture::Handle();
    if (handle && _made < Count && std::exchange(mayWork, false)) MakeNext();
    return handle;
}

void FigureSheet::MakeNext() const {
    const int place = PlaceOf(_made);
    const float seconds = _animation ? _animation->seconds : 0, now = seconds * float(place) / Count;
    // Hair and skirts are on their way already.
    constexpr int steps = 12;
    for (int i = steps; i >= 0; --i) {
        const float time = now - float(i) / 20;
        _figure->Rest();
        if (_animation) _figure->Mix(*_animation, time < 0 ? time + seconds : time, 1);
        _figure->Settle(i == steps ? 1 : 1 / 20.f);
    }
    _picture.Show(_figure, _eye, _light);
    _picture.Handle();  // it is still the one that is drawn into
    const glm::ivec2 from = _picture.Size(), cell = _cell, to = glm::ivec2(place % Columns, place / Columns) * cell;
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, Framebuffer());
    glBlitFramebuffer(0, 0, from.x, from.y, to.x, to.y, to.x + cell.x, to.y + cell.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
    ++_made;
}

}  // namespace engine
