// A story's screen is covered and uncovered in the colours of its unit. Each kind moves a few values from 0 to 1.
//   IRIS     the blades of a lens close              TWOTONE  dots grow into two colours, in any direction
//   TIME     four lanes come down, one by one        QUICK    strips shoot across
uniform vec4 _Progress, _2ndProgress, _3rdProgress, _4thProgress;
uniform vec4 _StepTrigger;  // 1: it covers, or has covered; -1: it uncovers
uniform vec4 _Offset, _Phase;
uniform vec4 _UnitColor, _DotColor;

// Soft over one pixel.
float Inside(float distance, float pixel) { return clamp(0.5 - distance / pixel, 0.0, 1.0); }
vec4 Over(vec4 below, vec3 color, float cover) { return vec4(mix(below.rgb, color, cover), max(below.a, cover)); }
float Chance(float number) { return fract(sin(number * 12.9898) * 43758.547); }
vec3 Shaded(vec3 color, float light) { return clamp(color * light, 0.0, 1.0); }

// Round dots on a turned grid; `radius` 0.71 fills all.
float Dots(vec2 place, float size, float radius, float pixel) {
    vec2 cell = fract(mat2(0.7071, 0.7071, -0.7071, 0.7071) * place / size) - 0.5;
    return radius <= 0.0 ? 0.0 : Inside(length(cell) - radius, pixel / size);
}

vec4 Shade() {
    vec2 size = 1.0 / max(vec2(length(vec2(dFdx(vUv.x), dFdy(vUv.x))), length(vec2(dFdx(vUv.y), dFdy(vUv.y)))), 1e-6);
    float shorter = min(size.x, size.y), pixel = 1.0 / shorter;
    vec2 place = (vUv - 0.5) * size / shorter;  // the shorter side is 1
    vec2 corner = 0.5 * size / shorter;
    vec3 unit = _UnitColor.rgb, dots = _DotColor.rgb;
    vec4 color = vec4(unit, 0.0);

#if defined(IRIS)
    const float blades = 7.0, wedge = 6.2831853 / blades;
    float open = _Progress.x * length(corner) * 1.12, turn = 1.6 * (1.0 - _Progress.x);
    // Each blade's edge touches the opening and goes on outwards; the next one lies on it.
    float nearest = -1e6, second = -1e6, blade = 0.0;
    for (float i = 0.0; i < blades; ++i) {
        float angle = i * wedge + turn;
        float beyond = dot(place, vec2(cos(angle), sin(angle))) - open;
        if (beyond > nearest) second = nearest, nearest = beyond, blade = i;
        else second = max(second, beyond);
    }
    float seam = nearest - second;
    vec3 metal = Shaded(unit, 0.86 + 0.16 * smoothstep(0.0, 0.35, seam) + 0.04 * sin(blade * 2.4));
    metal = mix(metal, dots, 0.55 * Inside(abs(seam - 0.012) - 0.004, pixel) * smoothstep(0.0, 0.03, nearest));
    metal = mix(dots, metal, smoothstep(0.0, pixel, nearest - 0.014));
    color = Over(color, metal, Inside(-nearest, pixel));

#elif defined(TWOTONE)
    vec2 way = vec2(-sin(_3rdProgress.x), cos(_3rdProgress.x));
    float whole = dot(corner, abs(way)) * 2.0, size2 = 0.085 + 0.2 * _4thProgress.x;
    float along = dot(place, way) / whole + 0.5, band = 0.35;
    vec2 grid = place + vec2(_Offset.x, _Phase.x) * size2 + way * _2ndProgress.x * 0.05;
    float head = _Progress.x * (1.2 + band);
    // Where the dots of the first and of the second colour have grown together.
    float first = clamp((head - along) / band, 0.0, 1.0), last = clamp((head - 0.2 - along) / band, 0.0, 1.0);
    vec3 paper = mix(unit, dots, 0.22 * Dots(grid, size2, 0.2, pixel));
    if (_StepTrigger.x < 0.0) {
        color = vec4(mix(paper, dots, Dots(grid, size2, 0.75 * first, pixel)), 1.0 - Dots(grid, size2, 0.75 * last, pixel));
    } else {
        color = Over(color, dots, Dots(grid, size2, 0.75 * first, pixel));
        color = Over(color, paper, Dots(grid, size2, 0.75 * last, pixel));
    }

#elif defined(TIME)
    float lane = floor(vUv.x * 4.0), side = fract(vUv.x * 4.0);
    vec4 steps = vec4(_Progress.x, _2ndProgress.x, _3rdProgress.x, _4thProgress.x);
    bool leaves = _StepTrigger.x < 0.0;
    float way = leaves ? clamp(_Progress.x * 1.45 - lane * 0.15, 0.0, 1.0)
                       : (lane < 1.0 ? steps.x : lane < 2.0 ? steps.y : lane < 3.0 ? steps.z : steps.w);
    // Each lane runs behind a note, down and out of the screen.
    float edge = 1.0 - way * 1.06, note = 0.022;
    float below = (edge - vUv.y) * size.y / shorter, tall = pixel;
    float cover = leaves ? Inside(-below, tall) : Inside(below, tall);
    vec3 ground = Shaded(unit, mod(lane, 2.0) < 1.0 ? 1.0 : 0.9);
    ground = mix(ground, dots, 0.35 * Inside(min(side, 1.0 - side) * size.x / shorter / 4.0 - 0.002, pixel));
    color = Over(color, ground, cover);
    float wide = size.x / shorter / 8.0;
    vec2 box = abs(vec2((side - 0.5) * 2.0 * wide, below)) - vec2(wide - 0.02, note) + 0.02;
    float round = length(max(box, 0.0)) + min(max(box.x, box.y), 0.0) - 0.02;
    if (way > 0.0 && way < 1.0) color = Over(color, dots, Inside(round, pixel));

#else
    float row = floor(vUv.y * 11.0), late = Chance(row + 1.0);
    float across = vUv.x + 0.22 * (vUv.y - 0.5), reach = 1.9;
    if (_StepTrigger.x > 0.0) {
        // It has covered all: the strips run on and out.
        float tail = _Progress.x * reach - 0.2 - 0.45 * late;
        float cover = smoothstep(0.0, 2.0 * pixel, across - tail);
        color = Over(color, Shaded(unit, 0.94 + 0.1 * late), cover);
        color = Over(color, dots, Inside(abs(across - tail) - 0.015 - 0.03 * late, pixel) * step(0.001, _Progress.x));
    } else {
        float head = (1.0 - _Progress.x) * reach - 0.2 - 0.45 * late;
        color = Over(color, dots, 1.0 - smoothstep(0.0, 2.0 * pixel, across - head - 0.05 - 0.1 * late));
        color = Over(color, Shaded(unit, 0.94 + 0.1 * late), 1.0 - smoothstep(0.0, 2.0 * pixel, across - head));
    }
#endif
    return vec4(color.rgb, 1.0) * color.a * vColor.a;
}
