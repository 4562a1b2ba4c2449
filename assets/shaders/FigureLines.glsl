// A person as she is shown. How far away the pixels around this one are makes the drawn lines, the light from behind,
// and the shadows that hair and clothes throw.
precision highp float;

#ifdef VERTEX_SHADER

uniform vec4 _Area;  // of the picture, that she fills
out vec2 vUv;

void main() {
    vUv = mix(_Area.xy, _Area.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    gl_Position = vec4(vUv * 2.0 - 1.0, 1.0, 1.0);  // behind everything that is there
}

#else

uniform sampler2D _Colors;       // alpha: how much sun a pixel has that a shadow can take
uniform highp sampler2D _Depth;  // 1: nothing is there, and nothing is drawn
uniform vec4 _Pixel;             // a line's width in the picture; what turns depth into centimetres
uniform vec4 _Towards;           // in the picture: the light from behind, the sun
uniform vec4 _Behind;
uniform vec4 _Air;              // the place's colour on everything
uniform vec4 _StageLight;       // so much more or less of each colour
uniform vec4 _EnableSilhouette;  // 1: only the outline shows
uniform vec4 _SilhouetteColor;

in vec2 vUv;
out vec4 result;

float Far(vec2 way) { return texture(_Depth, vUv + way).r * _Pixel.z; }
// From 0 to 1 between two values. Cheaper than smoothstep where a processor draws.
float Ramp(float from, float to, float value) { return clamp((value - from) * (1.0 / (to - from)), 0.0, 1.0); }

void main() {
    vec4 here = texture(_Colors, vUv);
    float far = Far(vec2(0.0));

    float sun = far - Far(_Towards.zw);
    float shadow = min(Ramp(0.9, 1.2, sun), Ramp(9.0, 8.0, sun)) * here.a;
    vec3 color = here.rgb * (1.0 - shadow * vec3(0.04, 0.22, 0.20));
    color += _Behind.rgb * Ramp(3.0, 6.0, Far(_Towards.xy) - far) * (0.35 + 0.65 * color);

    // Lines are drawn on what ends here: it is nearer than what is around it.
    vec2 x = vec2(_Pixel.x, 0.0), y = vec2(0.0, _Pixel.y);
    float edge = Far(-x) + Far(x) + Far(-y) + Far(y) - 4.0 * far;
    color = mix(color, here.rgb * vec3(0.58, 0.32, 0.46), Ramp(0.8, 2.0, edge));
    color *= _Air.rgb * (1.0 + _StageLight.rgb);
#ifdef _ENABLE_SILHOUETTE
    color = mix(color, _SilhouetteColor.rgb, _EnableSilhouette.x);
#endif
    result = vec4(color, 1.0);
}

#endif
