// A grey mask says what goes first: its dark places. Either a picture fades away, or a colour comes over everything.
uniform sampler2D _RuleTex;
uniform vec4 _Strength, _Vague, _Color;

vec4 Shade() {
#ifdef COVER
    vec2 place = vUv;
#else
    vec2 place = vUv2;
#endif
    float edge = max(_Vague.x, 0.004);
    float gone = clamp((_Strength.x * (1.0 + edge) - texture(_RuleTex, place).r) / edge, 0.0, 1.0);
    gone = gone * gone * (3.0 - 2.0 * gone);
#ifdef COVER
    return vec4(_Color.rgb, 1.0) * gone;
#else
    return Standard() * (1.0 - gone);
#endif
}
