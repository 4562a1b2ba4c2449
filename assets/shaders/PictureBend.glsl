// A picture that is bent as by a lens, or turned about a point. Its edges stay where they are.
uniform vec4 _Bulge;         // how much nearer the middle comes, across and upwards
uniform vec4 _CenterRadius;  // of what turns, in shares of the picture
uniform vec4 _Angle;         // in the middle, radians

vec4 Shade() {
#ifdef LENS
    vec2 away = vUv * 2.0 - 1.0;
    vec2 still = away * away;
    vec2 place = 0.5 + 0.5 * away * (1.0 - _Bulge.xy * (1.0 - still.x) * (1.0 - still.y));
#else
    vec2 away = (vUv - _CenterRadius.xy) / _CenterRadius.zw;
    float inside = clamp(1.0 - length(away), 0.0, 1.0);
#ifdef PULL
    // Ever faster towards the middle, which draws everything in.
    float turn = _Angle.x * inside * inside * 2.0;
    away *= 1.0 + 0.8 * inside * inside * min(abs(_Angle.x), 1.0);
#else
    float turn = _Angle.x * smoothstep(0.0, 1.0, inside);
#endif
    vec2 place = _CenterRadius.xy + _CenterRadius.zw * (mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * away);
#endif
    return texture(_MainTex, clamp(place, 0.0, 1.0));
}
