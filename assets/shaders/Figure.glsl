// A person's colours in two tones, and in alpha how much sun a pixel has that a shadow can take: FigureLines does the
// rest.
precision highp float;

#ifdef VERTEX_SHADER

layout(location = 0) in vec3 place;
layout(location = 1) in float light;
layout(location = 2) in vec2 pattern;
layout(location = 3) in vec4 lit;
layout(location = 4) in vec4 shade;  // alpha: gloss
layout(location = 5) in vec4 style;  // line, how near it is drawn, lighter or darker, unlit

uniform mat4 _Matrix;
uniform vec4 _Room;  // how far away the figure is, half the depth that she fills

out vec4 vLit;    // alpha: light
out vec4 vShade;  // alpha: gloss
out vec2 vPlace;  // in the pattern

void main() {
    gl_Position = _Matrix * vec4(place, 1.0);
    float near = (_Room.x - gl_Position.w + style.y * 0.08) / _Room.y;
    gl_Position.z = -near * gl_Position.w;
    vLit = vec4(lit.rgb, light * 0.5 + style.z * 2.0 - 1.0 + style.w);
    vShade = shade;
    vPlace = pattern;
}

#else

uniform sampler2D _MainTex;

in vec4 vLit, vShade;
in vec2 vPlace;
out vec4 result;

void main() {
    float light = vLit.a, gloss = vShade.a;
#ifdef HAIR
    float u = vPlace.x;
    float strand = sin(u * 3.1) * 0.5 + sin(u * 7.3 + 1.0) * 0.3 + sin(u * 13.7 + 2.0) * 0.2;
    light += 0.035 * strand;
    gloss += gloss > 0.02 ? 0.3 * strand : 0.0;
#endif
    float day = smoothstep(-0.018, 0.018, light);
    vec3 color = mix(vShade.rgb, vLit.rgb, day);
#ifndef DRAWN
    vec3 shine = min(color * 1.25 + vec3(0.25, 0.23, 0.22), 1.0);
    color = mix(color, shine, smoothstep(0.46, 0.54, gloss) * (0.3 + 0.55 * day));
#endif
#ifdef HAIR
    // A few fine drawn lines, each with a length of its own.
    float cell = u * 0.9 + 40.0, chance = fract(sin(floor(cell) * 12.9) * 43.7);
    float along = (vPlace.y - 0.15 - 0.5 * chance) / (0.25 + 0.3 * chance);
    float width = 0.28 * max(along - along * along, 0.0);
    float line = chance < 0.5 ? clamp((width - abs(fract(cell) - 0.5)) / (0.6 * width + 0.001), 0.0, 1.0) : 0.0;
    color = mix(color, vShade.rgb * 0.93, line * 0.75);
#endif
#ifdef TEXTURED
    color *= texture(_MainTex, vec2(vPlace.x, 1.0 - vPlace.y)).rgb;
#endif
#ifdef DRAWN
    day = 0.0;
#endif
    result = vec4(color, day);
}

#endif
