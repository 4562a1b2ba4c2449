// What is bright enough in a picture to glow.
uniform vec4 _Threshold, _Intensity;

vec4 Shade() {
    vec3 picture = texture(_MainTex, vUv).rgb;
    float light = max(picture.r, max(picture.g, picture.b));
    return vec4(picture * smoothstep(_Threshold.x, _Threshold.x + 0.6, light) * _Intensity.x, 0.0);
}
