// A picture in other colours: grey, brown like an old photograph, or turned round like a negative.
uniform sampler2D _RampTex;  // the colours from dark to light
uniform vec4 _RampArea, _RampOffset;
uniform vec4 _Strength;

vec4 Shade() {
    vec4 picture = texture(_MainTex, vUv);
    float light = dot(picture.rgb, vec3(0.3, 0.59, 0.11));
#if defined(RAMP)
    vec3 other = texture(_RampTex, _RampArea.xy + _RampArea.zw * vec2(clamp(light + _RampOffset.x, 0.01, 0.99), 0.5)).rgb;
#elif defined(GREY)
    vec3 other = vec3(mix(light, smoothstep(0.0, 1.0, light), 0.35));
#elif defined(SEPIA)
    // Paper that has yellowed, darker towards its edges, with soft blacks.
    vec3 other = mix(vec3(0.17, 0.09, 0.05), vec3(1.0, 0.91, 0.74), smoothstep(-0.06, 1.0, light));
    vec2 away = vUv * 2.0 - 1.0;
    other *= 1.0 - 0.22 * smoothstep(0.5, 1.9, dot(away, away));
#else
    vec3 other = picture.a - picture.rgb;
#endif
    return vec4(mix(picture.rgb, other, _Strength.x), picture.a);
}
