// Many small lights or pictures that fly and fade: taps, rewards, confetti.
#pragma once

#include "engine/render/Pictures.h"
#include "engine/scene/Theme.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Particles : public Graphic {
  public:
    Particles() { _blocks = false; }

    void Play();   // from the beginning; what still flies goes on
    void Stop();   // no new ones; those that fly end by themselves
    void Clear();  // none at once, and paused
    bool IsPaused() const { return _paused; }
    bool HasStopped() const;  // neither flying nor to come
    bool IsEndless() const { return _seconds == 0 && _rate > 0; }

  private:
    struct Particle {
        Vec2 place, velocity;
        float age, life, angle, turn, tumble, scale;
        Color color;
    };

    void Wake() override;
    void OnEnable() override;
    void Update() override;
    void Build(Mesh& mesh) override;
    TexturePtr GetTexture() const override { return _picture ? _picture->texture : nullptr; }
    void Emit();

    bool _plays = true;       // with each activation
    int _maximum = 64;
    int _burst = 0;           // all at once
    float _rate = 20;         // then so many a second
    float _across = 0;        // that many for a rectangle of this width, more for wider ones; 0: for any
    float _seconds = 0;       // how long; 0: for ever (a burst alone needs a rate of 0)
    float _ahead = 0;         // seconds for which it has run already when it begins: weather
    Vec2 _life{0.5f, 1};      // seconds, from and to
    Vec2 _speed{100, 300};    // units a second
    float _direction = 90;    // degrees, 90 is up
    float _spread = 360;
    Vec2 _gravity{0, 0};
    float _drag = 0;          // part of the speed lost a second
    Vec2 _size{24, 0};        // at birth and at death
    Vec2 _turns{0, 0};        // degrees a second
    Vec2 _tumbles{0, 0};      // the same about its upright line: paper and petals
    float _stretch = 0;       // so many times as long in the direction in which it flies: rain; 0: as it is
    bool _fromEdge = false;   // born all over the rectangle, not in its middle
    std::vector<Color> _colors;  // one by chance; none: the graphic's colour
    float _fade = 0.3f;       // the last part of its life in which it fades out
    float _glow = 0;          // adds its light
    float _softness = 0;      // of the dot, as a part of its size
    float _round = 1;         // 0: squares, 1: dots
    SpriteName _sprite;
    FIELDS(Particles, (Graphic), _plays, _maximum, _burst, _rate, _across, _seconds, _ahead, _life, _speed, _direction, _spread,
           _gravity, _drag, _size, _turns, _tumbles, _stretch, _fromEdge, _colors, _fade, _glow, _softness, _round, _sprite)

    void Advance(float seconds);
    float Share() const;  // of the number for any width
    int Most() const { return int(float(_maximum) * Share()); }
    float Random();  // 0..1
    float Between(Vec2 range) { return range.x + (range.y - range.x) * Random(); }

    std::vector<Particle> _flying;
    SpritePtr _picture;
    float _time = 0, _due = 0;
    bool _emits = false, _paused = false;
    uint32_t _seed = 0;
};

}  // namespace engine
