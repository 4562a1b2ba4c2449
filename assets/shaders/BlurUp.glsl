// The other half: enlarges the shrunk picture without showing its pixels.
uniform vec4 _Spread;

vec4 Shade() {
    vec2 step = _Spread.x * 0.5 / vec2(textureSize(_MainTex, 0));
    vec4 sides = texture(_MainTex, vUv + vec2(step.x * 2.0, 0)) + texture(_MainTex, vUv - vec2(step.x * 2.0, 0)) +
                 texture(_MainTex, vUv + vec2(0, step.y * 2.0)) + texture(_MainTex, vUv - vec2(0, step.y * 2.0));
    vec4 corners = texture(_MainTex, vUv + step) + texture(_MainTex, vUv - step) +
                   texture(_MainTex, vUv + vec2(step.x, -step.y)) + texture(_MainTex, vUv - vec2(step.x, -step.y));
    return (sides + corners * 2.0) / 12.0;
}
