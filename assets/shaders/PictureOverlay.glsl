// A second picture laid over the first, as film was copied onto film.
uniform sampler2D _Overlay;
uniform vec4 _OverlayArea;
uniform vec4 _Intensity;

vec4 Shade() {
    vec4 picture = texture(_MainTex, vUv);
    vec3 below = picture.rgb;
#ifdef LAMP
    // Without one: light in the middle, dusk towards the corners.
    vec2 away = (vUv - vec2(0.5, 0.58)) * 2.0;
    vec4 over = vec4(mix(vec3(0.70, 0.64, 0.56), vec3(0.16, 0.13, 0.24), smoothstep(0.1, 1.5, dot(away, away))), 1.0);
#else
    vec4 over = texture(_Overlay, _OverlayArea.xy + _OverlayArea.zw * vUv);
#endif
#if defined(ADD)
    vec3 both = min(below + over.rgb, 1.0);
#elif defined(SCREEN)
    vec3 both = 1.0 - (1.0 - below) * (1.0 - over.rgb);
#elif defined(MULTIPLY)
    vec3 both = below * (over.rgb + 1.0 - over.a);
#elif defined(ALPHA)
    vec3 both = over.rgb + below * (1.0 - over.a);
#else
    vec3 light = over.rgb + 0.5 * (1.0 - over.a);
    vec3 both = mix(2.0 * below * light, 1.0 - 2.0 * (1.0 - below) * (1.0 - light), step(0.5, below));
#endif
    return vec4(mix(below, both, _Intensity.x), picture.a);
}
