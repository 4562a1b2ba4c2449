// Half of a wide blur: shrinks the picture, each pixel a mean of its surroundings.
uniform vec4 _Spread;

vec4 Shade() {
    vec2 step = _Spread.x / vec2(textureSize(_MainTex, 0));
    return texture(_MainTex, vUv) * 0.5 +
           (texture(_MainTex, vUv + step) + texture(_MainTex, vUv - step) +
            texture(_MainTex, vUv + vec2(step.x, -step.y)) + texture(_MainTex, vUv - vec2(step.x, -step.y))) * 0.125;
}
